using System.Numerics;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>Draws fighters: one quad each in the crowd, part by part where details show.</summary>
internal static class PuppetPainter
{
    private const float FlinchTime = 0.16f;
    private const float FlashTime = 0.06f;
    private const float FadeTime = 0.15f;
    private const float CrowdDeathTime = 0.12f;

    public static void Draw(ScenePainter painter, PuppetView puppet)
    {
        if (puppet.CachedFigure.Get(painter.Sprites, puppet.FigureName) is not { } figure)
            return;
        var (motion, elapsed) = (puppet.Motion, puppet.Elapsed);
        var size = SizeOf(puppet, figure);
        if (motion == Motion.Death)
        {
            if (elapsed >= (painter.IsCrowded ? CrowdDeathTime : Motions.Length(motion)))
                return;
            if (painter.IsCrowded)
                (motion, size, elapsed) = (Motion.Idle, size * (1 - elapsed / CrowdDeathTime), 0);
        }
        if (motion == Motion.Strike && figure.Attack != Motion.Strike)
            (motion, elapsed) = (figure.Attack, elapsed * Motions.Length(figure.Attack) / Motions.Length(Motion.Strike));
        var matrix = Flinch(puppet, figure) * painter.UprightMatrixAt(puppet.WorldPosition, size, puppet.IsMirrored);
        var style = StyleOf(puppet, motion, elapsed);
        if (!puppet.IsDetailed && puppet.HiddenParts == 0 && figure.Baked.TryGetValue(motion, out var poses))
            painter.Draw(poses[Math.Min((int)(elapsed / Motions.Length(motion) * poses.Length), poses.Length - 1)], matrix, style);
        else
            DrawParts(painter, puppet, figure, motion, elapsed, matrix, style);
    }

    public static void DrawShadow(ScenePainter painter, PuppetView puppet)
    {
        if (puppet.Motion == Motion.Death || puppet.CachedFigure.Get(painter.Sprites, puppet.FigureName) is not { Shadow: { } shadow } figure)
            return;
        var matrix = Matrix3x2.CreateTranslation(-figure.Feet)
            * painter.UprightMatrixAt(Flat.OnGround(puppet.WorldPosition), SizeOf(puppet, figure), puppet.IsMirrored);
        painter.Add(shadow, matrix, ScenePainter.Fade(SKColors.White, puppet.Opacity));
    }

    private static void DrawParts(ScenePainter painter, PuppetView puppet, Figure figure, Motion motion, float elapsed, in Matrix3x2 matrix, in DrawStyle style)
    {
        Span<Matrix3x2> matrices = stackalloc Matrix3x2[Figure.MaxParts];
        figure.Pose(motion, elapsed, matrices);
        var figureMatrix = Matrix3x2.CreateTranslation(-figure.Feet) * matrix;
        var parts = figure.Parts;
        for (var pass = style.OutlineWidth > 0 ? 0 : 1; pass < 2; pass++)
        {
            for (var i = 0; i < parts.Count; i++)
            {
                var part = parts[i];
                if (part.Kind == PartKind.Shadow || (part.Kind & puppet.HiddenParts) != 0)
                    continue;
                if (pass == 1 && part.Kind == PartKind.Gaze)
                    matrices[i] = Matrix3x2.CreateTranslation(puppet.IsMirrored ? puppet.Gaze with { X = -puppet.Gaze.X } : puppet.Gaze) * matrices[i];
                var sprite = puppet.HasRedEyes && part.Angry is { } angry ? angry : part.Sprite;
                if (pass == 0)
                    painter.DrawOutline(sprite, matrices[i] * figureMatrix, style);
                else
                    painter.Draw(sprite, matrices[i] * figureMatrix, style with { OutlineWidth = 0 });
            }
        }
    }

    private static float SizeOf(PuppetView puppet, Figure figure) => puppet.Size * puppet.Object.Scale.X / figure.Scale;

    /// <summary>A hit fighter is pressed flat and thrown back for a moment.</summary>
    private static Matrix3x2 Flinch(PuppetView puppet, Figure figure)
    {
        var remaining = Math.Clamp(1 - puppet.TimeSinceHit / FlinchTime, 0, 1);
        return new Matrix3x2(1 + 0.14f * remaining, 0, 0, 1 - 0.14f * remaining, 8 * remaining * figure.Scale, 0);
    }

    private static DrawStyle StyleOf(PuppetView puppet, Motion motion, float elapsed)
    {
        var opacity = puppet.Opacity;
        if (motion == Motion.Death)
            opacity *= Math.Clamp((Motions.Length(motion) - elapsed) / FadeTime, 0, 1);
        var flash = puppet.TimeSinceHit < FlashTime ? SKColors.White.WithAlpha(178) : puppet.Flash;
        return new DrawStyle(puppet.Tint, opacity, flash, puppet.Outline, puppet.OutlineWidth);
    }
}
