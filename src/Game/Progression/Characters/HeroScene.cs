using SkiaSharp;

namespace Quorvane.Progression;

/// <summary>The hall in which the hero stands on his pedestal.</summary>
public sealed class HeroScene : Node
{
    private const float MiddleX = 540;
    private const float FloorY = 636;

    public HeroScene(CharacterManager heroes, EquipmentManager equipment)
    {
        this.Filling().With(
            new CachedDrawing(DrawHall).At(0, 0, Camera.Canvas.X, 1000).BlockingTouch(),
            Hero(heroes, equipment).At(MiddleX - 200, 264, 400, 400));
    }

    /// <summary>The player's hero with his weapon.</summary>
    public static FigureImage Hero(CharacterManager heroes, EquipmentManager equipment) => new FigureImage()
        .Bound(() => heroes.GetCurrentSelectedCharacter()?.Key, static (figure, hero) => figure.FigureName = hero?.ToString() ?? "")
        .Bound(() => equipment.GetSlotEquipment(EquipmentSlotType.Weapon)?.EquipmentKey, static (figure, weapon) => figure.Hold(weapon));

    private static void DrawHall(SKCanvas canvas, Vector2 size)
    {
        using var wall = SKShader.CreateLinearGradient(
            default, new SKPoint(0, size.Y), [new SKColor(0xFF16304A), new SKColor(0xFF2C6078)], SKShaderTileMode.Clamp);
        using var halo = SKShader.CreateRadialGradient(
            new SKPoint(MiddleX, 450), 370, [new SKColor(0xB0FFE9A8), new SKColor(0x00FFE9A8)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = wall };
        canvas.DrawRect(0, 0, size.X, size.Y, paint);
        paint.Shader = null;
        paint.Color = new SKColor(0x0CFFFFFF);
        using (var outline = new SKPathBuilder())
        {
            for (var row = 0; row < 8; row++)
            {
                for (var column = -1; column < 8; column++)
                    AddLozenge(outline, new SKPoint(column * 160 + row % 2 * 80, row * 120));
            }
            using var pattern = outline.Detach();
            canvas.DrawPath(pattern, paint);
        }
        (paint.Color, paint.Shader) = (SKColors.Black, halo);
        canvas.DrawRect(0, 0, size.X, 900, paint);
        paint.Shader = null;
        DrawDisc(FloorY + 20, 199, 61, Palette.Ink);
        DrawDisc(FloorY + 20, 193, 55, new SKColor(0xFF3A6484));
        DrawDisc(FloorY, 199, 61, Palette.Ink);
        DrawDisc(FloorY, 193, 55, new SKColor(0xFF5C93B0));
        DrawDisc(FloorY, 150, 41, Palette.Progress);

        void DrawDisc(float y, float radiusX, float radiusY, SKColor color)
        {
            paint.Color = color;
            canvas.DrawOval(MiddleX, y, radiusX, radiusY, paint);
        }
    }

    private static void AddLozenge(SKPathBuilder outline, SKPoint middle)
    {
        outline.MoveTo(middle.X, middle.Y - 112);
        outline.LineTo(middle.X + 74, middle.Y);
        outline.LineTo(middle.X, middle.Y + 112);
        outline.LineTo(middle.X - 74, middle.Y);
        outline.Close();
    }
}
