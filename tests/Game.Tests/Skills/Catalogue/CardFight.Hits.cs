namespace Quorvane.Tests.Skills.Catalogue;

// What the card's hits deal, how often they come, and what single events cause.
internal sealed partial class CardFight
{
    private const int Tries = 10000;

    /// <summary>Learns the card, and lets the hero fight for a while.</summary>
    public CardFight Play(float seconds)
    {
        LearnCard();
        Run(seconds);
        return this;
    }

    /// <summary>Learns the card, and removes the elemental skills it builds on.</summary>
    public SkillController LearnAlone()
    {
        var card = LearnCard();
        foreach (var other in Hero.OwnSkills.Values.Where(other => other != card
            && other.SkillData is { SkillCategory: SkillCategory.Normal, SkillAttribute: not SkillAttribute.None }).ToList())
            Hero.RemoveSkill(other.SkillData.GetSkillKey());
        return card;
    }

    /// <summary>Hits by the card, or by another skill.</summary>
    public List<Blow> BlowsOf(SkillName by = SkillName.None) => Blows.FindAll(blow => blow.Skill == (by is SkillName.None ? Row.SkillKey : by));

    /// <summary>The hardest hit, in percent of the attack. Repeated ones may be weaker.</summary>
    public float HardestHit(SkillName by = SkillName.None) => 100 * BlowsOf(by).Max(static blow => blow.Share);

    /// <summary>Damage per second of periodic hits.</summary>
    public float DamagePerSecond(SkillName by = SkillName.None) => DamagePerSecond(HitsOnOne(by));

    /// <summary>The same for uneven intervals.</summary>
    public float MeanDamagePerSecond(SkillName by = SkillName.None) =>
        HitsOnOne(by) is var hits ? 100 * hits.Skip(1).Sum(static blow => blow.Share) / (float)(hits[^1].Time - hits[0].Time) : 0;

    public bool IsPresent(string thing) => World.Objects.Any(found => found.IsActiveInScene && found.Name == thing);

    /// <summary>The largest number of these objects at once.</summary>
    public int MaxAtOnce(string thing, float seconds)
    {
        var most = 0;
        Run(seconds, () => most = Math.Max(most, World.Objects.Count(found => found.IsActiveInScene && found.Name == thing)));
        return most;
    }

    /// <summary>The chance that a weapon hit triggers the card, and its damage.</summary>
    public float[] WatchProc()
    {
        LearnCard();
        Blows.Clear();
        for (var i = 0; i < Tries; i++)
            Hit(Enemy);
        return [100f * BlowsOf().Count / Tries, HardestHit()];
    }

    /// <summary>The chance that a weapon attack triggers the card when it is ready.</summary>
    public float ChanceOfAttack(SkillName skill = SkillName.None)
    {
        var card = LearnCard();
        card = Hero.GetSkillController(skill) ?? card;
        var before = card.UseCount;
        for (var i = 0; i < Tries; i++)
        {
            card.SetRemainCooltime(0);
            ((IStartsAttack)card).AttackStarts(Hero.WeaponSkill!.SkillData);
        }
        return 100f * (card.UseCount - before) / Tries;
    }

    /// <summary>The card's own trigger chance.</summary>
    public float Chance()
    {
        var card = LearnCard();
        return 100f * Enumerable.Range(0, Tries).Count(_ => card.CheckTriggerChance()) / Tries;
    }

    /// <summary>A hit's bonus over the hero's attack, in percent.</summary>
    public float DamageBonus(SkillAttribute element = SkillAttribute.None) => 100 * (Hit(Enemy, false, element) - 1);

    /// <summary>Seconds the condition lasts.</summary>
    public float WaitWhile(Func<bool> lasts)
    {
        var start = World.Time;
        while (lasts() && World.Time < MaxFightSeconds)
            Run(Frame);
        return (float)(World.Time - start);
    }

    public float SpeedOfSkills => 100 * Hero.Stats.GetStat(StatType.Skill_AttackSpeed).ToFloat();

    /// <summary>The share of a fresh cooldown that the event removes, in percent.</summary>
    public float CooldownCut(SkillName cooling, Action<SkillController> trigger)
    {
        var (card, skill) = (LearnCard(), Hero.GetSkillController(cooling) ?? Learn(cooling));
        foreach (var other in Hero.OwnSkills.Values)
            other.SetRemainCooltime(0);
        skill.SetCooltime();
        var before = skill.RemainCooltime;
        trigger(card);
        return 100 * (before - skill.RemainCooltime) / before;
    }

    /// <summary>Weapon attacks per cast of the card, or of another skill.</summary>
    public float AttacksPerCast(SkillName skill = SkillName.None) =>
        (float)BlowsOf(Hero.PlayerState.EquipWeaponType).DistinctBy(static blow => blow.Time).Count()
            / Hero.GetSkillController(skill is SkillName.None ? Row.SkillKey : skill)!.UseCount;

    /// <summary>The largest number of the card's objects at once.</summary>
    public int CountAtOnce(float seconds = 8)
    {
        LearnCard();
        var (objects, most) = (new ObjectWatch(World, Row.SkillKey), 0);
        for (var left = seconds; left > 0; left -= Frame)
        {
            Run(Frame);
            objects.Update();
            most = Math.Max(most, objects.PresentCount);
        }
        return most;
    }

    /// <summary>The card's hit in percent of another skill's.</summary>
    public float ShareOf(SkillName other) => 100 * HardestHit() / HardestHit(other);

    /// <summary>The shield the event gives, in percent of his health, and how many seconds it lasts.</summary>
    public float[] WatchShield(Action trigger)
    {
        Enemies.Clear();
        trigger();
        var share = 100 * Hero.Stats.TotalShield.ToFloat() / Health;
        return [share, WaitWhile(() => Hero.Stats.TotalShield > 0)];
    }

    private List<Blow> HitsOnOne(SkillName by) => [.. BlowsOf(by).GroupBy(static blow => blow.Target).MaxBy(static hits => hits.Count())!];

    private static float DamagePerSecond(List<Blow> ticks) => 100 * ticks.Max(static blow => blow.Share) / Interval(ticks);

    private static float Interval(List<Blow> ticks) =>
        (float)ticks.Zip(ticks.Skip(1), static (first, next) => next.Time - first.Time).Order().ElementAt(ticks.Count / 2 - 1);
}
