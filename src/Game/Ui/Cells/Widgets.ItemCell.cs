namespace Quorvane.Ui;

public static partial class Widgets
{
    /// <summary>The size of a cell alone or among a few others.</summary>
    public const float CellSize = 140;

    /// <summary>The same in long lists, which leaves room for crowns and flames between cells.</summary>
    public const float ListCellSize = 126;

    public const float ListCellGap = 38;

    /// <summary>An item in its tier's colors, with its amount. A press shows its details, unless a click action is given.</summary>
    public static UIButton ItemCell(Func<ItemBase?> item, float size = CellSize, Action<ItemBase>? click = null, Func<string>? amount = null)
    {
        ItemBase? shownItem = null;
        var (icon, count) = ("", "");
        var cell = Touchable("btnSelect", () => { });
        cell.Clicked = () =>
        {
            if (shownItem is null)
                return;
            if (click is null)
                ItemInfo.Show(shownItem, cell);
            else
                click(shownItem);
        };
        // Texts are only rebuilt when the item or its amount changes.
        return cell
            .Bound(() => (item(), item()?.Tier), (_, current) => (shownItem, icon) = (current.Item1, current.Item1?.GetImage()?.Name ?? ""))
            .Bound(() => (shownItem, AmountOf(shownItem)), (_, current) => count = AmountText(current.Item1, current.Item2))
            .With(
                TierCell(size, () => shownItem?.Tier ?? Tier.None, () => icon),
                SkillMark(() => (shownItem as SkillItem)?.SkillData, size),
                Icon("ui_puzzle", size * 0.26f).Pinned(0, 0, 8, 8).ShownWhile(() => shownItem?.Type == ItemType.ArtifactFragment),
                Icon("ui_star", size * 0.27f).Pinned(0, 0.5f, 4).ShownWhile(() => shownItem is EquipmentItem { IsSuperior: true }),
                Label("txtItemTime", () => GetBoxHours(shownItem), static hours => hours > 0 ? Lang.K.main_hour(hours) : "")
                    .Styled(TextStyles.Small.Outlined()).Colored(Palette.Value).Pinned(0, 0, 12, 6),
                Label("txtTierGrade", () => (shownItem as EquipmentItem)?.Grade ?? 0, static grade => grade > 0 ? $"+{grade}" : "")
                    .Styled(TextStyles.Small.Outlined()).Sized(size * 0.2f).Colored(Palette.Value).Pinned(0, 0, 11, 5),
                CellAmount("txtAmount", amount ?? (() => count)).Sized(Math.Clamp(0.24f * size, 24, 28)))
            .Sized(size, size);
    }

    /// <summary>A cell for a reward that isn't granted yet.</summary>
    public static UIButton RewardCell(Func<RewardData?> reward, float size = CellSize, Action<ItemBase>? click = null)
    {
        ItemBase? item = null;
        return ItemCell(() => item, size, click).Bound(reward,
            (_, reward) => item = reward is null ? null : Main.Instance.Get<ItemManager>().ConvertToDisplayItem(reward));
    }

    /// <summary>Fades a claimed reward and puts a tick on it.</summary>
    public static UIButton TickedWhile(this UIButton cell, Func<bool> isClaimed)
    {
        var contents = cell.Children.ToArray();
        return cell.Bound(isClaimed, (_, claimed) => Array.ForEach(contents, node => node.Opacity = claimed ? 0.45f : 1))
            .With(Icon("ui_check", 0.62f * cell.Size.X).Centered().Named("completeGroup").ShownWhile(isClaimed));
    }

    public static Flow ItemRow(Func<IReadOnlyList<ItemBase>> items, float size = CellSize) =>
        Row().Spaced(0.18f * size).Each(items, item => ItemCell(item, size));

    /// <summary>A scrolling grid of items. Without a click action, a short row is centered.</summary>
    public static Scroll ItemGrid(string name, Func<IReadOnlyList<ItemBase>> items, Action<ItemBase>? click = null,
        Func<ItemBase, bool>? isBadged = null)
    {
        var cells = ListedCells(items, item => isBadged is null
            ? ItemCell(item, ListCellSize, click)
            : ItemCell(item, ListCellSize, click).Badged(() => isBadged(item())));
        cells.IsCentered = click is null;
        // Ornaments and badges stick out above the first row.
        return Scroll(name, Column(cells).Across(Align.Stretch).Padded(16, 24));
    }

    /// <summary>The cells of such a grid, built by the caller.</summary>
    /// <param name="below">Extra room under each cell.</param>
    public static RecycledGrid ListedCells<T>(Func<IReadOnlyList<T>> items, Func<Func<T>, Node> makeCell, float below = 0)
    {
        var cells = Cells(items, ListCellSize, ListCellSize + below, makeCell);
        cells.Gap = new Vector2(ListCellGap, below > 0 ? ListCellGap * 0.7f : ListCellGap);
        return cells;
    }

    private static BigInteger AmountOf(ItemBase? item) => item switch
    {
        null or { Type: ItemType.Ability } => 0,
        SkillItem { Type: ItemType.Skills } skill => skill.SkillLevel,
        _ => item.Amount,
    };

    /// <summary>Skills and single pieces of equipment show their level, everything else its amount.</summary>
    private static string AmountText(ItemBase? item, BigInteger amount) => item switch
    {
        SkillItem { Type: ItemType.Skills } => amount > 1 ? Lang.K.main_level(amount) : "",
        // Only the rough number of pages is known in advance.
        SkillItem { SkillData: null } or ItemRewardPreview { IsExpected: true } => $"~{amount}",
        SkillItem when amount < 2 => "",
        EquipmentItem { IsPromotion: false } equipment when amount < 2 => equipment.Level > 1 ? Lang.K.main_level(equipment.Level) : "",
        // Cells are narrow: x14K rather than x14.0K.
        _ => amount > 0 ? "x" + amount.GetUnitString().Replace(".0", "", StringComparison.Ordinal) : "",
    };

    private static int GetBoxHours(ItemBase? item) => (item as CurrencyItem)?.SubType switch
    {
        CurrencyType.Gold_2Hour or CurrencyType.EquipStone_2Hour or CurrencyType.UpgradeStone_2Hour => 2,
        CurrencyType.Gold_8Hour or CurrencyType.EquipStone_8Hour or CurrencyType.UpgradeStone_8Hour => 8,
        CurrencyType.Gold_24Hour or CurrencyType.EquipStone_24Hour or CurrencyType.UpgradeStone_24Hour => 24,
        _ => 0,
    };
}
