using System.Numerics;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>Draws fighters: one quad each in the crowd, part by part where details show.</summary>
internal static class FigurePainter
{
    private const float FlinchTime = 0.16f;
    private const float FlashTime = 0.06f;
    private const float FadeTime = 0.15f;
    private const float CrowdDeathTime = 0.12f;

    public static void Draw(ScenePainter painter, FigureView view)
    {
        if (view.CachedFigure.Get(painter.Sprites, view.FigureName) is not { } figure)
            return;
        var (motion, elapsed) = (view.Motion, view.Elapsed);
        var size = SizeOf(view, figure);
        if (motion == Motion.Death)
        {
            if (elapsed >= (painter.IsCrowded ? CrowdDeathTime : Motions.Length(motion)))
                return;
            if (painter.IsCrowded)
                (motion, size, elapsed) = (Motion.Idle, size * (1 - elapsed / CrowdDeathTime), 0);
        }
        if (motion == Motion.Strike && figure.Attack != Motion.Strike)
            (motion, elapsed) = (figure.Attack, elapsed * Motions.Length(figure.Attack) / Motions.Length(Motion.Strike));
        var matrix = Flinch(view, figure) * painter.UprightMatrixAt(view.WorldPosition, size, view.IsMirrored);
        var style = StyleOf(view, motion, elapsed);
        if (!view.IsDetailed && view.HiddenParts == 0 && figure.Baked.TryGetValue(motion, out var poses))
            painter.Draw(poses[Math.Min((int)(elapsed / Motions.Length(motion) * poses.Length), poses.Length - 1)], matrix, style);
        else
            DrawParts(painter, view, figure, motion, elapsed, matrix, style);
    }

    public static void DrawShadow(ScenePainter painter, FigureView view)
    {
        if (view.Motion == Motion.Death || view.CachedFigure.Get(painter.Sprites, view.FigureName) is not { Shadow: { } shadow } figure)
            return;
        var matrix = Matrix3x2.CreateTranslation(-figure.Feet)
            * painter.UprightMatrixAt(Flat.OnGround(view.WorldPosition), SizeOf(view, figure), view.IsMirrored);
        painter.Add(shadow, matrix, ScenePainter.Fade(SKColors.White, view.Opacity));
    }

    private static void DrawParts(ScenePainter painter, FigureView view, Figure figure, Motion motion, float elapsed, in Matrix3x2 matrix, in DrawStyle style)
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
                if (part.Kind == PartKind.Shadow || (part.Kind & view.HiddenParts) != 0)
                    continue;
                if (pass == 1 && part.Kind == PartKind.Gaze)
                    matrices[i] = Matrix3x2.CreateTranslation(view.IsMirrored ? view.Gaze with { X = -view.Gaze.X } : view.Gaze) * matrices[i];
                var sprite = view.HasRedEyes && part.RedEyed is { } redEyed ? redEyed : part.Sprite;
                if (pass == 0)
                    painter.DrawOutline(sprite, matrices[i] * figureMatrix, style);
                else
                    painter.Draw(sprite, matrices[i] * figureMatrix, style with { OutlineWidth = 0 });
            }
        }
    }

    private static float SizeOf(FigureView view, Figure figure) => view.Size * view.Object.Scale.X / figure.Scale;

    /// <summary>A hit fighter is pressed flat and thrown back for a moment.</summary>
    private static Matrix3x2 Flinch(FigureView view, Figure figure)
    {
        var remaining = Math.Clamp(1 - view.TimeSinceHit / FlinchTime, 0, 1);
        return new Matrix3x2(1 + 0.14f * remaining, 0, 0, 1 - 0.14f * remaining, 8 * remaining * figure.Scale, 0);
    }

    private static DrawStyle StyleOf(FigureView view, Motion motion, float elapsed)
    {
        var opacity = view.Opacity;
        if (motion == Motion.Death)
            opacity *= Math.Clamp((Motions.Length(motion) - elapsed) / FadeTime, 0, 1);
        var flash = view.TimeSinceHit < FlashTime ? SKColors.White.WithAlpha(178) : view.Flash;
        return new DrawStyle(view.Tint, opacity, flash, view.Outline, view.OutlineWidth);
    }
}
