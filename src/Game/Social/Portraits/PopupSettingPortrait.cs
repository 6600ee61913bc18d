namespace Quorvane.Social;

/// <summary>Composes the player's portrait from the parts he owns.</summary>
public sealed class PopupSettingPortrait(PortraitManager portraits, NetworkManager? network) : Popup
{
    private static readonly PortraitType[] TabTypes = [PortraitType.PortraitImage, PortraitType.PortraitBackground, PortraitType.PortraitFrame];

    private readonly Dictionary<PortraitType, int> _pending = [];
    private readonly TabButtonGroup _tabs = new TabButtonGroup()
        .Tab("tabImage", static () => Lang.K.portrait_tab_image)
        .Tab("tabBackground", static () => Lang.K.portrait_tab_background)
        .Tab("tabFrame", static () => Lang.K.portrait_tab_frame);

    private bool _isDirty;

    protected override void OnOpening()
    {
        _pending.Clear();
        _tabs.Select(0);
    }

    protected override Node Build()
    {
        var cells = Cells(() => portraits.GetList(ShownLayer), 144, 144, PartCell);
        cells.Gap = new Vector2(16);
        return Frame(static () => Lang.K.portrait_popup_title,
            PortraitWidgets.Portrait(static () => 0, () => PortraitCode.Encode(
                SelectedKey(PortraitType.PortraitImage), SelectedKey(PortraitType.PortraitBackground), SelectedKey(PortraitType.PortraitFrame)), 260),
            _tabs.High(112).Wide(InnerWidth),
            Scroll("scrollRect", Column(cells).Across(Align.Stretch).Padded(14, 14))
                .UpTo(720).Wide(InnerWidth).Sharing().Bound(() => _tabs.Selected.Value, static (list, _) => list.Progress = 0),
            Button("btnUse", Use, static () => Lang.K.main_use)
                .Primary().Wide(440).EnabledWhile(() => _pending.Any(part => portraits.GetUsed(part.Key) != part.Value)),
            CloseButton(Close));
    }

    /// <summary>Publishes the new portrait once the player is done.</summary>
    protected override void OnClosed()
    {
        if (!_isDirty)
            return;
        _isDirty = false;
        _ = network?.DbManager?.SetRankPortrait(portraits.GetPortraitCode());
    }

    private PortraitType ShownLayer => TabTypes[_tabs.Selected.Value];

    private int SelectedKey(PortraitType layer) => _pending.TryGetValue(layer, out var key) ? key : portraits.GetUsed(layer);

    private UIButton PartCell(Func<PortraitMetaData> part) => Touchable("btnPart", () => Choose(part()),
        new Box(Palette.Raised, 20) { Border = 6 }.Filling().Bound(() => SelectedKey(part().Type) == part().PKey,
            static (rim, isChosen) => rim.BorderColor = isChosen ? Palette.Value : Palette.Ink),
        Icon(() => part().ImageKey, 126).Centered()
            .Bound(() => portraits.IsUnlocked(part().Type, part().PKey), static (icon, isUnlocked) => icon.Opacity = isUnlocked ? 1 : 0.6f),
        Icon("ui_lock", 50).Pinned(1, 1, 6, 6).ShownWhile(() => !portraits.IsUnlocked(part().Type, part().PKey)),
        Icon("ui_check", 44).Pinned(0, 0, 6, 6).ShownWhile(() => portraits.GetUsed(part().Type) == part().PKey)).Sized(144, 144);

    private void Choose(PortraitMetaData part)
    {
        if (portraits.IsUnlocked(part.Type, part.PKey))
            _pending[part.Type] = part.PKey;
        else
            UIManager.Instance.PopToastMessage(PortraitManager.GetLockDescription(part));
    }

    private void Use()
    {
        foreach (var (layer, key) in _pending)
            _isDirty |= portraits.SetUse(layer, key);
        _pending.Clear();
    }
}
