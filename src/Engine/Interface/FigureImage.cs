using System.Numerics;
using Engine.Graphics;
using SkiaSharp;

namespace Engine.Interface;

/// <summary>A fighter moving on a screen, as large as fits, with its feet near the lower edge. It moves in real time.</summary>
public class FigureImage(string figureName = "") : Node
{
    /// <summary>From shoulder to hand, in units of the common canvas.</summary>
    private static readonly Vector2 HandOffset = new(8, 32);

    private string _figureName = figureName;
    private Figure? _figure;
    private Motion _motion;
    private float _elapsed;

    /// <summary>The name of the drawing; empty for none.</summary>
    public string FigureName
    {
        get => _figureName;
        set
        {
            if (_figureName != value)
                (_figureName, _figure) = (value, null);
        }
    }

    /// <summary>Drawings face left; a mirrored one faces right.</summary>
    public bool IsMirrored { get; set; }

    public HeldItem? Held { get; set; }

    /// <summary>Plays a motion; after one that doesn't loop, the fighter idles again.</summary>
    public void Play(Motion motion) => (_motion, _elapsed) = (motion, 0);

    protected override void OnStep(float seconds)
    {
        _elapsed += seconds;
        if (_elapsed < Motions.Length(_motion))
            return;
        if (Motions.IsLooping(_motion))
            _elapsed %= Motions.Length(_motion);
        else
            Play(Motion.Idle);
    }

    protected override void Draw(Painter painter)
    {
        if (_figureName.Length == 0)
            return;
        var figure = _figure ??= painter.Sprites.FindFigure(_figureName);
        Span<Matrix3x2> matrices = stackalloc Matrix3x2[Figure.MaxParts];
        figure.Pose(_motion, _elapsed, matrices);
        var scale = Math.Min(Width / figure.Canvas.X, Height / figure.Canvas.Y);
        var fitMatrix = Matrix3x2.CreateTranslation(-figure.Canvas.X / 2, -figure.Canvas.Y)
            * Matrix3x2.CreateScale(IsMirrored ? -scale : scale, scale) * Matrix3x2.CreateTranslation(Width / 2, Height);
        for (var i = 0; i < figure.Parts.Count; i++)
        {
            var (sprite, kind) = (figure.Parts[i].Sprite, figure.Parts[i].Kind);
            if (Held is { } held && (kind is PartKind.ArmBack || held.IsInBothHands && kind is PartKind.ArmFront))
                DrawHeld(painter, held, figure, figure.Parts[i], matrices[i] * fitMatrix);
            painter.Enter(matrices[i] * fitMatrix, 1);
            painter.Draw(sprite, SKRect.Create(-sprite.Pivot.X, -sprite.Pivot.Y, sprite.Size.X, sprite.Size.Y), SKColors.White);
            painter.Leave();
        }
    }

    private void DrawHeld(Painter painter, HeldItem held, Figure figure, FigurePart arm, Matrix3x2 matrix)
    {
        var sprite = painter.Sprites.Find(held.Sprite);
        var side = arm.Kind is PartKind.ArmFront ? 1 : -1;
        var size = sprite.Size * (held.Size * figure.Canvas.Y / sprite.Size.Y);
        painter.Enter(Matrix3x2.CreateRotation(side * held.Rotation * MathF.PI / 180)
            * Matrix3x2.CreateTranslation(arm.Pivot + HandOffset * new Vector2(side, 1) * figure.Scale) * matrix, 1);
        painter.Draw(sprite, SKRect.Create(-size.X * held.Grip.X, -size.Y * held.Grip.Y, size.X, size.Y), SKColors.White);
        painter.Leave();
    }
}

/// <summary>Something in a fighter's hand.</summary>
/// <param name="Size">Its height relative to the fighter's canvas.</param>
/// <param name="Grip">Where it is held, as fractions of its size.</param>
/// <param name="Rotation">Degrees by which it leans outwards, so that the head doesn't hide it.</param>
public sealed record HeldItem(string Sprite, float Size, Vector2 Grip, float Rotation, bool IsInBothHands = false);
