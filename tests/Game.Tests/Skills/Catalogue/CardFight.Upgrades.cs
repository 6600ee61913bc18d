namespace Quorvane.Tests.Skills.Catalogue;

// How a card changes its parent skill.
internal sealed partial class CardFight
{
    private const int Rolls = 4000;

    /// <summary>How much each line of the card's row changes the parent skill.</summary>
    /// <param name="read">The order of the text, if not that of the row.</param>
    public float[] WatchUpgrade(params StatType[] read) => WatchChangeOf(Row.ParentSkill, read);

    public float[] WatchChangeOf(SkillName skill, params StatType[] read)
    {
        var parent = Hero.GetSkillController(skill) ?? Learn(skill);
        var before = ObserveCast(parent);
        LearnCard();
        var after = ObserveCast(parent);
        return [.. (read.Length > 0 ? read : Row.Stats.Select(static line => line.StatType)).Select(stat => Change(stat, before, after))];
    }

    /// <summary>The same for cards that also show the old and new count.</summary>
    public float[] WatchCountUpgrade()
    {
        var parent = Hero.GetSkillController(Row.ParentSkill)!;
        var (before, change, after) = (parent.GetSkillCount(), WatchUpgrade(), parent.GetSkillCount());
        return [change[0], before, after, .. change[1..]];
    }

    /// <summary>What the card adds to a value.</summary>
    public float MeasureIncrease(Func<float> measure)
    {
        var before = measure();
        LearnCard();
        return measure() - before;
    }

    /// <summary>Seconds an event raises a stat.</summary>
    public float Lasting(StatType stat, Action trigger)
    {
        var before = ValueOf(stat);
        trigger();
        return WaitWhile(() => ValueOf(stat) > before);
    }

    /// <summary>How many of these objects the event spawns.</summary>
    public int CountOf(string name, Action trigger)
    {
        var seen = new HashSet<SceneObject>();
        Run(0.1f);
        trigger();
        Run(0.2f, () => seen.UnionWith(World.Objects.Where(found => found.IsActiveInScene && found.Name == name)));
        return seen.Count;
    }

    /// <summary>Seconds between two of these objects.</summary>
    public float IntervalBetween(string name, float seconds = 16, bool isLearned = true)
    {
        if (isLearned)
            LearnCard();
        var (seen, times) = (new HashSet<SceneObject>(), new List<double>());
        for (var left = seconds; left > 0; left -= Frame)
        {
            Run(Frame);
            var present = World.Objects.Where(found => found.IsActiveInScene && found.Name == name).ToHashSet();
            if (present.Any(found => !seen.Contains(found)))
                times.Add(World.Time);
            seen = present;
        }
        return (float)times.Zip(times.Skip(1), static (first, next) => next - first).Order().ElementAt((times.Count - 1) / 2);
    }

    private static float Change(StatType stat, ObservedCast before, ObservedCast after) => stat switch
    {
        StatType.Damage_Mult or StatType.Skill_Damage_Mult or StatType.Wind_AttributeDamage => Rise(before.Share, after.Share),
        StatType.SkillSize or StatType.AllSkillSize or StatType.WeaponSkillSize => Rise(before.Objects.First.Size, after.Objects.First.Size),
        StatType.All_AttackSpeed or StatType.Weapon_AttackSpeed or StatType.Skill_AttackSpeed => Rise(after.Cooldown, before.Cooldown),
        StatType.DamageInterval_Mult => Rise(Interval(before.HitsOnOne), Interval(after.HitsOnOne)),
        StatType.SkillDuration_Mult => Rise(before.Duration, after.Duration),
        StatType.SkillDuration_Flat => after.Duration - before.Duration,
        StatType.Projectile_Speed => Rise(before.Speed, after.Speed),
        StatType.Projectile_SkillCount_Mult => Rise(before.Count, after.Count),
        StatType.Projectile_PierceCount => after.Objects.First.Pierces - before.Objects.First.Pierces,
        StatType.Projectile_BouncingCount => after.Objects.First.Bounces - before.Objects.First.Bounces,
        // A weapon that flies itself spawns no objects.
        StatType.Projectile_RicochetCount => before.Weapons > 0
            ? after.Blows.Count - before.Blows.Count
            : after.Objects.First.Ricochets - before.Objects.First.Ricochets,
        StatType.AttackCount => (float)after.Blows.Count / before.Blows.Count - 1,
        StatType.CritChance => 100 * (after.Criticals - before.Criticals),
        StatType.Skill_MultistrikeChance => 100 * (after.Repeats - before.Repeats),
        StatType.WeaponCounterAttackChance => 100 * (after.Counters - before.Counters),
        StatType.WeaponCount_Flat => after.Weapons - before.Weapons,
        _ => after.Count - before.Count,
    };

    private static float Rise(float before, float after) => 100 * (after / before - 1);

    /// <summary>Observes one cast until the next begins.</summary>
    private ObservedCast ObserveCast(SkillController skill)
    {
        var (objects, first) = (new ObjectWatch(World, skill.SkillData.SkillKey), 0);
        for (var hasCast = false; !hasCast; objects.Update())
        {
            objects.Counts.Clear();
            first = Blows.Count;
            hasCast = HasCast(skill);
        }
        var start = World.Time;
        while (!HasCast(skill))
            objects.Update();
        return new ObservedCast((float)(World.Time - start), objects,
            [.. Blows.Skip(first).Where(blow => blow.Skill == skill.SkillData.SkillKey && blow.Time < World.Time - 2 * Frame)])
        {
            Duration = skill.GetSkillDuration(),
            Criticals = Enumerable.Range(0, Rolls).Count(_ => skill.CalcCritical() > 0) / (float)Rolls,
            Repeats = Enumerable.Range(0, Rolls).Count(_ => skill.CheckMultiStrike()) / (float)Rolls,
            Counters = Enumerable.Range(0, Rolls).Count(_ => skill.CheckCounterAttack()) / (float)Rolls,
            Speed = (skill as WeaponSkillController)?.Weapons[0].Speed ?? objects.First.Speed,
            Weapons = (skill as WeaponSkillController)?.Weapons.Count ?? 0,
        };
    }

    /// <summary>Runs one frame; true if the skill's cooldown has restarted.</summary>
    private bool HasCast(SkillController skill)
    {
        var left = skill.RemainCooltime;
        Run(Frame);
        return skill.RemainCooltime > left || World.Time > MaxFightSeconds;
    }

    private sealed record ObservedCast(float Cooldown, ObjectWatch Objects, List<Blow> Blows)
    {
        /// <summary>Objects, or hits on one enemy if the skill spawns none.</summary>
        public int Count => Objects.Counts.Count > 0 ? Objects.Counts.Values.Max() : HitsOnOne.Count;

        /// <summary>What a hit deals; repeated ones may be weaker.</summary>
        public float Share => Blows.Max(static blow => blow.Share);

        /// <summary>On the most-hit enemy.</summary>
        public List<Blow> HitsOnOne => Blows.GroupBy(static blow => blow.Target).MaxBy(static hits => hits.Count())?.ToList() ?? [];

        public float Duration { get; init; }
        public float Criticals { get; init; }
        public float Repeats { get; init; }
        public float Counters { get; init; }
        public float Speed { get; init; }
        public int Weapons { get; init; }
    }
}
