namespace Quorvane.Skills;

// Simulates the card picks of whole runs without a battle, for rewards of swept stages.
public sealed partial class SkillManager
{
    private static readonly (int Level, Tier Tier)[] SkillBooks = [(10, Tier.A), (15, Tier.SSS)];

    /// <summary>The skills that one run up to its target level would bring.</summary>
    public List<SkillData> SimulateSkillAcquireResult(SkillRun run, SkillCardPickContext? startContext = null)
    {
        var context = startContext?.Clone() ?? new SkillCardPickContext();
        context.EquippedWeaponType = run.EquippedWeaponType;
        var acquiredSkills = new List<SkillData>();
        if (run.TargetLevel <= 0)
            return acquiredSkills;
        for (var level = 1; level <= run.TargetLevel; level++)
            Take(PickAutoNormalSkillFromCurrentCards(GetSkillCards(context, RequestAt(level))));
        foreach (var (level, tier) in SkillBooks)
        {
            var cards = GetSkillCards(context, RequestAt(level) with { Tier = (int)tier });
            Take(PickAutoNormalSkillFromCurrentCards(cards.FindAll(card => card.SkillCategory == SkillCategory.Normal)));
        }
        var augments = new List<SkillName>();
        for (var i = 0; i < run.AugmentPickCount; i++)
        {
            if (GetAugmentSkillCards(context, run.Chapter, 1, excludeSkills: augments) is not [var augment, ..])
                break;
            augments.Add(augment);
            Take(GetSkill(augment));
        }
        return acquiredSkills;

        SkillCardRequest RequestAt(int level) => new(level, run.BattleType, run.Chapter, run.CardCount) { IgnoresLevel = run.IgnoresLevel };

        void Take(SkillData? card)
        {
            if (card is null)
                return;
            acquiredSkills.Add(card);
            context.Take(card);
        }
    }

    /// <summary>How often each skill comes up, extrapolated from a sample if there are many runs.</summary>
    public Dictionary<SkillName, int> SimulateSkillAcquireResultBulk(int totalCount, SkillRun run)
    {
        var counts = new Dictionary<SkillName, int>();
        var sampleCount = Math.Min(totalCount, totalCount < 200 ? 8 : Math.Min(16, totalCount / 25));
        for (var i = 0; i < sampleCount; i++)
        {
            foreach (var skill in SimulateSkillAcquireResult(run))
                counts[skill.SkillKey] = counts.GetValueOrDefault(skill.SkillKey) + 1;
        }
        if (sampleCount >= totalCount)
            return counts;
        var runsPerSample = (float)totalCount / sampleCount;
        foreach (var skill in counts.Keys.ToArray())
        {
            var expected = runsPerSample * counts[skill];
            var whole = (int)expected;
            counts[skill] = Session.Current.World.Random.NextFloat() < expected - whole ? whole + 1 : whole;
        }
        return counts;
    }
}

/// <summary>A run to simulate.</summary>
public sealed record SkillRun(int TargetLevel, BattleContents BattleType, int Chapter)
{
    public int AugmentPickCount { get; init; }
    public int CardCount { get; init; } = Player.DefaultCardCount;
    public bool IgnoresLevel { get; init; }
    public SkillName EquippedWeaponType { get; init; } = SkillName.None;
}
