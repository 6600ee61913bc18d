namespace Quorvane.Battle;

/// <summary>A wheel of skills from low to high tiers. One to three win, drawn before it spins; or the hero heals instead.</summary>
public sealed class RouletteChoice : BattleChoice
{
    private const int MaxAttempts = 6;
    private const int CardsPerAttempt = 5;

    /// <summary>Share of full health; an ad heals the same amount.</summary>
    public const float HealShare = 0.3f;

    private static readonly Tier[] Segments = [Tier.D, Tier.D, Tier.C, Tier.B, Tier.A, Tier.S, Tier.SS, Tier.SSS];

    /// <summary>In the order of the wheel.</summary>
    public List<SkillData> Skills { get; } = [];

    /// <summary>In ascending order.</summary>
    public List<int> WinnerIndices { get; } = [];

    public void TakeWinners()
    {
        foreach (var index in WinnerIndices)
            Hero.AddSkill(Skills[index].Clone(), 1);
    }

    /// <summary>Even at full health, a heal can trigger skills.</summary>
    public bool IsHealUseful => Hero.Stats.HealthShare < 1 || Hero.SkillsOfType<IHealed>().Length > 0;

    public void Heal() => Hero.Heal(Hero.Stats.GetStat(StatType.Hp) * HealShare, true);

    public override void Decide() => TakeWinners();

    protected internal override bool Prepare()
    {
        var onWheel = new HashSet<(SkillName, SkillName)>();
        foreach (var tier in Segments)
        {
            if (FindSkill(tier, onWheel) is not { } skill)
                continue;
            Skills.Add(skill);
            onWheel.Add((skill.SkillKey, skill.ParentSkill));
        }
        if (Skills.Count == 0)
        {
            Log.Error("[Roulette] There are no skills to put on the wheel.");
            return false;
        }
        Battle.World.Random.Shuffle(Skills);
        DrawWinners();
        return true;
    }

    private void DrawWinners()
    {
        var luck = 0.01f * Hero.GetLuckyCoin(true);
        var chances = Skills.ConvertAll(skill => 100f / (skill.Tier + 1));
        for (var remaining = Gambler.GetRandomIndex([80, 15 + luck, 5 + luck]) + 1; remaining > 0 && WinnerIndices.Count < Skills.Count; remaining--)
        {
            var index = Gambler.GetRandomIndex(chances);
            WinnerIndices.Add(index);
            chances[index] = 0;
        }
        WinnerIndices.Sort();
    }

    /// <summary>A skill not yet on the wheel, or a duplicate if there is none.</summary>
    private SkillData? FindSkill(Tier tier, HashSet<(SkillName, SkillName)> onWheel)
    {
        SkillData? fallback = null;
        for (var attempt = 0; attempt < MaxAttempts; attempt++)
        {
            var cards = Battle.SkillManager.GetSkillCards(Hero,
                new SkillCardRequest(Hero, CardsPerAttempt) { IgnoresLevel = true, Tier = (int)tier });
            foreach (var card in cards)
            {
                if (!onWheel.Contains((card.SkillKey, card.ParentSkill)))
                    return card;
                if (fallback is null || card.IsModular && !fallback.IsModular)
                    fallback = card;
            }
            if (cards.Count >= CardsPerAttempt)
                break;
        }
        return fallback;
    }
}
