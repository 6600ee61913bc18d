namespace Quorvane.Tests.Skills.Catalogue;

// Enemies with debuffs.
internal sealed partial class CardFight
{
    /// <summary>Counts the hits until it happens.</summary>
    public int HitUntil(Func<bool> hasHappened, SkillAttribute element = SkillAttribute.None)
    {
        var hits = 0;
        for (; !hasHappened() && hits < Tries; hits++)
            Hit(Enemy, false, element);
        return hits;
    }

    public EffectSkill? FindDebuff(SkillEffectName debuff) => Enemy.FindEffectSkill(SkillEffectType.Debuff, debuff);

    public void HitOften(SkillAttribute element)
    {
        for (var i = 0; i < 20; i++)
            Hit(Enemy, false, element);
    }

    public void Afflict(Character enemy, SkillEffectName debuff, int stacks = 1) => Trial.GameSkills.AddSkillEffect(
        new EffectSkill(Hero, SkillName.None, SkillEffectType.Debuff, debuff, 10, 20, false), enemy, 10, "", stacks);

    /// <summary>The card's damage when an afflicted enemy dies among others.</summary>
    public float[] WatchDeath(SkillEffectName debuff)
    {
        Surround(6, 4.5f).LearnCard();
        if (debuff is SkillEffectName.Debuff_Freeze)
            Enemy.AddCCState(Hero, debuff, 5);
        else
            Afflict(Enemy, debuff);
        Enemy.Stats.CurrentHp = 1;
        Hit(Enemy);
        Run(1);
        return [HardestHit()];
    }

    /// <summary>Extra damage, in percent, to an enemy with that debuff.</summary>
    public float DamageBonusAgainst(SkillEffectName debuff)
    {
        var plain = Hit(Enemy, false);
        if (debuff is SkillEffectName.Debuff_Root)
            Enemy.AddCCState(Hero, debuff, 5);
        else
            Afflict(Enemy, debuff);
        return 100 * (Hit(Enemy, false) / plain - 1);
    }

    /// <summary>Stacks of a debuff that the event leaves on the enemy.</summary>
    public float StacksFrom(SkillEffectName debuff, Action trigger)
    {
        FindDebuff(debuff)?.SetCount(0);
        trigger();
        return FindDebuff(debuff)!.Count;
    }

    public float StacksOfHit(SkillAttribute element, SkillEffectName debuff, int critical = 0) =>
        StacksFrom(debuff, () => Hit(Enemy, false, element, critical));

    /// <summary>Hits of ice until a new enemy freezes.</summary>
    public float HitsToFreeze()
    {
        Enemies.RemoveAt(0);
        return HitUntil(() => Enemy.HasCC(SkillEffectName.Debuff_Freeze), SkillAttribute.Ice);
    }

    /// <summary>Fall damage to a new enemy lifted by the wind.</summary>
    public float FallFromWind()
    {
        Enemies.RemoveAt(0);
        Blows.Clear();
        HitUntil(() => Enemy.HasCC(SkillEffectName.Debuff_Airborne), SkillAttribute.Wind);
        Run(2);
        return HardestHit(SkillName.Fall);
    }

    /// <summary>Damage of a mark of light to a new enemy.</summary>
    public float DamageOfMark()
    {
        Enemies.RemoveAt(0);
        Blows.Clear();
        Hit(Enemy, false, SkillAttribute.Light);
        Hit(Enemy);
        return HardestHit(SkillName.MarkOfLight);
    }
}
