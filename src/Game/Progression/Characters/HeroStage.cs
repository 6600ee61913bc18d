using SkiaSharp;

namespace Quorvane.Progression;

/// <summary>The hall in which the hero stands on his pedestal.</summary>
public sealed class HeroStage : Node
{
    private const float Middle = 540;
    private const float Floor = 636;

    public HeroStage(CharacterManager heroes, EquipmentManager equipment)
    {
        this.Filling().With(
            new Box(new SKColor(0xFF16304A)) { FadesTo = new SKColor(0xFF2C6078) }.At(0, 0, Camera.Canvas.X, 1000).Solid(),
            new Drawing(DrawHall).Filling(),
            Hero(heroes, equipment).At(Middle - 200, 264, 400, 400));
    }

    /// <summary>The player's hero with his weapon.</summary>
    public static FigureImage Hero(CharacterManager heroes, EquipmentManager equipment) => new FigureImage()
        .Bound(() => heroes.GetCurrentSelectedCharacter()?.Key, static (figure, hero) => figure.Character = hero?.ToString() ?? "")
        .Bound(() => equipment.GetSlotEquipment(EquipmentSlotType.Weapon)?.EquipmentKey, static (figure, weapon) => figure.Hold(weapon));

    private static void DrawHall(Painter painter, Vector2 size)
    {
        var canvas = painter.CanvasFor(SKRect.Create(size.X, size.Y), 0);
        var lozenge = painter.Paint(new SKColor(0x0CFFFFFF));
        using (var outline = new SKPathBuilder())
        {
            for (var row = 0; row < 8; row++)
            {
                for (var column = -1; column < 8; column++)
                    AddLozenge(outline, new SKPoint(column * 160 + row % 2 * 80, row * 120));
            }
            using var pattern = outline.Detach();
            canvas.DrawPath(pattern, lozenge);
        }
        using var halo = SKShader.CreateRadialGradient(new SKPoint(Middle, 450), 370, [new SKColor(0xB0FFE9A8), new SKColor(0x00FFE9A8)], SKShaderTileMode.Clamp);
        using var light = new SKPaint { Shader = halo };
        canvas.DrawRect(0, 0, size.X, 900, light);
        DrawDisc(canvas, painter, Floor + 20, 193, 55, new SKColor(0xFF3A6484));
        DrawDisc(canvas, painter, Floor, 193, 55, new SKColor(0xFF5C93B0));
        canvas.DrawOval(Middle, Floor, 150, 41, painter.Paint(Palette.Progress));
    }

    private static void AddLozenge(SKPathBuilder outline, SKPoint middle)
    {
        outline.MoveTo(middle.X, middle.Y - 112);
        outline.LineTo(middle.X + 74, middle.Y);
        outline.LineTo(middle.X, middle.Y + 112);
        outline.LineTo(middle.X - 74, middle.Y);
        outline.Close();
    }

    private static void DrawDisc(SKCanvas canvas, Painter painter, float y, float width, float height, SKColor colour)
    {
        canvas.DrawOval(Middle, y, width + 6, height + 6, painter.Paint(Palette.Ink));
        canvas.DrawOval(Middle, y, width, height, painter.Paint(colour));
    }
}
