/*
 * Holds the shared behaviour of the spirit stone skills. StoneShooter waits for its cooldown,
 * picks the closest enemy and fires a volley from a routine, while StatsPerSkill scales its stats
 * with the number of skills of its element.
 */
namespace Quorvane.Skills;

/// <summary>Shoots at the nearest enemy, one shot quickly after the other.</summary>
public abstract class StoneShooter(string asset, float scatter = 0.5f) : SkillController
{
    private const float LongestPause = 0.1f;

    protected override void FrameStep()
    {
        base.FrameStep();
        if (!IsReady)
            return;
        if (Battle!.enemyFinder.FindClosestOneEnemy(owner.opponents, Object.Position, GetSkillRange()) is { } target)
            StartRoutine(Shoot(target));
        // The cooldown starts even when no enemy was in range, so the next search waits for it as
        // well.
        SetCooltime();
    }

    private IEnumerator<Wait> Shoot(Character target)
    {
        var count = GetSkillCount();
        // A volley takes at most half the cooldown: 10 shots in 1 second are 0.05 apart, while 2
        // shots would be 0.25 apart and are held to 0.1.
        var pause = Math.Min(LongestPause, GetCooldownDuration() * 0.5f / count);
        var angle = SkillManager.CalculateBaseAngle(Object.Position, target.Position);
        // Checked anew before each shot, since owner, target or battle may end during the pause;
        // the remaining shots are then dropped.
        for (; count > 0 && !owner.isDead && target is { isDead: false, IsRunning: true } && Battle is { isBattleEnd: false }; count--)
        {
            // The square root spreads the starting points evenly over the disc instead of crowding
            // them in the middle: a roll of 0.25 lands at half the radius.
            var aside = Flat.Direction(World.Random.Range(0f, 360f)) * (scatter * MathF.Sqrt(World.Random.NextFloat()));
            Spawn(asset, Object.Position + aside, target, angle: angle);
            yield return Wait.Seconds(pause);
        }
    }
}

/// <summary>Gives its stats once for each skill of its element.</summary>
public abstract class StatsPerSkill : SkillController
{
    public override void AddSkill_PassiveEffect(Character target) =>
        ApplySkillStat_All(owner, owner.ownSkills.Values.Count(skill => skill.skillData.skillAttribute == skillData.skillAttribute), true);
}

/// <summary>A small shot of an element.</summary>
public sealed class SpiritShot : Projectile_Skill
{
    protected override void InitSkillValues()
    {
        base.InitSkillValues();
        skillSize = SizeAt(0);
    }
}
