using SkiaSharp;

namespace Quorvane.Lobby;

/// <summary>Points at a control on any screen, with a tapping hand or a text beside it. Touches pass through.</summary>
public sealed class PopupTutorial : Node
{
    private const float HandSize = 150;
    private const float ArrowSize = 60;
    private const float Margin = 24;

    /// <summary>Gap between the control and its text, for the arrow.</summary>
    private const float Distance = 36;

    /// <summary>The text may move this far away to cover less.</summary>
    private const float Farthest = 76;

    private const float Step = 8;

    /// <summary>High, because the arrow can cover a small icon entirely.</summary>
    private const float ArrowWeight = 10;

    /// <summary>How far the fingertip overlaps the control; the rest of the hand stays beside it.</summary>
    private const float Touch = 24;

    private const float Tap = 18;

    /// <summary>The fingertip's position in the image.</summary>
    private static readonly Vector2 Tip = new(0.4f, 0.1f);

    /// <summary>Alignments to try, as a fraction of the text's width or, for the hand, the control's.</summary>
    private static readonly float[] Shares = [0.5f, 0.2f, 0.8f];

    /// <summary>For texts, which may also lie entirely to one side.</summary>
    private static readonly float[] CaptionShares = [.. Shares, 0, 1];

    private readonly FreePlaces _places = new();
    private readonly Node _focus;
    private readonly Node _hand;
    private readonly Node _caption;
    private readonly Node _arrow;
    private string? _control;
    private Node? _target;
    private (SKRect Target, Vector2 Caption) _placed;
    private string _text = "";
    private Vector2 _away = new(0, 1);

    public PopupTutorial()
    {
        _focus = new Box(new SKColor(0), 30) { Border = 8, BorderColour = Palette.Value }.Named("focusGroup")
            .WhenShown(static focus => focus.Animate(700, Easing.Swing, progress => focus.Opacity = 1 - 0.5f * progress).Forever());
        _hand = Icon("ui_hand", HandSize).Named("handIndicator").ShownWhile(() => _text.Length == 0)
            .WhenShown(hand => hand.Animate(700, Easing.Swing, progress => hand.Shift = _away * (Tap * progress)).Forever());
        (_hand.Pivot, _hand.Hub) = (Tip, Tip);
        _caption = Row(Label("txtTutorialText", () => _text).Sized(34)).Padded(36, 7).OnPill().At(0, 0).Named("textIndicator").ShownWhile(() => _text.Length > 0);
        _arrow = Icon("ui_arrow", ArrowSize).Named("arrow").ShownWhile(() => _text.Length > 0)
            .WhenShown(static arrow => arrow.Animate(500, Easing.Swing, progress => arrow.Scale = new Vector2(1 + 0.4f * progress)).Forever());
        this.Named("PopupTutorial").Filling().Ordered(Layers.Tutorial).With(_focus, _caption, _arrow, _hand)
            .ShownWhile(FindTarget)
            // Another page has other texts to avoid, though its tab doesn't move.
            .Bound(static () => UIManager.Instance.GetUIPanel(UIManager.Instance.GetTopPanel())?.Place, static (tutorial, _) => tutorial._placed = default)
            .EachFrame(static (tutorial, _) => tutorial.Follow());
        Hidden += static () => UIManager.Instance.Lesson = null;
    }

    /// <summary>Points at a control until null is passed. A slash limits the search: screen/control.</summary>
    public void PointAt(string? control, string text = "")
    {
        if (control != _control)
            _target = null;
        (_control, _text) = (control, text);
    }

    /// <summary>The visible control of that name.</summary>
    public static Node? FindControl(string control) =>
        control.Split('/').Aggregate((Node?)UIManager.Instance.Root, static (place, name) => place?.FindShown(name));

    private bool FindTarget()
    {
        if (_target is not { IsShown: true })
            _target = _control is null ? null : FindControl(_control);
        // Not while something covers the control.
        return _target is not null && _target.RectOnCanvas() is var rect && _target.Tree!.IsReachable(_target, new Vector2(rect.MidX, rect.MidY));
    }

    private void Follow()
    {
        UIManager.Instance.Lesson = _target;
        if (_target is null)
            return;
        var target = SeenPartOf(_target);
        _focus.At(target.Left - 10, target.Top - 10, target.Width + 20, target.Height + 20);
        var caption = _text.Length > 0 ? new Vector2(_caption.Width, _caption.Height) : Vector2.Zero;
        if (_placed == (target, caption))
            return;
        _placed = (target, caption);
        // Texts under a popup don't matter.
        _places.Read(UIManager.Instance.GetTopPopup() ?? Tree!.Root, this);
        if (_text.Length > 0)
            PlaceCaption(target, caption);
        else
            PlaceHand(target);
    }

    /// <summary>The part not clipped by a scrolled list.</summary>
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

    /// <summary>Places the text close below or above, so that it clearly belongs there, where it covers the least.</summary>
    private void PlaceCaption(SKRect target, Vector2 size)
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
            foreach (var share in CaptionShares)
            {
                var left = Math.Clamp(target.MidX - size.X * share, Margin, Math.Max(Margin, Camera.Canvas.X - Margin - size.X));
                var cost = _places.Hidden(SKRect.Create(left, top, size.X, size.Y)) + hiddenByArrow;
                if (cost >= least)
                    continue;
                least = cost;
                _caption.Position = new Vector2(left, top);
                _arrow.Around(target.MidX, arrow).Turn = turn;
            }
        }
    }

    /// <summary>Points from the side where it covers the least, ideally from below.</summary>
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
