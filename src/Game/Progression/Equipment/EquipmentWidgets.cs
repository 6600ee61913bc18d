namespace Quorvane.Progression;

/// <summary>How pieces of equipment are shown everywhere.</summary>
public static class EquipmentWidgets
{
    /// <summary>A piece with its level, grade and marks. Pressed it tells about itself, unless it is given something else to do.</summary>
    public static UIButton EquipmentCell(Func<EquipmentItem?> piece, Action<EquipmentItem>? click = null, float size = CellSize) =>
        ItemCell(piece, size, click is null ? null : item => click((EquipmentItem)item), static () => "").With(
            Label("txtLevel", () => piece() is { } shown ? (shown.IsPromotion, Number: shown.IsPromotion ? (int)shown.Amount : shown.Level) : default,
                static now => now.Number == 0 ? "" : now.IsPromotion ? $"x{now.Number}" : Lang.K.main_level(now.Number))
                .Styled(TextStyles.Small.Outlined()).Sized(size * 0.18f).Right().Pinned(1, 1, 9, 3),
            Label("txtTierGrade", () => piece()?.Grade ?? 0, static grade => grade > 0 ? $"+{grade}" : "")
                .Styled(TextStyles.Small.Outlined()).Sized(size * 0.2f).Coloured(Palette.Value).Pinned(0, 0, 11, 5),
            Icon("ui_lock", size * 0.25f).Pinned(1, 0, 8, 8).ShownWhile(() => piece()?.IsLocked is true));

    /// <summary>[S] in saffron for superior pieces, the tier, and the name.</summary>
    public static string GetTitle(this EquipmentItem piece) =>
        $"<color={piece.Tier.GetColorString()}>[{(piece.IsSuperior ? "<color=#FFC800>S</color> " : "")}{piece.Tier.GetName()}]</color> {piece.GetName()}";

    /// <summary>What a tier adds: the stat, or what the skill does.</summary>
    public static string GetText(this EquipmentTierStat tierStat) => tierStat.SkillName is SkillName.None
        ? tierStat.GetStatDescription()
        : Main.Instance.Get<SkillManager>().GetSkill(tierStat.SkillName)?.GetSkillDescription(1) ?? tierStat.SkillName.GetSkillName();

    /// <summary>The best first, by what the order looks at before all else.</summary>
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
