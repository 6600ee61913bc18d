namespace Quorvane.Ui;

/// <summary>Blocks input while a request is pending.</summary>
public sealed class PopupLoading : Popup
{
    private const float DotInterval = 0.5f;

    private float _time;

    protected override bool ClosesOutside => false;
    protected internal override int Layer => Layers.Loading;

    /// <summary>Most requests end sooner, and it would only flicker.</summary>
    protected override float AppearanceDelay => 0.2f;

    protected override Node Build() => Column(
        Group(new Drawing(static (painter, size) => painter.CanvasFor(SkiaSharp.SKRect.Create(size.X, size.Y + 6), 0)
            .DrawOval(size.X / 2, size.Y - 8, size.X * 0.32f, 14, painter.PaintFor(Palette.Ink.WithAlpha(0x59)))).Filling(),
            Icon("Tuskel", 280).Filling()
                .EachFrame((hero, _) => (hero.Shift, hero.Rotation) = (new Vector2(0, -14 * MathF.Abs(MathF.Sin(_time * 7))), 3 * MathF.Sin(_time * 7))))
            .Sized(280, 280),
        Label("txtLoading", () => (int)(_time / DotInterval), static step => Lang.K.main_loading + new string('.', (step + 1) % 4))
            .Styled(TextStyles.Name).Wide(320))
        .Centered().EachFrame((_, seconds) => _time += seconds);

    protected override void OnOpening() => _time = 0;
}
