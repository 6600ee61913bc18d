using System.Numerics;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>A picture that stands upright in the world, always turned to the camera.</summary>
public sealed class SpriteView : View
{
    /// <summary>The name of the sprite; none is shown while it is empty.</summary>
    public string Sprite { get; set; } = "";

    /// <summary>At 1, a hundred canvas units of the drawing are one world unit.</summary>
    public float Size { get; set; } = 1;

    /// <summary>Factors for width and height, to squash and stretch.</summary>
    public Vector2 Stretch { get; set; } = Vector2.One;

    /// <summary>Degrees, clockwise.</summary>
    public float Rotation { get; set; }

    /// <summary>Drawings face left; a mirrored one faces right.</summary>
    public bool IsMirrored { get; set; }

    /// <summary>Lies on the ground: turns with its object, and the camera foreshortens it.</summary>
    public bool IsFlat { get; set; }

    /// <summary>Laid over the picture; its alpha says how strongly.</summary>
    public SKColor Flash { get; set; }

    public SKColor Outline { get; set; } = SKColors.White;

    /// <summary>In canvas units of the drawing; 0 draws none.</summary>
    public float OutlineWidth { get; set; }

    private SpriteSlot _sprite;

    internal override string SpriteName => Sprite;

    internal override bool LiesOnGround => IsFlat;

    internal override void Draw(ScenePainter painter)
    {
        if (_sprite.Get(painter.Sprites, Sprite) is not { } sprite)
            return;
        var size = Size * Object.Scale.X;
        var matrix = IsFlat ? painter.GroundMatrixAt(WorldPosition, size, Object.Yaw + Rotation) : painter.UprightMatrixAt(WorldPosition, size, IsMirrored);
        if (Rotation != 0 && !IsFlat)
            matrix = Matrix3x2.CreateRotation(Rotation * (MathF.PI / 180)) * matrix;
        if (Stretch != Vector2.One)
            matrix = Matrix3x2.CreateScale(Stretch) * matrix;
        painter.Draw(sprite, matrix, new DrawStyle(Tint, Opacity, Flash, Outline, OutlineWidth));
    }
}
