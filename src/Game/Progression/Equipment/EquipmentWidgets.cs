namespace Quorvane.Progression;

public static class EquipmentWidgets
{
    /// <summary>Below this value a level adds so little that tenths are shown.</summary>
    private const float DecimalThreshold = 100;

    /// <summary>A piece with its level, grade and marks. Pressing it shows its details unless another action is given.</summary>
    /// <param name="isListed">Whether to show its slot and whether it is worn, as a list needs.</param>
    /// <param name="hidesAmount">Whether to hide a stack's amount.</param>
    public static UIButton EquipmentCell(
        Func<EquipmentItem?> piece, Action<EquipmentItem>? click = null, float size = CellSize, bool isListed = false, bool hidesAmount = false) =>
        ItemCell(piece, size, click is null ? null : item => click((EquipmentItem)item), static () => "").With(
            Label("txtLevel",
                () => piece() is { } shown ? (shown.IsPromotion, Number: !shown.IsPromotion ? shown.Level : hidesAmount ? 0 : (int)shown.Amount) : default,
                static state => state.Number == 0 ? "" : state.IsPromotion ? $"x{state.Number}" : Lang.K.main_level(state.Number))
                .Styled(TextStyles.Small.Outlined()).Sized(Math.Max(24, size * 0.18f)).Right().Pinned(1, 1, 9, 3),
            Icon("ui_lock", size * 0.25f).Pinned(1, 0, 8, 8).ShownWhile(() => piece()?.IsLocked is true),
            isListed ? SlotSign(piece, size * 0.28f).Pinned(0, 1, 5, 5).ShownWhile(() => piece()?.IsPromotion is false) : null,
            isListed ? Icon("ui_check", size * 0.27f).Pinned(1, 0.5f, 6).ShownWhile(() => piece()?.IsEquipped is true) : null);

    private static Node SlotSign(Func<EquipmentItem?> piece, float size) => Group(
        new Box(Palette.Muted, size / 2) { Border = 3, BorderColor = Palette.Ink }.Filling(),
        Icon(() => piece()?.SubSlotType.GetImage()?.Name, size * 0.78f).Centered()).Sized(size, size);

    public static string GetTitle(this EquipmentItem piece) =>
        $"[{GetTierName(piece.Tier, piece.IsSuperior)}]".Colored(Palette.TextOf(piece.Tier)) + " " + piece.GetName();

    /// <summary>The tier in its color, with a star before it for superior pieces.</summary>
    public static string GetTierName(Tier tier, bool isSuperior) =>
        (isSuperior ? "★".Colored(Palette.Ultimate) + " " : "") + tier.GetName().Colored(Palette.TextOf(tier));

    public static string FormatStat(StatType stat, float value) => value < DecimalThreshold && !stat.IsPercentageExposeStat()
        ? new BigNumber(value).GetUnitString(1)
        : StatCategory.FormatValue(stat, value);

    /// <summary>What a tier adds: the stat, or what the skill does.</summary>
    public static string GetText(this EquipmentTierStat tierStat) => tierStat.SkillName is SkillName.None
        ? tierStat.GetStatDescription()
        : Main.Instance.Get<SkillManager>().GetSkill(tierStat.SkillName)?.GetSkillDescription(1) ?? tierStat.SkillName.GetSkillName();

    /// <summary>Sorts by the order's own criterion, then best first.</summary>
    public static List<EquipmentItem> Sorted(this IEnumerable<EquipmentItem> pieces, EquipmentOrder order) =>
    [
        .. (order switch
        {
            EquipmentOrder.Slot => pieces.OrderBy(piece => piece.SubSlotType),
            EquipmentOrder.Level => pieces.OrderByDescending(piece => piece.Level),
            _ => pieces.OrderByDescending(piece => piece.Tier),
        }).ThenByDescending(piece => piece.Tier).ThenByDescending(piece => piece.Grade).ThenByDescending(piece => piece.Level)
            .ThenByDescending(piece => (uint)piece.EquipmentKey),
    ];
}

public enum EquipmentOrder
{
    Tier = 0,
    Slot = 1,
    Level = 2,
}
