using SkiaSharp;

namespace Quorvane.Core;

/// <summary>An element's dark rim, its own color, its hot core, and the color of its damage numbers.</summary>
public readonly record struct ElementColors(SKColor Deep, SKColor Main, SKColor Hot, SKColor Damage)
{
    public static ElementColors Of(SkillAttribute element) => element switch
    {
        SkillAttribute.Fire => new(new(0xFFB8281A), new(0xFFFF6400), new(0xFFFFE27A), new(0xFFFF9340)),
        SkillAttribute.Ice => new(new(0xFF1F6FB8), new(0xFF50C8FF), new(0xFFEAFBFF), new(0xFF78D6FF)),
        SkillAttribute.Lightning => new(new(0xFF4B3FC4), new(0xFFAAAAFF), new(0xFFFFFFFF), new(0xFFC2C2FF)),
        SkillAttribute.Wind => new(new(0xFF12866E), new(0xFF64FFB4), new(0xFFF0FFF8), new(0xFF7DFFC3)),
        SkillAttribute.Light => new(new(0xFFD98A1E), new(0xFFFFE682), new(0xFFFFFFFF), new(0xFFFFE682)),
        SkillAttribute.Dark => new(new(0xFF3D1470), new(0xFFAA50FF), new(0xFFF0C8FF), new(0xFFD394FF)),
        _ => new(new(0xFF23162E), new(0xFFA9C4D4), new(0xFFFFF4DF), new(0xFFFFF4DF)),
    };
}
