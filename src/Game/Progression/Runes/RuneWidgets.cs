namespace Quorvane.Progression;

internal static class RuneWidgets
{
    /// <summary>A rune with its level and its copies towards the next; faint if not owned.</summary>
    public static UIButton RuneCell(Func<RuneItem> rune, Action<RuneItem> click, float size) =>
        Touchable("cell", () => click(rune()),
            Group(
                TierCell(size, () => rune().Tier, () => rune().GetImage()?.Name),
                CellAmount("txtLevel", () => rune().IsOwned ? Lang.K.main_level(rune().Level) : "")).Sized(size, size).Pinned(0.5f, 0)
                .Bound(() => rune().IsOwned, static (face, isOwned) => face.Opacity = isOwned ? 1 : 0.4f),
            Icon("ui_check", size * 0.32f).Pinned(0, 0, 2, 2).ShownWhile(() => rune().IsEquipped),
            Copies(rune).Pinned(0.5f, 1).Sized(size * 0.94f, 34).ShownWhile(() => rune().IsOwned),
            Label("txtNotOwned", static () => Lang.K.main_rune_not_owned).Styled(TextStyles.Small).Colored(Palette.Muted).Pinned(0.5f, 1)
                .ShownWhile(() => !rune().IsOwned))
            .Sized(size, size + 44);

    /// <summary>Copies towards the next level, or the spare copies of a maxed rune.</summary>
    public static Node Copies(Func<RuneItem> rune) => Group(
        Gauge("amountGauge", () => rune().Amount, () => RuneManager.GetLevelUpCost(rune()), Palette.ProgressCool)
            .Filling().ShownWhile(() => !rune().IsMaxLevel),
        Bar(static () => 1, Palette.ProgressCool).With(Label("txtSpares", () => rune().Amount, static spares => "x" + spares.GetUnitString())
            .Styled(TextStyles.Small.Outlined()).Filling()).Filling().ShownWhile(() => rune().IsMaxLevel));

    public static string SlotName(RuneSlot slot) => slot switch
    {
        RuneSlot.Left => Lang.K.main_rune_slot_name_left,
        RuneSlot.Right => Lang.K.main_rune_slot_name_right,
        RuneSlot.Center => Lang.K.main_rune_slot_name_center,
        _ => "",
    };

    public static string TypeName(RuneType type) =>
        Lang.TryGetStringFromKey($"main_rune_type_{type}", out var name) || Lang.TryGetStringFromKey($"skill_{type}", out name) ? name
        : type is RuneType.Weapon ? Lang.K.main_slot_Weapon
        : type.ToString();

    public static string ColoredName(RuneItem rune) => $"[{rune.Tier.GetName()}]".Colored(Palette.TextOf(rune.Tier)) + " " + rune.GetName();
}
