using SkiaSharp;

namespace Quorvane.Tests.Ui;

/// <summary>Damage numbers of every element at several moments of their short life.</summary>
public sealed class DamageSketch : IExhibit
{
    public Node Build()
    {
        var numbers = new FloatingNumbers();
        var shown = 0;
        return Group(new Box(new SKColor(0xFF6B9A72)).Filling(), numbers).Filling().EachFrame((_, _) =>
        {
            var element = (SkillAttribute)(shown % 6);
            var place = new Vector2(180 + shown % 4 * 240, 160 + shown / 4 % 12 * 140);
            numbers.Show($"{shown * 37 % 900 / 10f:0.0}K", place, Palette.Of(element).Damage, isCritical: shown % 3 == 0);
            shown++;
        });
    }
}
