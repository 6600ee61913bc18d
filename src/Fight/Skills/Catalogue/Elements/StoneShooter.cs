namespace Quorvane.Skills;

/// <summary>Fires a rapid burst at the nearest enemy.</summary>
public abstract class StoneShooter(string assetName, float scatter = 0.5f) : SkillController
{
    private const float MaxPause = 0.1f;

    public override CastSummary? CastSummary => DefaultCastSummary;

    protected override void FrameStep()
    {
        base.FrameStep();
        if (!IsReady)
            return;
        if (Battle!.EnemyFinder.FindClosestOneEnemy(Owner.Opponents, Object.Position, GetSkillRange()) is { } target)
            StartRoutine(Shoot(target));
        SetCooltime();
    }

    private IEnumerator<Wait> Shoot(Character target)
    {
        var count = GetSkillCount();
        var pause = Math.Min(MaxPause, GetCooldownDuration() * 0.5f / count);
        var angle = SkillManager.CalculateBaseAngle(Object.Position, target.Position);
        for (; count > 0 && !Owner.IsDead && target is { IsDead: false, IsRunning: true } && Battle is { IsBattleEnd: false }; count--)
        {
            var offset = Flat.Direction(World.Random.Range(0f, 360f)) * (scatter * MathF.Sqrt(World.Random.NextFloat()));
            Spawn(assetName, Object.Position + offset, target, angle: angle);
            yield return Wait.Seconds(pause);
        }
    }
}

/// <summary>Grants its stats once per chosen skill of its element.</summary>
public abstract class StatsPerSkill : SkillController, ILearns
{
    public void SkillLearned()
    {
        if (Owner.OwnSkills.Values.Count(IsCounted) is > 0 and var count)
            ApplySkillStatAll(Owner, count, true);
    }

    private bool IsCounted(SkillController skill) =>
        skill.SkillData is { SkillCategory: SkillCategory.Normal, IsModular: false } skillData && skillData.SkillAttribute == SkillData.SkillAttribute;
}

/// <summary>A small elemental shot.</summary>
public sealed class SpiritShot : ProjectileSkill;
