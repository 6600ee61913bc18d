namespace Quorvane.Tests.Skills.Catalogue;

// What the card's hits deal, how often they come, and what else single events bring.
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

    /// <summary>The same without the other skills of its element, which it builds on.</summary>
    public SkillController LearnAlone()
    {
        var card = LearnCard();
        foreach (var other in Hero.OwnSkills.Values.Where(other => other != card && other.SkillData is { SkillCategory: SkillCategory.Normal, SkillAttribute: not SkillAttribute.None }).ToList())
            Hero.RemoveSkill(other.SkillData.Name);
        return card;
    }

    /// <summary>Of the card, or of another skill.</summary>
    public List<Blow> BlowsOf(SkillName by = SkillName.None) => Blows.FindAll(blow => blow.Skill == (by is SkillName.None ? Row.SkillKey : by));

    /// <summary>The hardest hit, in hundredths of the attack. Repeated ones may be weaker.</summary>
    public float Most(SkillName by = SkillName.None) => 100 * BlowsOf(by).Max(static blow => blow.Share);

    /// <summary>How much hits that come again and again deal in a second.</summary>
    public float ASecond(SkillName by = SkillName.None) =>
        ASecond(BlowsOf(by).GroupBy(static blow => blow.Target).MaxBy(static hits => hits.Count())!.ToList());

    public bool IsOut(string thing) => World.Objects.Any(found => found.IsActiveInScene && found.Name == thing);

    /// <summary>How often a weapon hit sets the card off, and what it deals then.</summary>
    public float[] WatchProc()
    {
        LearnCard();
        Blows.Clear();
        for (var i = 0; i < Tries; i++)
            Hit(Enemy);
        return [100f * BlowsOf().Count / Tries, Most()];
    }

    /// <summary>How often an attack of the weapon sets off the card, which is ready each time.</summary>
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

    /// <summary>How often the card comes true where it rolls.</summary>
    public float Chance()
    {
        var card = LearnCard();
        return 100f * Enumerable.Range(0, Tries).Count(_ => card.CheckTriggerChance()) / Tries;
    }

    /// <summary>How much harder a hit is than the hero's attack.</summary>
    public float Raise(SkillAttribute element = SkillAttribute.None) => 100 * (Hit(Enemy, false, element) - 1);

    /// <summary>Seconds until something is over.</summary>
    public float Wait(Func<bool> lasts)
    {
        var start = World.Time;
        while (lasts() && World.Time < MaxFightSeconds)
            Run(Frame);
        return (float)(World.Time - start);
    }

    public float SpeedOfSkills => 100 * Hero.Stats.GetStat(StatType.Skill_AttackSpeed).ToFloat();

    /// <summary>How much sooner a skill is ready that has just been used, when something happens.</summary>
    public float Cut(SkillName cooling, Action<SkillController> happens)
    {
        var (card, skill) = (LearnCard(), Hero.GetSkillController(cooling) ?? Learn(cooling));
        foreach (var other in Hero.OwnSkills.Values)
            other.SetRemainCooltime(0);
        skill.SetCooltime();
        var before = skill.RemainCooltime;
        happens(card);
        return 100 * (before - skill.RemainCooltime) / before;
    }

    /// <summary>How often the weapon has attacked for each cast of the card, or of another skill.</summary>
    public float AttacksPerCast(SkillName skill = SkillName.None) =>
        (float)BlowsOf(Hero.PlayerState.EquipWeaponType).DistinctBy(static blow => blow.Time).Count() / Hero.GetSkillController(skill is SkillName.None ? Row.SkillKey : skill)!.UseCount;

    /// <summary>How many objects of the card are out at a time.</summary>
    public int CountAtOnce(float seconds = 8)
    {
        LearnCard();
        var (objects, most) = (new ObjectWatch(World, Row.SkillKey), 0);
        for (var left = seconds; left > 0; left -= Frame)
        {
            Run(Frame);
            objects.Look();
            most = Math.Max(most, objects.Present);
        }
        return most;
    }

    /// <summary>The card's hits beside those of another skill.</summary>
    public float ShareOf(SkillName other) => 100 * Most() / Most(other);

    /// <summary>What shields the hero when something happens, in hundredths of his health, and for how long.</summary>
    public float[] WatchShield(Action happens)
    {
        Enemies.Clear();
        happens();
        var share = 100 * Hero.Stats.TotalShield.ToFloat() / Health;
        return [share, Wait(() => Hero.Stats.TotalShield > 0)];
    }

    private static float ASecond(List<Blow> ticks) => 100 * ticks.Max(static blow => blow.Share) / Interval(ticks);

    private static float Interval(List<Blow> ticks) =>
        (float)ticks.Zip(ticks.Skip(1), static (first, next) => next.Time - first.Time).Order().ElementAt(ticks.Count / 2 - 1);
}
