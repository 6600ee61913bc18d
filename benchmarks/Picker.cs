namespace Quorvane.Bench;

/// <summary>
/// Makes the choices in the running game's battles. He takes all cards if he can, as players do, else picks by one simple rule;
/// the rest is chance.
/// </summary>
internal sealed class Picker : PanelStub
{
    /// <summary>What a card is worth by each rule; ties are broken at random.</summary>
    private static readonly Dictionary<string, Func<Player, SkillData, float>> Rules = new()
    {
        ["chance"] = static (_, _) => 0,
        ["new"] = static (_, card) => IsNew(card) ? 1 : 0,
        ["upgrades"] = static (_, card) => IsNew(card) ? 0 : 1,
        ["favorite"] = static (hero, card) => hero.SkillDamageMeter.GetTopDamageSkills(1) is [var best] && best.Key == BaseSkillOf(card).ToString() ? 1 : 0,
        ["thinking"] = static (hero, card) => card.Tier + (card.IsCombination ? 2
            : IsNew(card) ? hero.SkillDamageMeter.DamageMeter.Count < 7 ? 1.5f : -1
            : DamageShareOf(hero, BaseSkillOf(card)) * 4),
    };

    private readonly Func<Player, SkillData, float>? _worth;

    /// <param name="rule">Without one, he picks as the game's "Auto" does.</param>
    public Picker(string? rule = null)
    {
        if (rule is not null)
            _worth = Rules.GetValueOrDefault(rule) ?? throw new ArgumentException($"Unknown way to pick cards: '{rule}'. Use {string.Join(", ", Rules.Keys)}.");
        // The lesson about game speed would wait for a press.
        Main.Instance.Get<StageManager>().RecordLesson("GameSpeed");
    }

    public static IEnumerable<string> RuleNames => Rules.Keys;

    /// <summary>Whether he revives the hero, which is free once per battle.</summary>
    public bool RevivesHero { get; init; }

    /// <summary>Called with every choice before it is made.</summary>
    public Action<BattleChoice>? ChoiceShown { get; init; }

    public override void ShowChoice(BattleChoice choice)
    {
        ChoiceShown?.Invoke(choice);
        if (choice is SkillCardChoice cards)
            Pick(cards);
        else
            choice.Decide();
        choice.Close();
    }

    public override void ShowRevive()
    {
        if (RevivesHero)
            BattleManager.Instance!.ReviveAd();
        else
            BattleManager.Instance!.DeclineRevive();
    }

    /// <summary>The ultimate skill's lesson stops time until the skill is used.</summary>
    public override void PointAt(string? control)
    {
        if (control == "btnUltimate")
            BattleManager.Instance!.Player!.UseUltimateSkill();
    }

    private void Pick(SkillCardChoice choice)
    {
        // Free twice in each battle.
        if ((choice.CanTakeAll || choice.IsGuidedTakeAll) && choice.TakeAll())
            choice.Apply();
        else if (_worth is null)
            choice.Decide();
        else
            Pick(choice, _worth);
    }

    private static void Pick(SkillCardChoice choice, Func<Player, SkillData, float> worth)
    {
        var hero = choice.Battle.Player!;
        do
        {
            foreach (var card in choice.Cards.OrderBy(static _ => Gambler.Gamble(1000))
                .OrderByDescending(card => worth(hero, card)).Take(choice.SelectCount).ToList())
                choice.Toggle(card);
        }
        while (choice.Apply() && choice.Deal());
    }

    private static bool IsNew(SkillData card) => card is { ParentSkill: SkillName.None, SkillCategory: SkillCategory.Normal };

    private static SkillName BaseSkillOf(SkillData card) => card.ParentSkill == SkillName.None ? card.SkillKey : card.ParentSkill;

    private static float DamageShareOf(Player hero, SkillName skill) =>
        hero.SkillDamageMeter.DamageMeter.TryGetValue(skill.ToString(), out var damage) ? (float)(damage / hero.SkillDamageMeter.TotalDamage).ToDouble() : 0;
}
