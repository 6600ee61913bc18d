using System.Numerics;
using Engine.Graphics;
using SkiaSharp;

namespace Engine.Interface;

/// <summary>A fighter moving on a screen, as large as fits, with its feet near the lower edge. It moves in real time.</summary>
public class FigureImage(string character = "") : Node
{
    private const int MostParts = 24;

    private string _character = character;
    private Figure? _figure;
    private Motion _motion;
    private float _elapsed;

    /// <summary>The name of the drawing; empty for none.</summary>
    public string Character
    {
        get => _character;
        set
        {
            if (_character != value)
                (_character, _figure) = (value, null);
        }
    }

    /// <summary>Drawings face left; a mirrored one faces right.</summary>
    public bool IsMirrored { get; set; }

    public SKColor Tint { get; set; } = SKColors.White;

    /// <summary>Plays a motion; after one that doesn't repeat, the fighter rests again.</summary>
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
        if (_character.Length == 0)
            return;
        var figure = _figure ??= painter.Sprites.FindFigure(_character);
        Span<Matrix3x2> places = stackalloc Matrix3x2[MostParts];
        figure.Pose(_motion, _elapsed, places);
        var scale = Math.Min(Width / figure.Canvas.X, Height / figure.Canvas.Y);
        var fit = Matrix3x2.CreateTranslation(-figure.Canvas.X / 2, -figure.Canvas.Y)
            * Matrix3x2.CreateScale(IsMirrored ? -scale : scale, scale) * Matrix3x2.CreateTranslation(Width / 2, Height);
        for (var i = 0; i < figure.Parts.Count; i++)
        {
            var sprite = figure.Parts[i].Sprite;
            painter.Enter(places[i] * fit, 1);
            painter.Draw(sprite, SKRect.Create(-sprite.Pivot.X, -sprite.Pivot.Y, sprite.Size.X, sprite.Size.Y), Tint);
            painter.Leave();
        }
    }
}
