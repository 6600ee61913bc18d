namespace Quorvane.Lobby;

/// <summary>Lists the hero's stats, or those that one content adds to him.</summary>
public sealed class PopupStatus(StatManager stats) : Popup
{
    public enum ContentStatType
    {
        All = 0,
        EquipStone = 2,
        Statue = 3,
        Codex_Equipment = 5,
        Codex_Skill = 6,
        Artifact = 7,
    }

    private static readonly Func<string>[] Headings =
    [
        static () => Lang.K.main_popup_statusdetail_main, static () => Lang.K.main_popup_statusdetail_attack,
        static () => Lang.K.main_popup_statusdetail_defence, static () => Lang.K.main_popup_statusdetail_etc,
    ];

    /// <summary>The popup's rows; those without a stat are headings.</summary>
    private List<(int Category, StatType Stat, string Value)> _rows = [];

    public void SetStatus(ContentStatType type)
    {
        var isHero = type is ContentStatType.All;
        var stats = StatsOf(type).Where(entry => !entry.Key.HideShowStat() && IsListed(entry.Key, entry.Value, isHero));
        var groups = StatCategory.Group(isHero ? StatCategory.Order(stats) : stats);
        _rows = [.. groups.OrderBy(static group => group.Key).SelectMany(group => group.Value
            .Select(entry => (group.Key, entry.Key, ValueText(entry.Key, entry.Value, isHero)))
            .Prepend((group.Key, StatType.None, "")))];
    }

    protected override Node Build() => Frame(static () => Lang.K.main_popup_status_title,
        List("gridTransform", () => _rows, 824, 72, StatRow).UpTo(1180).Wide(824).WhenShown(static scroll => scroll.Progress = 0),
        CloseButton(Close));

    private static Node StatRow(Func<(int Category, StatType Stat, string Value)> row) => Group(
        Label("txtCategory", () => Headings[row().Category]()).Sized(34).Coloured(Palette.Heading).Left().Filling(12, 8, 0, 0)
            .ShownWhile(() => row().Stat is StatType.None),
        Row(
            Icon(() => row().Stat.GetStatImageName()?.Name ?? "", 46),
            Label("txtStatName", () => row().Stat is StatType.None ? "" : row().Stat.GetStatName()).Left().Sharing(),
            Label("txtStat", () => row().Value).Coloured(Palette.Value).Right())
            .Spaced(16).Padded(20, 0).OnWell().Filling(0, 3, 0, 3).ShownWhile(() => row().Stat is not StatType.None));

    private static string ValueText(StatType stat, BigNumber value, bool showsCap) =>
        StatCategory.FormatValue(stat, value)
        + (showsCap && stat.GetMaxStatValue() is > 0 and var cap ? $" <color=#A9C4D4>/ {StatCategory.FormatValue(stat, cap)}</color>" : "");

    /// <summary>What only multiplies other stats is no line of its own in the hero's; of lesser stats only those that he has count.</summary>
    private static bool IsListed(StatType stat, BigNumber value, bool isHero) =>
        !(isHero && (ContentStatMap.IsContentMult(stat) || stat is StatType.Attack_Mult or StatType.Hp_Mult or StatType.Defence_Mult or StatType.Penetration_Mult))
        && value > 0;

    private IEnumerable<KeyValuePair<StatType, BigNumber>> StatsOf(ContentStatType type)
    {
        if (type is ContentStatType.All)
            return StatCalculator.GetPlayerStat() ?? [];
        using var contents = stats.CalcStat();
        var sums = new Dictionary<StatType, BigNumber>();
        foreach (var share in SharesOf(type, contents))
            StatCalculator.ApplyStatSource(sums, share);
        return sums;
    }

    private static Dictionary<StatType, BigNumber>[] SharesOf(ContentStatType type, ContentStat contents) => type switch
    {
        ContentStatType.EquipStone => [contents.Workshop],
        ContentStatType.Statue => [contents.Statue],
        ContentStatType.Codex_Equipment => [contents.CodexEquipment],
        ContentStatType.Codex_Skill => [contents.CodexSkill],
        ContentStatType.Artifact => [contents.Artifact, contents.ArtifactCollection],
        _ => [],
    };
}
