namespace Quorvane.Ui;

/// <summary>Lists possible rewards with their chances.</summary>
public sealed class PopupGetChanceInfo : Popup
{
    private const float RowHeight = 132;

    private Func<string> _title = static () => "";
    private IReadOnlyList<KeyValuePair<ItemBase, float>> _chances = [];

    public void SetData(Func<string> title, IReadOnlyList<KeyValuePair<ItemBase, float>> chances) => (_title, _chances) = (title, chances);

    protected override Node Build() => Frame(() => _title(),
        List("scrollRect", () => _chances, 800, RowHeight, ChanceRow).UpTo(1180).Wide(InnerWidth),
        CloseButton(Close));

    private static Flow ChanceRow(Func<KeyValuePair<ItemBase, float>> chance) => Row(
        CellOf(() => chance().Key),
        Label("txtName", () => chance().Key, static item => item.GetName()).Left().Sharing(),
        Label("txtChance", () => chance().Value, static chance => chance < 1 ? ChanceText(chance) : Percent(100)).Sized(34).Colored(Palette.Value))
        .Spaced(24).Padded(24, 14, 28, 14).OnCard();

    /// <summary>A whole artifact's amount is always one.</summary>
    private static UIButton CellOf(Func<ItemBase> item)
    {
        var cell = ItemCell(item, 100);
        cell.Find("txtAmount")!.ShownWhile(() => item().Type is not ItemType.Artifact);
        return cell;
    }

    /// <summary>A chance in percent; empty if it is certain or impossible.</summary>
    internal static string ChanceText(float chance) =>
        chance is > 0 and < 1 ? Percent(string.Create(System.Globalization.CultureInfo.InvariantCulture, $"{chance * 100:0.###}")) : "";
}
