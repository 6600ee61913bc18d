namespace Quorvane.Progression;

/// <summary>The worn runes, and the total stats of all owned ones.</summary>
public sealed class PopupRuneStatus(RuneManager runes) : Popup
{
    private readonly StatTable _ownedStats = new();

    protected override void OnOpening() => _ownedStats.ShowBonuses(StatCategory.Order(runes.GetOwnedStatSummary()).Where(static stat => stat.Value > 0));

    protected override Node Build() => Frame(static () => Lang.K.main_popup_rune_status_title,
        Scroll("scrollView", Column(
            SlotStatus(RuneSlot.Center), SlotStatus(RuneSlot.Left), SlotStatus(RuneSlot.Right),
            Label(static () => Lang.K.main_popup_rune_info_txt_owned_stat).Styled(TextStyles.Name).Colored(Palette.Heading),
            _ownedStats.BuildRows())
            .Spaced(16).Across(Align.Stretch)).UpTo(1240).Wide(InnerWidth),
        CloseButton(Close));

    private Flow SlotStatus(RuneSlot slot) => Column(
        Label(() => RuneWidgets.SlotName(slot)).Sized(26).Colored(Palette.Muted).Left(),
        Label("txtRuneName", () => (Rune: runes.GetEquipped(slot), runes.GetEquipped(slot)?.Level),
            static state => state.Rune is { } rune
                ? $"{RuneWidgets.ColoredName(rune)}  {Lang.K.main_level(rune.Level)}"
                : Lang.K.main_popup_rune_status_slot_empty).Left(),
        Column().Spaced(4).Across(Align.Stretch)
            .Each(() => LinesOf(runes.GetEquipped(slot)), static line => Label("txtStats", line).Sized(27).Colored(Palette.Value).Left()))
        .Spaced(8).Across(Align.Stretch).Padded(24, 14).OnCard();

    private static string[] LinesOf(RuneItem? rune) => rune is null ? [] :
    [
        .. rune.EquipStats.Select(stat => RuneItem.FormatStat(stat, rune.Level)),
        .. rune.UniqueSkill is SkillName.None ? Array.Empty<string>() : [$"[{Lang.K.main_unique_option}] {RuneItem.GetSkillDisplayName(rune.UniqueSkill)}"],
    ];
}
