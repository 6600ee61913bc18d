namespace Quorvane;

/// <summary>Lays mines of light.</summary>
public sealed class LightMine() : Caster("LightMine_Projectile", TargetFindType.Random)
{
    public void Lay(Vector3 position) => Spawn("LightMine_Projectile", position);
}

/// <summary>Hammers spiral outwards while a beam of light burns.</summary>
public sealed class SacredHammer : SkillController
{
    public override CastSummary? CastSummary => DefaultCastSummary;

    public void Throw() => UseSkill(new SkillCast("SacredHammer_Projectile", TargetFindType.Single_Radial));
}

/// <summary>Now and then an orb of life appears somewhere around.</summary>
public sealed class LifeOrb : SkillController
{
    private const float Nearest = 5;
    private const float Farthest = 20;

    protected override void FrameStep()
    {
        base.FrameStep();
        if (!IsReady)
            return;
        SetCooltime();
        Battle!.DropItem(DropItemType.LifeOrb, GetRandomRangePositionMinRadius(Nearest, Farthest), 1, false, true);
    }
}
