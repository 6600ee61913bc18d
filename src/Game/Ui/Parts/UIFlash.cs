using SkiaSharp;

namespace Quorvane.Ui;

/// <summary>A wash that lights up with each call and fades at once. Lay it over what shall flash.</summary>
public sealed class UIFlash : Box
{
    private const float FadeSpeed = 4;

    public UIFlash(SKColor colour, float radius = 0) : base(colour, radius) => Opacity = 0;

    public void Flash() => Opacity = 1;

    protected override void OnStep(float seconds) => Opacity = Math.Max(0, Opacity - FadeSpeed * seconds);

    protected override void OnHidden() => Opacity = 0;
}
