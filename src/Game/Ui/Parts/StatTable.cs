namespace Quorvane.Ui;

/// <summary>A long list of stats under their four headings.</summary>
public sealed class StatTable
{
    private const float RowHeight = 72;

    private static readonly Func<string>[] Headings =
    [
        static () => Lang.K.main_popup_statusdetail_main, static () => Lang.K.main_popup_statusdetail_attack,
        static () => Lang.K.main_popup_statusdetail_defence, static () => Lang.K.main_popup_statusdetail_etc,
    ];

    /// <summary>Rows without a stat are headings.</summary>
    private List<(int Category, StatType Stat, string Value)> _rows = [];

    public bool IsEmpty => _rows.Count == 0;

    /// <summary>What one source adds, in its own order.</summary>
    public void ShowBonuses(IEnumerable<KeyValuePair<StatType, BigNumber>> stats) => Fill(stats.Where(IsListed), showsCaps: false);

    /// <summary>The final values of a fighter, without stats that only multiply others.</summary>
    public void ShowFighter(IEnumerable<KeyValuePair<StatType, BigNumber>> stats, bool showsCaps) => Fill(StatCategory.Order(stats.Where(static entry =>
        IsListed(entry) && !ContentStatMap.IsContentMult(entry.Key)
        && entry.Key is not (StatType.Attack_Mult or StatType.Hp_Mult or StatType.Defence_Mult or StatType.Penetration_Mult))), showsCaps);

    public Scroll Build(string name, float width) =>
        List(name, () => _rows, width, RowHeight, StatRow);

    /// <summary>All rows at once, to put into a longer list.</summary>
    public Flow BuildRows() => Column().Across(Align.Stretch).Each(() => _rows, static row => StatRow(row).High(RowHeight));

    /// <summary>Leaves out zeros in the last category.</summary>
    private static bool IsListed(KeyValuePair<StatType, BigNumber> entry) =>
        !entry.Key.HideShowStat() && (entry.Value > 0 || StatCategory.GetIndex(entry.Key) < StatCategory.Count - 1);

    private void Fill(IEnumerable<KeyValuePair<StatType, BigNumber>> stats, bool showsCaps) =>
        _rows = [.. StatCategory.Group(stats).OrderBy(static group => group.Key).SelectMany(group => group.Value
            .Select(entry => (group.Key, entry.Key, ValueText(entry.Key, entry.Value, showsCaps)))
            .Prepend((group.Key, StatType.None, "")))];

    private static string ValueText(StatType stat, BigNumber value, bool showsCap) =>
        StatCategory.FormatValue(stat, value)
        + (showsCap && stat.GetMaxStatValue() is > 0 and var cap ? " " + $"/ {StatCategory.FormatValue(stat, cap)}".Colored(Palette.Muted) : "");

    private static Node StatRow(Func<(int Category, StatType Stat, string Value)> row) => Group(
        Label("txtCategory", () => Headings[row().Category]()).Sized(34).Colored(Palette.Heading).Left().Filling(12, 8, 0, 0)
            .ShownWhile(() => row().Stat is StatType.None),
        Row(
            Icon(() => row().Stat.GetStatImageName()?.Name, 46),
            Label("txtStatName", () => row().Stat is StatType.None ? "" : row().Stat.GetStatName()).Left().Sharing(),
            Label("txtStat", () => row().Value).Colored(Palette.Value).Right())
            .Spaced(16).Padded(20, 0).OnWell().Filling(0, 3, 0, 3).ShownWhile(() => row().Stat is not StatType.None));
}
