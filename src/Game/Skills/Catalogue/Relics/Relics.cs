/*
 * Relics that act through Use, which returns true once the relic has acted and false when there
 * was no occasion. Those that spawn an object or mark enemies set their cooldown themselves just
 * before acting. Hourglass does its slowing outside Use, in the two ApplyDebuff overloads, and
 * WindOfRenewal watches its owner's HP and heals from a routine tied to its buff.
 */
namespace Quorvane;

/// <summary>Sends a ram at the nearest enemy.</summary>
public sealed class BatteringRam : RelicSkill
{
    protected override bool Use()
    {
        SetCooltime();
        CreateSkillObejct(new SkillShot("BatteringRam_SkillObject", owner.Position, GetSkillDamage())
        {
            Target = FindClosest(), UniqueID = owner.GetSkillUniqueID(), IsSkillEffectActivate = false,
        });
        return true;
    }
}

/// <summary>Strikes and stuns where its owner stands. Every hit that he takes brings the next strike nearer.</summary>
public sealed class Excaliver : RelicSkill
{
    private const float CutPerHit = 1;

    /// <summary>
    /// Three calls bring a remaining cooldown of 10 down to 7.
    /// </summary>
    public override void Damaged_PassiveEffect_Once(Character target, DamageInfo damage) => SetRemainCooltime(remainCooltime - CutPerHit);

    protected override bool Use()
    {
        SetCooltime();
        CreateSkillObejct(new SkillShot("Excaliver_Area", owner.Position, GetSkillDamage())
        {
            Target = FindClosest(), UniqueID = owner.GetSkillUniqueID(), IsSkillEffectActivate = false,
        });
        return true;
    }
}

/// <summary>The strongest enemies take more damage.</summary>
public sealed class Crown : RelicSkill
{
    protected override bool Use()
    {
        // Returning ahead of SetCooltime means that a stunned owner or an empty search spends no
        // cooldown here.
        if (owner.isCC_StopBehaviour || Battle!.enemyFinder.FindEnemies_HighCurHp(owner.opponents, GetSkillCount(), owner) is not { Count: > 0 } found)
            return false;
        SetCooltime();
        foreach (var enemy in found)
            GrantTimed(SkillEffectType.Debuff, SkillEffectName.Debuff_DualistCrown, enemy, StatType.TakenDamage, image: "DualistCrownMark");
        return true;
    }
}

/// <summary>Slows time for enemies around the place where its owner stood, and for what they shoot.</summary>
public sealed class Hourglass : RelicSkill, ISlowingField
{
    private const float DebuffDuration = 0.5f;

    public void ApplyDebuff(Character target)
    {
        // The stats are touched only once an effect with time left exists, because EndStatsWith
        // below needs it to tie them to.
        if (target.isDead || target.CheckIsFixedObject()
            || SetEffectSkillFixedDuration(SkillEffectType.Debuff, SkillEffectName.Debuff_Hourglass, target, DebuffDuration) is not { duration: > 0 } slow)
            return;
        ApplySkillStat(target, StatType.MoveSpeed_Mult);
        ApplySkillStat(target, StatType.All_AttackSpeed_Mult);
        EndStatsWith(slow, target);
    }

    /// <summary>
    /// The stat is added to 1 to make a speed factor: -0.4 gives 0.6, while -1.2 is held at 0 so
    /// that nothing moves backwards.
    /// </summary>
    public void ApplyDebuff(IMovementEffectTarget target) => target.ApplyMovementEffect(
        SkillEffectName.Debuff_Hourglass, Math.Max(0, 1 + GetSkillStat(StatType.MoveSpeed_Mult, true)), DebuffDuration);

    protected override bool Use()
    {
        SetCooltime();
        Spawn("Hourglass_SkillObject", owner.Position, damage: 0);
        return true;
    }
}

/// <summary>Heals its owner for a while when little is left of him.</summary>
public sealed class WindOfRenewal : RelicSkill
{
    /// <summary>
    /// Share of maximum HP, inclusive: with 1000 at most, 250 starts the healing and 251 does not.
    /// </summary>
    private const float Threshold = 0.25f;

    private BigNumber previousHP;

    protected override bool Use()
    {
        var hp = owner.stats.currentHP;
        if (hp == previousHP)
            return false;
        // Stored before the threshold test, so an owner who stays at the same low HP is not given
        // the buff again until his HP changes.
        previousHP = hp;
        // The relic grows by the time for which it heals.
        if (hp > owner.stats.GetStat(StatType.Hp) * Threshold || SetEffectSkillFixedDuration(
                SkillEffectType.Buff, SkillEffectName.Buff_WindOfRenewal, owner, GetSkillDuration(), effectImageName: "fx_WindOfRenewal") is not { } wind)
            return false;
        // Renewing a buff whose routine is set must not start a second one, which would heal twice
        // as often.
        wind.routine ??= HealWhile(wind);
        return true;
    }

    private IEnumerator<Wait> HealWhile(EffectSkill wind)
    {
        // Starting at 0 makes the first heal immediate; later ones wait for the interval, which is
        // read anew after each heal.
        for (var untilNext = 0f; wind.duration > 0; untilNext -= World.DeltaTime)
        {
            if (untilNext <= 0)
            {
                untilNext = GetSkillStat(StatType.CastTime_Flat, true);
                HealOwner();
            }
            yield return Wait.Frame;
        }
    }
}
