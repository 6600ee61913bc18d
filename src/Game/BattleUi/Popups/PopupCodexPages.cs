namespace Quorvane.BattleUi;

/// <summary>Codex pages won in a battle. Among the rewards they would hide what matters.</summary>
internal sealed class PopupCodexPages(IReadOnlyList<ItemBase> pages) : Popup
{
    protected override Node Build() => Frame(static () => Lang.K.main_item_skillcodex_name,
        Column(ItemGrid("pages", () => pages).UpTo(900)).Padded(20, 0).OnWell().Wide(InnerWidth).Across(Align.Stretch), CloseButton(Close));
}
