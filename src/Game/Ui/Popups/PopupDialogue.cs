namespace Quorvane.Ui;

/// <summary>One spoken line. The speaker is a fighter's drawing.</summary>
public sealed record DialogueData(string Speaker, Func<string> Name, Func<string> Dialogue, Motion Motion = Motion.Idle)
{
    /// <summary>The player's hero speaks.</summary>
    public DialogueData(CharacterDataContainer hero, Func<string> dialogue, Motion motion = Motion.Idle)
        : this(hero.Key.ToString(), hero.GetCharacterName, dialogue, motion)
    {
    }
}

/// <summary>A dialogue; each tap shows the next line.</summary>
public sealed class PopupDialogue : Popup
{
    private const float TapLock = 0.5f;

    /// <summary>Seconds after the last line in which an extra tap doesn't reach what lies behind.</summary>
    private const float TapGuardTime = 0.5f;

    private readonly FigureImage _speaker = new FigureImage { IsMirrored = true }.At(40, 1010, 420, 420);
    private IReadOnlyList<DialogueData> _dialogues = [];
    private Action? _closeAction;
    private int _lineIndex;
    private double _lockedUntil;

    protected override bool ClosesOutside => false;

    private DialogueData? Line => _lineIndex < _dialogues.Count ? _dialogues[_lineIndex] : null;

    /// <summary>The action runs after each tap.</summary>
    public void SetDialogue(IReadOnlyList<DialogueData> dialogues, Action? closeAction = null) =>
        (_dialogues, _closeAction, _lineIndex) = (dialogues, closeAction, 0);

    protected override Node Build()
    {
        var panel = Group(
            Label("txtSpeakerName", () => Line?.Name() ?? "").Styled(TextStyles.Name).Left().Colored(Palette.Heading).At(48, 30, 900, 60),
            Paragraph("txtDialogue", () => Line?.Dialogue() ?? "").Sized(36).Filling(48, 104, 48, 60),
            Icon("ui_arrow", 44).Rotated(90).Pinned(1, 1, 36, 28)).OnPanel().At(24, 1400, 1032, 320);
        return Group(_speaker, panel, TapAnywhere(Advance)).Filling()
            .Bound(() => Line, (_, line) => ShowLine(panel, line));
    }

    protected override void OnClosed()
    {
        var clickBlocker = CreateClickBlocker().Ordered(Layers.Popups);
        UIManager.Instance.Root.Add(clickBlocker);
        clickBlocker.Delay(TapGuardTime).Then(() => clickBlocker.Parent?.Remove(clickBlocker));
    }

    private void ShowLine(Node panel, DialogueData? line)
    {
        if (line is null)
            return;
        _lockedUntil = Tree!.World.RealTime + TapLock;
        _speaker.FigureName = line.Speaker;
        _speaker.Play(line.Motion);
        panel.Animate(0.2f, Easing.CubicOut, progress => (panel.Opacity, panel.Shift) = (progress, new Vector2(0, 40 * (1 - progress))));
    }

    private void Advance()
    {
        if (Tree!.World.RealTime < _lockedUntil)
            return;
        _lineIndex++;
        if (Line is null)
            Close();
        _closeAction?.Invoke();
    }
}
