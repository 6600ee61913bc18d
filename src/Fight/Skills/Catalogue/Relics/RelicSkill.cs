namespace Quorvane.Skills;

/// <summary>What a relic does by itself whenever it is ready.</summary>
public abstract class RelicSkill : SkillController
{
    /// <summary>Which of its numbers grows with every star.</summary>
    public ShownValue Growth => Told[0];

    /// <summary>False when there was nothing to do; the relic stays ready then.</summary>
    protected abstract bool Use();

    protected override void FrameStep()
    {
        base.FrameStep();
        if (IsReady && Use())
            (Owner as Player)?.RelicObject?.ShowUseSkillEffect();
    }

    protected Character? FindClosest() => Battle?.EnemyFinder.FindClosestOneEnemy(Owner.Opponents, Object.Position, GetSkillRange());
}
