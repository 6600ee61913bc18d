using System.Numerics;
using Engine.Graphics;
using SkiaSharp;

namespace Engine.Interface;

/// <summary>From where a partly shown image fills up.</summary>
public enum FillFrom { Left, Right, Top, Bottom, Clock }

/// <summary>A sprite by name, as a frame stretched to the node's size, else as large as fits into it.</summary>
public class Image : Node
{
    private string _sprite = "";
    private Sprite? _found;

    public Image(string sprite = "") => _sprite = sprite;

    /// <summary>The sprite's name; empty for none.</summary>
    public string Sprite
    {
        get => _sprite;
        set
        {
            if (_sprite == value)
                return;
            _sprite = value ?? "";
            _found = null;
            if (float.IsNaN(Size.X) || float.IsNaN(Size.Y))
                Invalidate();
        }
    }

    /// <summary>Whether it shows a frame for others and no picture of its own.</summary>
    public bool IsFrame => Found is not { IsFrame: false };

    /// <summary>Multiplied with the sprite.</summary>
    public SKColor Tint { get; set; } = SKColors.White;

    public bool IsMirrored { get; set; }

    /// <summary>Fills the whole node even where that changes the sprite's shape.</summary>
    public bool IsStretched { get; set; }

    /// <summary>The part shown, 0 to 1.</summary>
    public float Fill { get; set; } = 1;

    public FillFrom FillFrom { get; set; }

    /// <summary>It is shown so large that the sprite's fine copy serves, if there is one.</summary>
    public bool IsLarge { get; init; }

    private protected Sprite? Found => _sprite.Length == 0 ? null : _found ??= Tree is { Sprites: var sprites }
        ? sprites.Find(IsLarge && sprites.Knows(_sprite + AtlasIndex.Large) ? _sprite + AtlasIndex.Large : _sprite)
        : null;

    protected override Vector2 MeasureContent(float widest) => Found?.Size ?? Vector2.Zero;

    protected override void Draw(Painter painter)
    {
        if (Found is not { } sprite || Fill <= 0)
            return;
        if (sprite.IsFrame)
            painter.Draw(sprite, new SKRect(0, 0, Width, Height), Tint);
        else if (Fill >= 1)
            painter.Draw(sprite, Mirrored(PlaceOf(sprite)), Tint);
        else if (FillFrom == FillFrom.Clock)
            DrawClock(painter, sprite);
        else
            DrawPart(painter, sprite);
    }

    private SKRect PlaceOf(Sprite sprite)
    {
        if (IsStretched)
            return new SKRect(0, 0, Width, Height);
        var size = sprite.Size * Math.Min(Width / sprite.Size.X, Height / sprite.Size.Y);
        return SKRect.Create((Width - size.X) / 2, (Height - size.Y) / 2, size.X, size.Y);
    }

    private SKRect Mirrored(SKRect place) => IsMirrored ? new SKRect(place.Right, place.Top, place.Left, place.Bottom) : place;

    private void DrawPart(Painter painter, Sprite sprite)
    {
        var place = PlaceOf(sprite);
        var (left, top, right, bottom) = FillFrom switch
        {
            FillFrom.Left => (0f, 0f, Fill, 1f),
            FillFrom.Right => (1 - Fill, 0, 1, 1),
            FillFrom.Top => (0, 0, 1, Fill),
            _ => (0, 1 - Fill, 1, 1),
        };
        var piece = new SKRect(left * sprite.Size.X, top * sprite.Size.Y, right * sprite.Size.X, bottom * sprite.Size.Y);
        painter.DrawPiece(sprite, piece, new SKRect(place.Left + left * place.Width, place.Top + top * place.Height,
            place.Left + right * place.Width, place.Top + bottom * place.Height), Tint);
    }

    private void DrawClock(Painter painter, Sprite sprite)
    {
        using var outline = new SKPathBuilder();
        var reach = Width + Height;
        outline.MoveTo(Width / 2, Height / 2);
        outline.ArcTo(new SKRect(Width / 2 - reach, Height / 2 - reach, Width / 2 + reach, Height / 2 + reach), -90, Fill * 360, false);
        outline.Close();
        using var wedge = outline.Detach();
        painter.Enter(Matrix3x2.Identity, 1);
        painter.Clip(wedge);
        painter.Draw(sprite, Mirrored(PlaceOf(sprite)), Tint);
        painter.Leave();
    }
}
