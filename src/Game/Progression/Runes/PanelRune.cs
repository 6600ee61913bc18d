namespace Quorvane.Progression;

/// <summary>The runes that the hero wears around him, and below him where they are dug up, kept and crafted.</summary>
public sealed class PanelRune : Node
{
    private readonly RuneCollection _collection;

    public PanelRune(float top, float height, RuneManager runes, RuneExcavationManager digs, ShopManager shops, ItemManager items, SaveManager saves)
    {
        var tabs = new TabButtonGroup()
            .Tab("tabSummon", static () => Lang.K.main_popup_rune_summon, () => digs.OnIsBadge.CurrentValue)
            .Tab("tabOwned", static () => Lang.K.main_popup_rune_owned, () => runes.OnIsBadge.CurrentValue)
            .Tab("tabCraft", static () => Lang.K.main_popup_rune_craft);
        _collection = new RuneCollection(runes, saves);
        tabs.Selected.Subscribe(_ => _collection.EndChoosing());
        const float tabHeight = 100;
        var body = Group(
            new RuneExcavationBoard(digs, items, shops).Filling().ShownWhile(() => tabs.Selected.Value == 0),
            _collection.Filling().ShownWhile(() => tabs.Selected.Value == 1),
            new RuneCraft(runes, items).Filling().ShownWhile(() => tabs.Selected.Value == 2));
        this.Filling().With(
            _collection.SlotViews(() => tabs.Select(1)),
            tabs.At(36, top + 4, 1008, tabHeight),
            body.At(36, top + tabHeight + 12, 1008, height - tabHeight - 20));
    }

    protected override void OnShown() => _collection.EndChoosing();
}
