namespace Quorvane.BattleUi;

/// <summary>A choice over the paused battle: a ribbon, what there is to choose, and buttons below.</summary>
internal abstract class ChoicePopup<T>(T choice) : Popup where T : BattleChoice
{
    private const float ShrinkTime = 0.2f;

    /// <summary>From the pick to the end of the popup.</summary>
    private const float ClosingTime = 0.5f;

    protected T Choice => choice;

    protected BattleManager Battle => choice.Battle;

    protected Player Hero => choice.Battle.Player!;

    /// <summary>The player has chosen; nothing more can be pressed.</summary>
    protected bool IsClosing { get; private set; }

    /// <summary>Whether nothing covers the choice, such as the hero's comments.</summary>
    protected bool IsOnTop => UIManager.Instance.GetTopPopup() == this;

    protected override bool ClosesOutside => false;

    /// <summary>Freezes the choice while the player reads something over it.</summary>
    protected override void OnRefresh() => Content!.IsInert = !IsOnTop;

    protected override void OnClosed()
    {
        Battle.Scene?.PointAt(null);
        // Clears the countdown of auto play.
        Battle.SetAutoPlayMode(Battle.IsAutoPlayMode);
        choice.Close();
    }

    /// <summary>The hero explains something; then a hand shows what to press.</summary>
    protected IEnumerator<Wait> Guide(string control, params string[] texts)
    {
        if (Battle.Scene is not { } scene)
            yield break;
        yield return Wait.Through(scene.ShowDialogue(Array.ConvertAll(texts, static text => new DialogueLine("Player", text))));
        if (IsOpen)
            scene.PointAt(control);
    }

    /// <summary>Darkens the battle's controls more than its field, because the choice's buttons lie over them.</summary>
    protected Node Sheet(Func<string> title, params ReadOnlySpan<Node?> children) => Group(
        new Box(Palette.Scrim.WithAlpha(0)) { FadesTo = Palette.Scrim }.At(0, 1400, 1080, 130), new Box(Palette.Scrim).At(0, 1530, 1080, 390),
        Icon("rays", 1000).CenterAt(540, 290).Faded(0.4f).Rotating(),
        Group(FrameArt("ribbon"), Label("txtTitle", title).Styled(TextStyles.Title).Filling(86, 0, 86, 24)).At(190, 226, 700, 130),
        AutoPlayBanner().Ordered(1), AutoPlayButton.Of("btnAutoPlay", Battle).Ordered(1),
        Group().Filling().BlockingTouch().Ordered(2).ShownWhile(() => IsClosing)).With(children).Filling();

    /// <summary>Counts down to an automatic choice; a press stops it.</summary>
    private UIButton AutoPlayBanner() => Button("btnCancelAutoPlay", () => Battle.SetAutoPlayMode(false),
            Label("txtStatus", () => Battle.AutoPlayCountdown, static seconds => $"{Lang.K.main_autobattle} {Lang.K.main_second(seconds)}")
                .Styled(TextStyles.Button).Sharing(),
            Icon("ui_close", 34)).Neutral().At(370, 56, 340, 92).ShownWhile(() => Battle.AutoPlayCountdown > 0);

    protected UIButton OwnSkillsButton() =>
        Button("btnOwnSkills", () => UIManager.Instance.Pop(new PopupOwnSkills(Battle)), static () => Lang.K.main_show_skill)
            .Neutral().WithIcon("atlas_main_icon_maincodex", 54);

    /// <summary>Shrinks away what wasn't chosen, then continues.</summary>
    protected void ShrinkAway(IEnumerable<Node> notChosen, Action then)
    {
        IsClosing = true;
        foreach (var node in notChosen)
            node.Animate(ShrinkTime, Easing.Linear, progress => node.Scale = new Vector2(1 - progress));
        Delay(ClosingTime).Then(() =>
        {
            IsClosing = false;
            then();
        });
    }
}
