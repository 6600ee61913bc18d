namespace Quorvane.Skills;

/// <summary>A relic's effect, used automatically when ready.</summary>
public abstract class RelicSkill : SkillController
{
    /// <summary>The number that grows with each star.</summary>
    public ShownValue Growth => ShownValues[0];

    /// <summary>False if there was nothing to do; the relic then stays ready.</summary>
    protected abstract bool Use();

    protected override void FrameStep()
    {
        base.FrameStep();
        if (IsReady && Use())
            (Owner as Player)?.RelicObject?.ShowUseSkillEffect();
    }

    /// <summary>Starts the cooldown and spawns an object at the owner, meant for the nearest enemy. Its hits set off no other skills.</summary>
    protected bool Release(string assetName)
    {
        SetCooltime();
        CreateSkillObject(new SkillShot(assetName, Owner.Position, GetSkillDamage())
        {
            Target = Battle?.EnemyFinder.FindClosestOneEnemy(Owner.Opponents, Object.Position, GetSkillRange()),
            UniqueId = Owner.GetSkillUniqueId(),
            IsSkillEffectActivate = false,
        });
        return true;
    }
}
