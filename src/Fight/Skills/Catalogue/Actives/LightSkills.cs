namespace Quorvane;

public sealed class LightMine() : Caster("LightMine_Projectile", TargetFindType.Random)
{
    public void Lay(Vector3 position) => Spawn("LightMine_Projectile", position);
}

/// <summary>Spiraling hammers, thrown while a laser is active.</summary>
public sealed class SacredHammer : SkillController
{
    public override CastSummary? CastSummary => DefaultCastSummary;

    public void Throw() => UseSkill(new SkillCast("SacredHammer_Projectile", TargetFindType.Single_Radial));
}

/// <summary>Periodically drops a life orb around its owner.</summary>
public sealed class LifeOrb : SkillController
{
    private const float MinDistance = 5;
    private const float MaxDistance = 20;

    protected override void FrameStep()
    {
        base.FrameStep();
        if (!IsReady)
            return;
        SetCooltime();
        Battle!.DropItem(DropItemType.LifeOrb, GetRandomRangePositionMinRadius(MinDistance, MaxDistance), 1, false, true);
    }
}
