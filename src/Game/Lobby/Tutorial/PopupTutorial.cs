using SkiaSharp;

namespace Quorvane.Lobby;

/// <summary>Points at one control of any screen: with a hand that taps, or with a word beside it. Touches go through.</summary>
public sealed class PopupTutorial : Node
{
    private const float HandSize = 150;
    private const float ArrowSize = 60;
    private const float Margin = 24;

    /// <summary>Between the control and its word: room for the arrow.</summary>
    private const float Distance = 36;

    /// <summary>A little further away a word may hide nothing any more.</summary>
    private const float Farthest = 76;

    private const float Step = 8;

    /// <summary>The arrow hides what is small, such as a sign on a button, as a whole.</summary>
    private const float ArrowWeight = 10;

    /// <summary>The fingertip touches the control's edge, and the rest of the hand lies beside it.</summary>
    private const float Touch = 24;

    private const float Tap = 18;

    /// <summary>Where the finger's tip lies on the picture.</summary>
    private static readonly Vector2 Tip = new(0.4f, 0.1f);

    /// <summary>Which part of the word, or of the control under the hand, lies beside the control's middle.</summary>
    private static readonly float[] Shares = [0.5f, 0.2f, 0.8f];

    /// <summary>The same for words, which may lie wholly at one side.</summary>
    private static readonly float[] WordShares = [.. Shares, 0, 1];

    private readonly FreePlaces _places = new();
    private readonly Node _focus;
    private readonly Node _hand;
    private readonly Node _word;
    private readonly Node _arrow;
    private string? _control;
    private Node? _target;
    private (SKRect Target, Vector2 Word) _placed;
    private string _text = "";
    private Vector2 _away = new(0, 1);

    public PopupTutorial()
    {
        _focus = new Box(new SKColor(0), 30) { Border = 8, BorderColour = Palette.Value }.Named("focusGroup")
            .WhenShown(static focus => focus.Animate(700, Easing.Swing, way => focus.Opacity = 1 - 0.5f * way).Forever());
        _hand = Icon("ui_hand", HandSize).Named("handIndicator").ShownWhile(() => _text.Length == 0)
            .WhenShown(hand => hand.Animate(700, Easing.Swing, way => hand.Shift = _away * (Tap * way)).Forever());
        (_hand.Pivot, _hand.Hub) = (Tip, Tip);
        _word = Row(Label("txtTutorialText", () => _text).Sized(34)).Padded(36, 7).OnPill().At(0, 0).Named("textIndicator").ShownWhile(() => _text.Length > 0);
        _arrow = Icon("ui_arrow", ArrowSize).Named("arrow").ShownWhile(() => _text.Length > 0)
            .WhenShown(static arrow => arrow.Animate(500, Easing.Swing, way => arrow.Scale = new Vector2(1 + 0.4f * way)).Forever());
        this.Named("PopupTutorial").Filling().Ordered(Layers.Tutorial).With(_focus, _word, _arrow, _hand)
            .ShownWhile(FindTarget)
            // Another page has its texts elsewhere, though its tab stays where it is.
            .Bound(static () => UIManager.Instance.GetUIPanel(UIManager.Instance.GetTopPanel())?.Place, static (tutorial, _) => tutorial._placed = default)
            .EachFrame(static (tutorial, _) => tutorial.Follow());
        Hidden += static () => UIManager.Instance.Lesson = null;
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
            _target = _control is null ? null : FindControl(_control);
        // What lies over the control comes first.
        return _target is not null && _target.RectOnCanvas() is var rect && _target.Tree!.IsReachable(_target, new Vector2(rect.MidX, rect.MidY));
    }

    private void Follow()
    {
        UIManager.Instance.Lesson = _target;
        if (_target is null)
            return;
        var target = SeenPartOf(_target);
        _focus.At(target.Left - 10, target.Top - 10, target.Width + 20, target.Height + 20);
        var word = _text.Length > 0 ? new Vector2(_word.Width, _word.Height) : Vector2.Zero;
        if (_placed == (target, word))
            return;
        _placed = (target, word);
        // What lies under a popup nobody reads.
        _places.Read(UIManager.Instance.GetTopPopup() ?? Tree!.Root, this);
        if (_text.Length > 0)
            PlaceWord(target, word);
        else
            PlaceHand(target);
    }

    /// <summary>A list may have been scrolled so far that it cuts the control.</summary>
    private static SKRect SeenPartOf(Node control)
    {
        var seen = control.RectOnCanvas();
        for (var around = control.Parent; around is not null; around = around.Parent)
        {
            if (around.IsClipped)
                seen.Intersect(around.RectOnCanvas());
        }
        return seen;
    }

    /// <summary>Right below or above, so that nobody takes it for a word about something else, and where it hides the least.</summary>
    private void PlaceWord(SKRect target, Vector2 size)
    {
        var least = float.MaxValue;
        for (var distance = Distance; distance <= Farthest; distance += Step)
        {
            Try(target.Bottom + distance, target.Bottom + Distance / 2, -90);
            Try(target.Top - distance - size.Y, target.Top - Distance / 2, 90);
        }

        void Try(float top, float arrow, float turn)
        {
            if (top < Margin || top + size.Y > Camera.Canvas.Y - Margin)
                return;
            var hiddenByArrow = ArrowWeight * _places.Hidden(SKRect.Create(target.MidX - ArrowSize / 2, arrow - ArrowSize / 2, ArrowSize, ArrowSize));
            foreach (var share in WordShares)
            {
                var left = Math.Clamp(target.MidX - size.X * share, Margin, Math.Max(Margin, Camera.Canvas.X - Margin - size.X));
                var cost = _places.Hidden(SKRect.Create(left, top, size.X, size.Y)) + hiddenByArrow;
                if (cost >= least)
                    continue;
                least = cost;
                _word.Position = new Vector2(left, top);
                _arrow.Around(target.MidX, arrow).Turn = turn;
            }
        }
    }

    /// <summary>It comes from where there is room for it, and from below if it can.</summary>
    private void PlaceHand(SKRect target)
    {
        var least = float.MaxValue;
        foreach (var share in Shares)
        {
            var x = target.Left + target.Width * share;
            Try(new Vector2(x, target.Bottom - Touch), 0, new Vector2(0, 1));
            Try(new Vector2(x, target.Top + Touch), 180, new Vector2(0, -1));
        }
        Try(new Vector2(target.Left + Touch, target.MidY), 90, new Vector2(-1, 0));
        Try(new Vector2(target.Right - Touch, target.MidY), 270, new Vector2(1, 0));

        void Try(Vector2 tip, float turn, Vector2 away)
        {
            var middle = tip + away * (HandSize / 2);
            var place = SKRect.Create(middle.X - HandSize / 2, middle.Y - HandSize / 2, HandSize, HandSize);
            var cost = SKRect.Create(0, 0, Camera.Canvas.X, Camera.Canvas.Y).Contains(place) ? _places.Hidden(place) : float.MaxValue;
            if (cost < least)
                (least, _hand.Position, _hand.Turn, _away) = (cost, tip, turn, away);
        }
    }
}
