namespace Quorvane.Progression;

/// <summary>The hero's worn runes around him, and below him tabs to dig up, manage and craft runes.</summary>
public sealed class PanelRune : Node
{
    private readonly RuneCollection _collection;
    private readonly TabButtonGroup _tabs = new();

    public PanelRune(float top, float height, RuneManager runes, RuneExcavationManager excavation, ShopManager shops, ItemManager items, SaveManager saves)
    {
        _tabs.Tab("tabSummon", static () => Lang.K.main_popup_rune_summon, () => excavation.OnIsBadge.CurrentValue)
            .Tab("tabOwned", static () => Lang.K.main_popup_rune_owned, () => runes.OnIsBadge.CurrentValue)
            .Tab("tabCraft", static () => Lang.K.main_popup_rune_craft);
        _collection = new RuneCollection(runes, saves);
        _tabs.Selected.Subscribe(_ => _collection.ResetSelection());
        const float tabHeight = 100;
        var body = Group(
            new RuneExcavationBoard(excavation, items, shops).Filling().ShownWhile(() => _tabs.Selected.Value == 0),
            _collection.Filling().ShownWhile(() => _tabs.Selected.Value == 1),
            new RuneCraft(runes, items).Filling().ShownWhile(() => _tabs.Selected.Value == 2));
        this.Filling().With(
            _collection.SlotViews(() => _tabs.Select(1)),
            _tabs.At(36, top + 4, 1008, tabHeight),
            body.At(36, top + tabHeight + 12, 1008, height - tabHeight - 20));
    }

    /// <summary>Opens the excavation tab, whichever was open last.</summary>
    public void ShowExcavation() => _tabs.Select(0);

    protected override void OnShown() => _collection.ResetSelection();
}
