using SkiaSharp;

namespace Quorvane.Tests.Ui;

/// <summary>The equipment screen's look built from the toolkit alone: slots, figures, tabs and a bag that scrolls.</summary>
public sealed class EquipmentSketch : IExhibit
{
    private const string Icons = "atlas_main_icon_";

    private static readonly string[] ItemSprites = ["Bow", "Armor", "Dagger", "Helmet", "Shield", "Ring", "Gloves", "Amulet", "Sword"];
    private static readonly Tier[] Tiers =
        [Tier.SS, Tier.S, Tier.S, Tier.S, Tier.A, Tier.A, Tier.A, Tier.A, Tier.B, Tier.B, Tier.B, Tier.B, Tier.C, Tier.C, Tier.C, Tier.D];

    private readonly List<(string Sprite, Tier Tier, int Amount)> _bag =
        [.. Enumerable.Range(0, 120).Select(i => (ItemSprites[i % ItemSprites.Length], Tiers[Math.Min(i, Tiers.Length - 1)], 1 + i * 7 % 43))];

    public Node Build() => Group(Hall(), Hero(), Slots(), Figures(), Tabs(), Bag()).Filling();

    private static Node Hall() => Group(
        new Box(new SKColor(0xFF16304A)) { FadesTo = new SKColor(0xFF2C6078) }.Sized(1080, 960),
        new Box(new SKColor(0xFF2C6078)) { FadesTo = new SKColor(0xFF16304A) }.At(0, 960, 1080, 960),
        new Drawing(DrawPattern).Filling()).Filling();

    private static void DrawPattern(Painter painter, Vector2 size)
    {
        using var halo = SKShader.CreateRadialGradient(new SKPoint(540, 450), 370, [new SKColor(0xB0FFE9A8), new SKColor(0x00FFE9A8)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = halo };
        painter.Canvas.DrawRect(0, 0, size.X, 900, paint);
        painter.Canvas.DrawOval(540, 656, 199, 61, painter.PaintFor(Palette.Ink));
        painter.Canvas.DrawOval(540, 656, 193, 55, painter.PaintFor(new SKColor(0xFF3A6484)));
        painter.Canvas.DrawOval(540, 636, 199, 61, painter.PaintFor(Palette.Ink));
        painter.Canvas.DrawOval(540, 636, 193, 55, painter.PaintFor(new SKColor(0xFF5C93B0)));
        painter.Canvas.DrawOval(540, 636, 150, 41, painter.PaintFor(Palette.Progress));
    }

    private static Node Hero() => Group(
        Icon("Tuskel", 420).CenterAt(534, 470),
        Icon("Shield", 140).CenterAt(340, 396), Icon("Bow", 150).CenterAt(380, 580), Icon("Sword", 150).CenterAt(706, 560).Rotated(20),
        Row(Icon(Icons + "equipstone", 42), Label(() => "Resonance 12").Sized(27)).Along(Align.Middle).OnPill().At(390, 168, 300, 60),
        Button("btnInfo", Ignore, Icon("ui_info", 48)).Neutral().At(238, 584, 92, 92),
        Button("btnRune", Ignore, Icon(Icons + "dungeonrune", 60)).Neutral().At(750, 584, 92, 92)).Filling();

    private static Node Slots()
    {
        var slots = Group().Filling();
        foreach (var (sprite, tier, level, x, y) in new[] { ("Sword", Tier.SS, 60, 64, 172), ("Armor", Tier.S, 58, 64, 352), ("Helmet", Tier.S, 58, 64, 532),
            ("Gloves", Tier.A, 52, 876, 172), ("Ring", Tier.SSS, 60, 876, 352), ("Amulet", Tier.A, 49, 876, 532) })
        {
            slots.Add(TierCell(140, () => tier, () => sprite, 0.68f).At(x, y)
                .With(Label("txtLevel", () => $"Lv {level}").Sized(27).Outlined().Pinned(0.5f, 1, 0, -20)).Badged(() => sprite == "Sword"));
        }
        return slots;
    }

    private static Node Figures() => Group(
        Row(Icon("Icon_Power", 56), Label("txtPower", () => "184.6M").Sized(50).Colored(Palette.Value).Outlined()).Spaced(8).Pinned(0.5f, 0, 0, 12),
        Row(Figure("txtAttack", "Icon_Attack", () => "48.2M").Sharing(), Figure("txtHp", "Icon_Hp", () => "312M").Sharing(),
            Figure("txtDefence", "Icon_Defence", () => "61.5%").Sharing(), Figure("txtPenetration", "Icon_Penetration", () => "1.28M").Sharing())
            .Filling(36, 86, 36, 22)).OnPanel().At(24, 714, 1032, 168);

    private static Node Tabs() => Row(
        Tab("tabEquipment", Ignore, () => "Equipment", () => true).Sharing(),
        Tab("tabRunes", Ignore, () => "Runes", () => false).Sharing().Badged(() => true),
        Tab("tabPets", Ignore, () => "Pets", () => false).Sharing().With(Icon("ui_lock", 40))).At(36, 898, 1008, 92);

    private Node Bag() => Group(
        new Box(Palette.Panel) { Border = 6, BorderColor = Palette.Ink }.Filling(-6, 0, -6, -6),
        new Box(Palette.Progress).At(0, 3, 1080, 7),
        Label("txtBag", () => _bag.Count, count => $"Bag <color=#FFDA50>{count}</color> / 120").Colored(Palette.Muted).At(64, 44),
        Button("btnSort", Ignore, Label(() => "Sort: Tier").Sized(29).Outlined()).Neutral().Pinned(1, 0, 64, 22).Sized(240, 84),
        BagGrid().At(44, 104, 992, 480),
        Row(Button("btnMerge", Ignore, () => "Merge").WithIcon(Icons + "upgrade").Sharing(),
            Button("btnSummon", Ignore, () => "Summon").WithIcon(Icons + "equipgoldenkey", 60).EnabledWhile(() => false).Sharing(),
            Button("btnEquip", Ignore, () => "Equip best").Primary().Sharing()).Spaced(20).At(40, 600, 1000, 108)).At(0, 986, 1080, 940);

    private Scroll BagGrid()
    {
        var cells = Cells(() => _bag, 140, 140, item => TierCell(140, () => item().Tier, () => item().Sprite)
            .With(CellAmount("txtAmount", () => $"x{item().Amount}"))).Named("cells");
        cells.Gap = new Vector2(20, 15);
        cells.Columns = 6;
        return Scroll("bag", Column(cells.Wide(952)).Padded(20, 16));
    }

    private static void Ignore() { }
}
