namespace Quorvane.Tests.Skills.Catalogue;

// How cards change the hero's stats and hits, in the units of their texts: shares in percent.
internal sealed partial class CardFight
{
    /// <summary>The change of each stat in the card's row.</summary>
    public float[] WatchStats()
    {
        var stats = Row.Stats.Select(static line => line.StatType).ToList();
        var before = stats.ConvertAll(ValueOf);
        (LearnCard() as AdBuff)?.Grant();
        Run(Frame);
        return [.. stats.Zip(before, (stat, old) => ValueOf(stat) - old)];
    }

    /// <summary>How much an event raises a stat, and for how long.</summary>
    public float[] WatchBuff(StatType stat, Action<Player> trigger)
    {
        LearnCard();
        var before = ValueOf(stat);
        trigger(Hero);
        var (gain, since) = (ValueOf(stat) - before, World.Time);
        while (ValueOf(stat) > before && World.Time - since < MaxFightSeconds)
            Run(Frame);
        return [gain, (float)(World.Time - since)];
    }

    /// <summary>How much one event raises a stat, for how long, and how many times it stacks.</summary>
    public float[] WatchStacks(StatType stat, Action<SkillController> trigger, int times = 30)
    {
        var card = LearnCard();
        Enemies.Clear();
        var before = ValueOf(stat);
        trigger(card);
        var one = ValueOf(stat) - before;
        for (var i = 0; i < times; i++)
            trigger(card);
        var most = (ValueOf(stat) - before) / one;
        return card.SkillData.Duration > 0 ? [one, WaitWhile(() => ValueOf(stat) > before), most] : [one, most];
    }

    /// <summary>The card's bonus on a plain hit, with the enemy in a given state.</summary>
    public float[] WatchHit(Action<Character>? prepare = null, bool isWeapon = true, SkillAttribute element = SkillAttribute.None, int critical = 0)
    {
        prepare?.Invoke(Enemy);
        var before = Hit(Enemy, isWeapon, element, critical);
        LearnCard();
        return [100 * (Hit(Enemy, isWeapon, element, critical) / before - 1)];
    }

    /// <summary>Extra damage from a debuff by weapon hits, for how long, and how many times it stacks.</summary>
    public float[] WatchMark(SkillEffectName debuff)
    {
        LearnCard();
        Hit(Enemy);
        var one = DamageBonus();
        var lasts = WaitWhile(() => Enemy.ExistDebuff(debuff));
        for (var i = 0; i < 30; i++)
            Hit(Enemy);
        return [one, lasts, DamageBonus() / one];
    }

    /// <summary>A distant hit, as a share of the attack.</summary>
    public float HitFrom(float meters, SkillName skill)
    {
        Enemy.Damaged(new DamageInfo(Hero, skill, SkillAttribute.None, Attack, 0, Hero.GetSkillUniqueId(), true,
            Enemy.Position + new Vector3(meters, 0, 0), true));
        return Blows.FindLast(blow => blow.Skill == skill)!.Share;
    }

    /// <summary>A multiplier is measured by its effect on the stat.</summary>
    public float ValueOf(StatType stat)
    {
        var (stats, whole) = (Hero.Stats, stat.ConvertMultEnumToBase());
        return whole != stat && stats.GetBaseStat(whole) > 0
            ? 100 * (stats.GetStat(whole) / stats.GetBaseStat(whole)).ToFloat()
            : (stat.IsPercentageExposeStat() ? 100 : 1) * stats.GetStat(stat).ToFloat();
    }
}
