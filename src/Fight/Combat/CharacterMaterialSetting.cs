using SkiaSharp;

namespace Quorvane.Combat;

/// <summary>Colors a fighter's body by its debuffs.</summary>
public sealed class CharacterMaterialSetting(FigureView body)
{
    private const float RimWidth = 6;

    private static readonly BodyColors[] ColorsByState =
    [
        new(SKColors.White, default, default),
        new(SKColors.White, new SKColor(255, 99, 0, 90), new SKColor(255, 199, 0)),
        new(new SKColor(120, 200, 120), new SKColor(0, 150, 0, 90), new SKColor(0, 255, 0)),
        new(SKColors.White, new SKColor(0, 79, 150, 90), new SKColor(0, 130, 255)),
        new(new SKColor(130, 200, 255), new SKColor(0, 140, 255, 120), SKColors.White),
        new(SKColors.White, new SKColor(79, 79, 199, 90), SKColors.White),
        new(SKColors.White, new SKColor(128, 0, 255, 90), SKColors.White),
    ];

    public Material_State State { get; private set; }

    /// <summary>A frozen body changes only when forced.</summary>
    public void SetMaterialByState(Material_State newState, bool forceChange)
    {
        if (newState == State || (State == Material_State.Freeze && !forceChange))
            return;
        State = newState;
        var colors = ColorsByState[(int)State];
        (body.Tint, body.Flash) = (colors.Main, colors.Overlay);
        (body.Outline, body.OutlineWidth) = (colors.Rim, colors.Rim.Alpha > 0 ? RimWidth : 0);
    }

    private readonly record struct BodyColors(SKColor Main, SKColor Overlay, SKColor Rim);
}
