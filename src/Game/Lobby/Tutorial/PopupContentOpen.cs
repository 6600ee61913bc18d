namespace Quorvane.Lobby;

/// <summary>Announces new content; its icon then flies to its place in the lobby.</summary>
public sealed class PopupContentOpen : Popup
{
    private const float IconSize = 200;

    private readonly Node _icon;
    private ViewLocale _content;
    private string _sprite = "";
    private bool _isClosing;
    private bool _hasAppeared;

    public PopupContentOpen() => _icon = Icon(() => _sprite, IconSize);

    protected override bool ClosesOutside => false;

    public void SetData(ViewLocale content) => (_content, _sprite, _isClosing, _hasAppeared) = (content, content.GetImage()?.Name ?? "", false, false);

    protected override Node Build() => Group(
        TapAnywhere(() => _isClosing = true).ShownWhile(() => _hasAppeared),
        Label("txtTitle", static () => Lang.K.main_popup_contentopen_title).Styled(TextStyles.Title).Sized(72).CenterAt(540, 560),
        Icon("rays", 760).RotatingForAWhile().Faded(0.5f).CenterAt(540, 900),
        _icon.CenterAt(540, 900),
        Row(Label("txtDesc", () => Lang.K.main_popup_contentopen_desc(_content.GetName())).Styled(TextStyles.Name)).Padded(48, 14).OnPill().CenterAt(540, 1230))
        .Filling().WhenShown(view => view.Start(Fly()));

    /// <summary>The lobby control that leads there.</summary>
    private static string ControlOf(ViewLocale content) => content switch
    {
        ViewLocale.MainPopupChapterReward => "btnChapterReward",
        ViewLocale.CharacterWorkshop => "createButton",
        < ViewLocale.Shop => "btn" + content,
        < ViewLocale.Character => "btnShop",
        < ViewLocale.Upgrade => "btnCharacter",
        < ViewLocale.Dungeon => "btnUpgrade",
        _ => "btnDungeon",
    };

    private IEnumerator<Wait> Fly()
    {
        (_icon.Shift, _icon.Scale) = (default, default);
        yield return Wait.RealSeconds(0.2f);
        _icon.Animate(0.3f, Easing.BackOut, progress => _icon.Scale = new Vector2(2 * progress));
        yield return Wait.RealSeconds(0.3f);
        _hasAppeared = true;
        yield return Wait.Until(() => _isClosing);
        var target = UIManager.Instance.Root.Find(ControlOf(_content)) is { IsShown: true } control ? control.RectOnCanvas() : default;
        var offset = target.IsEmpty ? default : new Vector2(target.MidX - 540, target.MidY - 900);
        // Back up, then fly off.
        var pullBack = offset == default ? default : -Vector2.Normalize(offset) * 160;
        _icon.Animate(0.26f, Easing.CubicOut, progress => _icon.Shift = pullBack * progress);
        yield return Wait.RealSeconds(0.26f);
        _icon.Animate(0.3f, Easing.QuadIn, progress =>
            (_icon.Shift, _icon.Scale) = (Vector2.Lerp(pullBack, offset, progress), new Vector2(float.Lerp(2, 0.5f, progress))));
        yield return Wait.RealSeconds(0.4f);
        Close();
    }
}
