namespace Quorvane.BattleUi;

/// <summary>Shows how to walk, in the lower corner of the field, where it hides no fighter.</summary>
internal sealed class MoveHint : Node
{
    /// <summary>Players who haven't walked by then don't want to, and the hint is in the way.</summary>
    private const float TimeLimit = 10;

    private const float HandSwing = 70;
    private const float PadSize = 220;

    private readonly Action _onEnd;
    private float _remainingTime = TimeLimit;

    public MoveHint(Func<string> text, float bottom, Action onEnd)
    {
        _onEnd = onEnd;
        var hand = Icon("ui_hand", 110).CenterAt(PadSize / 2, PadSize / 2 + 30);
        hand.Animate(1.6f, Easing.Linear, progress => hand.Shift = new Vector2(HandSwing * MathF.Sin(progress * MathF.Tau), 0)).Forever();
        this.Named("moveHint").At(24, bottom - PadSize - 60, 1032, PadSize).Add(
            Icon("pad", PadSize).Faded(0.7f), hand,
            Column(Paragraph("txtMove", text).Sized(30),
                Paragraph("txtKeys", static () => Lang.K.main_move_keys).Sized(26).Colored(Palette.Muted))
                .Spaced(4).Padded(32, 16).Across(Align.Stretch).OnPill().Wide(640).Pinned(0, 0.5f, PadSize + 20));
    }

    /// <summary>Runs on battle time, so that no choice uses it up.</summary>
    protected override void OnStep(float seconds)
    {
        if ((_remainingTime -= Session.Current.World.DeltaTime) <= 0)
            _onEnd();
    }
}
