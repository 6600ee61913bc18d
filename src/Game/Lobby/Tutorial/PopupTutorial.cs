using SkiaSharp;

namespace Quorvane.Lobby;

/// <summary>Points at a control on any screen, with a tapping hand or a text beside it. Touches pass through.</summary>
public sealed class PopupTutorial : Node
{
    private const float HandSize = 150;
    private const float ArrowSize = 60;
    private const float Margin = 24;

    /// <summary>Gap between the control and its text, for the arrow.</summary>
    private const float MinDistance = 36;

    /// <summary>The text may move this far away to cover less.</summary>
    private const float MaxDistance = 76;

    private const float DistanceStep = 8;

    /// <summary>High, because the arrow can cover a small icon entirely.</summary>
    private const float ArrowWeight = 10;

    /// <summary>How far the fingertip overlaps the control; the rest of the hand stays beside it.</summary>
    private const float TipOverlap = 24;

    private const float TapDistance = 18;

    /// <summary>The fingertip's position in the image.</summary>
    private static readonly Vector2 Fingertip = new(0.4f, 0.1f);

    /// <summary>Alignments to try, as a fraction of the text's width or, for the hand, the control's.</summary>
    private static readonly float[] Alignments = [0.5f, 0.2f, 0.8f];

    /// <summary>For texts, which may also lie entirely to one side.</summary>
    private static readonly float[] CaptionAlignments = [.. Alignments, 0, 1];

    private readonly OccupiedAreas _occupied = new();
    private readonly Node _focus;
    private readonly Node _hand;
    private readonly Node _caption;
    private readonly Node _arrow;
    private string? _control;
    private Node? _target;
    private (SKRect Target, Vector2 CaptionSize) _lastLayout;
    private string _text = "";
    private Vector2 _tapDirection = new(0, 1);

