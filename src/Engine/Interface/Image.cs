using System.Numerics;
using Engine.Graphics;
using SkiaSharp;

namespace Engine.Interface;

/// <summary>A sprite by name. Frames are stretched to the node's size, others are as large as fits.</summary>
public class Image(string sprite = "") : Node
{
    private string _sprite = sprite;
    private Sprite? _resolvedSprite;

    /// <summary>The sprite's name; empty for none.</summary>
    public string Sprite
    {
        get => _sprite;
        set
        {
            if (_sprite == value)
                return;
            _sprite = value ?? "";
            _resolvedSprite = null;
            if (float.IsNaN(Size.X) || float.IsNaN(Size.Y))
                Invalidate();
        }
    }

    /// <summary>Whether it only frames others and has no picture of its own.</summary>
    public bool IsFrame => ResolvedSprite is not { IsFrame: false };

    /// <summary>Multiplied with the sprite.</summary>
    public SKColor Tint { get; set; } = SKColors.White;

    public bool IsMirrored { get; set; }

    /// <summary>Fills the whole node even where that changes the sprite's shape.</summary>
    public bool IsStretched { get; set; }

    /// <summary>The part shown, 0 to 1, from the top.</summary>
    public float Fill { get; set; } = 1;

    /// <summary>Whether the frame is opaque between its edges.</summary>
    public bool HasOpaqueCenter { get; init; }

    /// <summary>Shown so large that it uses the high-resolution copy, if there is one.</summary>
    public bool IsLarge { get; init; }

    private protected Sprite? ResolvedSprite => _sprite.Length == 0 ? null : _resolvedSprite ??= Tree is { Sprites: var sprites }
        ? sprites.Find(IsLarge && sprites.Contains(_sprite + AtlasIndex.LargeSuffix) ? _sprite + AtlasIndex.LargeSuffix : _sprite)
        : null;

    protected override Vector2 MeasureContent(float maxWidth) => ResolvedSprite?.Size ?? Vector2.Zero;

    protected override void Draw(Painter painter)
    {
        if (ResolvedSprite is not { } sprite || Fill <= 0)
            return;
        if (HasOpaqueCenter)
            painter.Occlude(new SKRect(sprite.Slice.Left, sprite.Slice.Top, Width - sprite.Slice.Right, Height - sprite.Slice.Bottom));
        if (sprite.IsFrame)
            painter.Draw(sprite, new SKRect(0, 0, Width, Height), Tint);
        else if (Fill >= 1)
            painter.Draw(sprite, Mirrored(BoundsOf(sprite)), Tint);
        else
            DrawPart(painter, sprite);
    }

    private SKRect BoundsOf(Sprite sprite)
    {
        if (IsStretched)
            return new SKRect(0, 0, Width, Height);
        var size = sprite.Size * Math.Min(Width / sprite.Size.X, Height / sprite.Size.Y);
        return SKRect.Create((Width - size.X) / 2, (Height - size.Y) / 2, size.X, size.Y);
    }

    private SKRect Mirrored(SKRect bounds) => IsMirrored ? new SKRect(bounds.Right, bounds.Top, bounds.Left, bounds.Bottom) : bounds;

    private void DrawPart(Painter painter, Sprite sprite)
    {
        var bounds = BoundsOf(sprite);
        painter.DrawPart(sprite, SKRect.Create(sprite.Size.X, Fill * sprite.Size.Y),
            SKRect.Create(bounds.Left, bounds.Top, bounds.Width, Fill * bounds.Height), Tint);
    }
}
