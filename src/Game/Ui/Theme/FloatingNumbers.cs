using Engine.Text;
using SkiaSharp;

namespace Quorvane.Ui;

/// <summary>Numbers that pop up, rise and fade: one node for all damage on the screen.</summary>
public sealed class FloatingNumbers : Node
{
    private const float Life = 0.6f;
    private const float FadeTime = 0.2f;
    private const float PopTime = 0.12f;
    private const float Rise = 70;
    private const float PlainSize = 34;
    private const float CriticalSize = 54;
    private const int Longest = 16;

    private readonly Number[] _numbers = new Number[128];
    private NumberBatch? _batch;
    private int _next;

    public FloatingNumbers()
    {
        this.Filling();
        for (var i = 0; i < _numbers.Length; i++)
            _numbers[i].Text = new char[Longest];
    }

    /// <summary>Shows a number around a point of this node; when there are too many, the oldest makes room.</summary>
    public void Show(ReadOnlySpan<char> text, Vector2 place, SKColor colour, bool isCritical = false)
    {
        ref var number = ref _numbers[_next];
        _next = (_next + 1) % _numbers.Length;
        text = text[..Math.Min(text.Length, Longest)];
        text.CopyTo(number.Text);
        (number.Length, number.Place, number.Colour, number.IsCritical, number.TimeLeft) = (text.Length, place, colour, isCritical, Life);
    }

    public void HideAll()
    {
        for (var i = 0; i < _numbers.Length; i++)
            _numbers[i].TimeLeft = 0;
    }

    protected override void OnStep(float seconds)
    {
        for (var i = 0; i < _numbers.Length; i++)
            _numbers[i].TimeLeft -= seconds;
    }

    protected override void OnHidden() => HideAll();

    protected override void Draw(Painter painter)
    {
        _batch ??= new NumberBatch(Tree!.Fonts);
        // Marks first, numbers after them: each lot lies on one picture and is drawn in one go.
        for (var i = 0; i < _numbers.Length; i++)
        {
            if (_numbers[i] is { TimeLeft: > 0, IsCritical: true })
                DrawMark(painter, _numbers[i]);
        }
        for (var i = 0; i < _numbers.Length; i++)
        {
            if (_numbers[i].TimeLeft > 0)
                DrawNumber(painter, _numbers[i]);
        }
    }

    private void DrawNumber(Painter painter, in Number number)
    {
        var alpha = AlphaOf(number);
        _batch!.Draw(painter, number.Text.AsSpan(0, number.Length), PlaceOf(number), SizeOf(number), number.Colour.WithAlpha(alpha), Palette.Ink.WithAlpha(alpha));
    }

    private void DrawMark(Painter painter, in Number number)
    {
        var size = SizeOf(number);
        var place = PlaceOf(number);
        var left = place.X - _batch!.Measure(number.Text.AsSpan(0, number.Length), size) / 2 - size * 0.35f;
        painter.Draw("crit", SKRect.Create(left - size * 0.4f, place.Y - size * 0.4f, size * 0.8f, size * 0.8f), SKColors.White.WithAlpha(AlphaOf(number)));
    }

    private static Vector2 PlaceOf(in Number number) =>
        number.Place - new Vector2(0, Rise * Ease.At(Easing.CubicOut, 1 - number.TimeLeft / Life));

    private static byte AlphaOf(in Number number) => (byte)(255 * Math.Min(1, number.TimeLeft / FadeTime));

    private static float SizeOf(in Number number)
    {
        var pop = Math.Min(1, (Life - number.TimeLeft) / PopTime);
        return number.IsCritical
            ? CriticalSize * float.Lerp(1.6f, 1, pop)
            : PlainSize * (0.6f + 0.4f * Ease.At(Easing.Pop, pop));
    }

    private struct Number
    {
        public char[] Text;
        public int Length;
        public Vector2 Place;
        public SKColor Colour;
        public bool IsCritical;
        public float TimeLeft;
    }
}