    public PopupTutorial()
    {
        _focus = new Box(new SKColor(0), 30) { Border = 8, BorderColor = Palette.Value }.Named("focusGroup")
            .WhenShown(static focus => focus.Animate(0.7f, Easing.Swing, progress => focus.Opacity = 1 - 0.5f * progress).Forever());
        _hand = Icon("ui_hand", HandSize).Named("handIndicator").ShownWhile(() => _text.Length == 0)
            .WhenShown(hand => hand.Animate(0.7f, Easing.Swing, progress => hand.Shift = _tapDirection * (TapDistance * progress)).Forever());
        (_hand.Pivot, _hand.TransformOrigin) = (Fingertip, Fingertip);
        _caption = Row(Label("txtTutorialText", () => _text).Sized(34))
            .Padded(36, 7).OnPill().At(0, 0).Named("textIndicator").ShownWhile(() => _text.Length > 0);
        _arrow = Icon("ui_arrow", ArrowSize).Named("arrow").ShownWhile(() => _text.Length > 0)
            .WhenShown(static arrow => arrow.Animate(0.5f, Easing.Swing, progress => arrow.Scale = new Vector2(1 + 0.4f * progress)).Forever());
        this.Named("PopupTutorial").Filling().Ordered(Layers.Tutorial).With(_focus, _caption, _arrow, _hand)
            .ShownWhile(FindTarget)
            // Another page has other texts to avoid, though its tab doesn't move.
            .Bound(static () => UIManager.Instance.GetUIPanel(UIManager.Instance.GetTopPanel())?.Locale, static (tutorial, _) => tutorial._lastLayout = default)
            .EachFrame(static (tutorial, _) => tutorial.UpdateLayout());
        Hidden += static () => UIManager.Instance.LessonTarget = null;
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
        control.Split('/').Aggregate((Node?)UIManager.Instance.Root, static (parent, name) => parent?.FindShown(name));

    /// <summary>Whether it is in a list that was scrolled on, so that its middle is out of view.</summary>
    public static bool IsScrolledAway(Node control) => control.RectOnCanvas() is var rect && !VisibleRectOf(control).Contains(rect.MidX, rect.MidY);

    private bool FindTarget()
    {
        // The hand moves to a new target in the next frame. Until then, it would flash up at its old position.
        if (_target is not { IsShown: true })
            (_target, Opacity) = (_control is null ? null : FindControl(_control), 0);
        // Not while something covers the control.
        return _target is not null && _target.RectOnCanvas() is var rect && _target.Tree!.IsReachable(_target, new Vector2(rect.MidX, rect.MidY));
    }

    private void UpdateLayout()
    {
        UIManager.Instance.LessonTarget = _target;
        if (_target is null)
            return;
        var target = VisibleRectOf(_target);
        _focus.At(target.Left - 10, target.Top - 10, target.Width + 20, target.Height + 20);
        var captionSize = _text.Length > 0 ? new Vector2(_caption.Width, _caption.Height) : Vector2.Zero;
        Opacity = 1;
        if (_lastLayout == (target, captionSize))
            return;
        _lastLayout = (target, captionSize);
        // Texts under a popup don't matter.
        _occupied.Read(UIManager.Instance.GetTopPopup() ?? Tree!.Root, this);
        if (_text.Length > 0)
            PlaceCaption(target, captionSize);
        else
            PlaceHand(target);
    }

    /// <summary>The part not clipped by a scrolled list.</summary>
    private static SKRect VisibleRectOf(Node control)
    {
        var visible = control.RectOnCanvas();
        for (var ancestor = control.Parent; ancestor is not null; ancestor = ancestor.Parent)
        {
            if (ancestor.IsClipped)
                visible.Intersect(ancestor.RectOnCanvas());
        }
        return visible;
    }

    /// <summary>Places the text close below or above, so that it clearly belongs there, where it covers the least.</summary>
    private void PlaceCaption(SKRect target, Vector2 size)
    {
        var minCost = float.MaxValue;
        for (var distance = MinDistance; distance <= MaxDistance; distance += DistanceStep)
        {
            Try(target.Bottom + distance, target.Bottom + MinDistance / 2, -90);
            Try(target.Top - distance - size.Y, target.Top - MinDistance / 2, 90);
        }

        void Try(float top, float arrowY, float angle)
        {
            if (top < Margin || top + size.Y > Camera.Canvas.Y - Margin)
                return;
            var arrowCost = ArrowWeight * _occupied.CoveredWeight(SKRect.Create(target.MidX - ArrowSize / 2, arrowY - ArrowSize / 2, ArrowSize, ArrowSize));
            foreach (var alignment in CaptionAlignments)
            {
                var left = Math.Clamp(target.MidX - size.X * alignment, Margin, Math.Max(Margin, Camera.Canvas.X - Margin - size.X));
                var cost = _occupied.CoveredWeight(SKRect.Create(left, top, size.X, size.Y)) + arrowCost;
                if (cost >= minCost)
                    continue;
                minCost = cost;
                _caption.Position = new Vector2(left, top);
                _arrow.CenterAt(target.MidX, arrowY).Rotation = angle;
            }
        }
    }

    /// <summary>Points from the side where it covers the least, ideally from below.</summary>
    private void PlaceHand(SKRect target)
    {
        var minCost = float.MaxValue;
        foreach (var alignment in Alignments)
        {
            var x = target.Left + target.Width * alignment;
            Try(new Vector2(x, target.Bottom - TipOverlap), 0, new Vector2(0, 1));
            Try(new Vector2(x, target.Top + TipOverlap), 180, new Vector2(0, -1));
        }
        Try(new Vector2(target.Left + TipOverlap, target.MidY), 90, new Vector2(-1, 0));
        Try(new Vector2(target.Right - TipOverlap, target.MidY), 270, new Vector2(1, 0));

        void Try(Vector2 tip, float angle, Vector2 direction)
        {
            var middle = tip + direction * (HandSize / 2);
            var bounds = SKRect.Create(middle.X - HandSize / 2, middle.Y - HandSize / 2, HandSize, HandSize);
            var cost = SKRect.Create(0, 0, Camera.Canvas.X, Camera.Canvas.Y).Contains(bounds) ? _occupied.CoveredWeight(bounds) : float.MaxValue;
            if (cost < minCost)
                (minCost, _hand.Position, _hand.Rotation, _tapDirection) = (cost, tip, angle, direction);
        }
    }
}
