namespace Quorvane.Lobby;

/// <summary>Points at one control of any screen: with a hand that taps, or with a word beside it. Touches go through.</summary>
public sealed class PopupTutorial : Node
{
    private const float HandSize = 150;
    private const float Margin = 24;
    private const float Distance = 34;
    private const float LowPart = 0.6f;

    /// <summary>The fingertip touches the control's edge, and the rest of the hand lies beside it.</summary>
    private const float Touch = 24;

    private const float Tap = 18;

    /// <summary>Where the finger's tip lies on the picture.</summary>
    private static readonly Vector2 Tip = new(0.4f, 0.1f);

    private readonly Node _focus;
    private readonly Node _hand;
    private readonly Node _word;
    private readonly Node _arrow;
    private string? _control;
    private Node? _target;
    private Node? _card;
    private string _text = "";
    private Vector2 _away = new(0, 1);

    public PopupTutorial()
    {
        _focus = new Box(new SkiaSharp.SKColor(0), 30) { Border = 8, BorderColour = Palette.Value }.Named("focusGroup")
            .WhenShown(static focus => focus.Animate(700, Easing.Swing, way => focus.Opacity = 1 - 0.5f * way).Forever());
        _hand = Icon("ui_hand", HandSize).Named("handIndicator").ShownWhile(() => _text.Length == 0)
            .WhenShown(hand => hand.Animate(700, Easing.Swing, way => hand.Shift = _away * (Tap * way)).Forever());
        (_hand.Pivot, _hand.Hub) = (Tip, Tip);
        _word = Row(Label("txtTutorialText", () => _text).Sized(34)).Padded(36, 24).OnPanel().At(0, 0).Named("textIndicator").ShownWhile(() => _text.Length > 0);
        _arrow = Icon("ui_arrow", 60).Named("arrow").ShownWhile(() => _text.Length > 0)
            .WhenShown(static arrow => arrow.Animate(500, Easing.Swing, way => arrow.Scale = new Vector2(1 + 0.4f * way)).Forever());
        this.Named("PopupTutorial").Filling().Ordered(Layers.Tutorial).With(_focus, _word, _arrow, _hand)
            .ShownWhile(FindTarget)
            .EachFrame(static (tutorial, _) => tutorial.Follow());
    }

    /// <summary>Stays with the control while it is there; none ends it. A slash says in which screen it lies.</summary>
    public void PointAt(string? control, string text = "")
    {
        if (control != _control)
            _target = null;
        (_control, _text) = (control, text);
    }

    /// <summary>What the player sees under that name.</summary>
    public static Node? FindControl(string control) =>
        control.Split('/').Aggregate((Node?)UIManager.Instance.Root, static (place, name) => place?.FindShown(name));

    private bool FindTarget()
    {
        if (_target is not { IsShown: true })
        {
            _target = _control is null ? null : FindControl(_control);
            _card = _target?.FindCard() ?? _target;
        }
        // What lies over the control comes first.
        return _target is not null && _target.RectOnCanvas() is var rect && _target.Tree!.IsReachable(_target, new Vector2(rect.MidX, rect.MidY));
    }

    private void Follow()
    {
        if (_target is null)
            return;
        var target = _target.RectOnCanvas();
        _focus.At(target.Left - 10, target.Top - 10, target.Width + 20, target.Height + 20);
        // It comes from where there is room for it.
        (_hand.Position, _hand.Turn, _away) = target.Bottom > Camera.Canvas.Y - HandSize ? (new Vector2(target.MidX, target.Top + Touch), 180, new Vector2(0, -1))
            : target.MidX > Camera.Canvas.X - HandSize ? (new Vector2(target.Left + Touch, target.MidY), 90, new Vector2(-1, 0))
            : (new Vector2(target.MidX, target.Bottom - Touch), 0f, new Vector2(0, 1));
        // What a control changes stands above it on the same card, so the word leaves the card free. It lies above only low controls that have
        // nothing above them, and never beyond the edges.
        var card = _card!.RectOnCanvas();
        var isAbove = target.MidY > Camera.Canvas.Y * LowPart && target.Top - card.Top < target.Height;
        var edge = isAbove ? card.Top - Distance : card.Bottom + Distance;
        _arrow.Around(target.MidX, edge + (isAbove ? -10 : 10));
        _arrow.Turn = isAbove ? 90 : -90;
        _word.Position = new Vector2(
            Math.Clamp(target.MidX - _word.Width / 2, Margin, Math.Max(Margin, Camera.Canvas.X - Margin - _word.Width)),
            isAbove ? edge - 40 - _word.Height : Math.Min(edge + 40, Camera.Canvas.Y - Margin - _word.Height));
    }
}
