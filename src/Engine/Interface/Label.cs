using System.Numerics;
using Engine.Text;
using SkiaSharp;

namespace Engine.Interface;

/// <summary>
/// A text. If it is too wide, it shrinks, by default to no less than 80 %. If that isn't enough, it breaks into lines;
/// running text (<see cref="IsParagraph"/>) breaks first.
/// </summary>
public class Label(TextStyle style) : Node
{
    /// <summary>The smallest scale to which texts shrink by default.</summary>
    public const float DefaultMinScale = 0.8f;

    private string _text = "";
    private TextStyle _style = style;
    private TextAlign _align = TextAlign.Center;
    private ShapedText? _shapedText;
    private TextLayout? _layout;
    private (float MaxWidth, Vector2 Size) _measured = (float.NaN, default);
    private Vector2 _fittedSize;
    private bool _fits;

    public string Text
    {
        get
        {
            UpdateBindings();
            return _text;
        }
        set
        {
            if (_text == value)
                return;
            _text = value ?? "";
            Reshape();
        }
    }

    public TextStyle Style
    {
        get => _style;
        set
        {
            if (_style == value)
                return;
            _style = value;
            Reshape();
        }
    }

    public TextAlign Align
    {
        get => _align;
        set
        {
            _align = value;
            Release();
        }
    }

    public bool IsParagraph { get; set; }

    /// <summary>The smallest scale to which this text shrinks.</summary>
    public float MinScale { get; set; } = DefaultMinScale;

    /// <summary>Starts at the top instead of being centered vertically.</summary>
    public bool IsAtTop { get; set; }

    /// <summary>Off for text typed by players, which is shown as it is.</summary>
    public bool HasMarkup { get; set; } = true;

    /// <summary>Overrides the style's; tags in the text keep theirs.</summary>
    public SKColor? Color { get; set; }

    /// <summary>False when the text overflows even after shrinking and breaking.</summary>
    public bool Fits
    {
        get
        {
            // Computed by the layout.
            _ = Layout;
            return _fits;
        }
    }

    /// <summary>The font size after shrinking.</summary>
    public float ShownSize => _style.Size * Layout.Scale;

    /// <summary>The text's area on the canvas; the label is often larger.</summary>
    public SKRect TextRectOnCanvas()
    {
        var size = Layout.Size;
        var start = OriginOf(Layout) + new Vector2((Width - size.X) * (int)_align / 2, 0);
        var (topLeft, bottomRight) = (ToCanvas(start), ToCanvas(start + size));
        return new SKRect(topLeft.X, topLeft.Y, bottomRight.X, bottomRight.Y);
    }

    /// <summary>Called with the id of a touched link; touches beside links go to what lies below.</summary>
    public Action<string>? LinkClicked { get; set; }

    /// <summary>Where a link is on the label.</summary>
    public SKRect RectOf(string link)
    {
        var origin = OriginOf(Layout);
        foreach (var (id, rect) in Layout.Links())
        {
            if (id == link)
                return SKRect.Create(rect.Left + origin.X, rect.Top + origin.Y, rect.Width, rect.Height);
        }
        return default;
    }

    protected override Vector2 MeasureContent(float maxWidth)
    {
        if (_measured.MaxWidth != maxWidth)
        {
            using var layout = Fit(maxWidth, float.PositiveInfinity, out _);
            _measured = (maxWidth, new Vector2(MathF.Ceiling(layout.Size.X), layout.Size.Y));
        }
        return _measured.Size;
    }

    protected override void OnArranged()
    {
        if (_fittedSize != new Vector2(Width, Height))
            Release();
    }

    protected override void Draw(Painter painter)
    {
        if (_text.Length > 0)
            painter.Draw(Layout, OriginOf(Layout), Color ?? _style.Color);
    }

    internal override bool Catches(Vector2 point) => LinkClicked is not null && LinkAt(point) is not null || base.Catches(point);

    internal override void OnReleased(Touch touch)
    {
        if (!touch.IsDrag && LinkAt(FromCanvas(touch.Position)) is { } link)
            LinkClicked?.Invoke(link);
    }

    private protected TextLayout Layout
    {
        get
        {
            if (_layout is null)
            {
                _fittedSize = new Vector2(Width, Height);
                _layout = Fit(Width, Height, out _fits);
                _layout.Align(_align, Width);
            }
            return _layout;
        }
    }

    private protected Vector2 OriginOf(TextLayout layout) => new(0, IsAtTop ? 0 : (Height - layout.Size.Y) / 2);

    private string? LinkAt(Vector2 point) => Layout.LinkAt(point - OriginOf(Layout));

    internal void Reshape()
    {
        _shapedText = null;
        _measured.MaxWidth = float.NaN;
        Release();
        if (float.IsNaN(Size.X) || float.IsNaN(Size.Y))
            Invalidate();
    }

    private void Release()
    {
        _layout?.Dispose();
        _layout = null;
    }

    private TextLayout Fit(float width, float height, out bool fits)
    {
        var fonts = Tree?.Fonts ?? throw new InvalidOperationException($"The label \"{Name}\" isn't on any screen.");
        _shapedText ??= new ShapedText(fonts, new RichText(_text, HasMarkup), _style);
        fits = true;
        var layout = _shapedText.Break();
        if (layout.Size.X <= width + 0.5f && layout.Size.Y <= height + 0.5f)
            return layout;
        if (!IsParagraph && layout.Size.X * MinScale <= width)
        {
            var scale = Math.Min(1, width / layout.Size.X);
            layout.Dispose();
            return _shapedText.Break(float.PositiveInfinity, scale);
        }
        for (var scale = 1f; ; scale -= 0.05f)
        {
            layout.Dispose();
            layout = _shapedText.Break(width, scale);
            fits = layout.Size.X <= width + 0.5f && layout.Size.Y <= height + 0.5f && !layout.SplitsWord;
            if (fits || scale - 0.05f < MinScale - 0.01f)
                return layout;
        }
    }
}
