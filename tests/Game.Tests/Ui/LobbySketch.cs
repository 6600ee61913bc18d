using SkiaSharp;

namespace Quorvane.Tests.Ui;

/// <summary>The lobby's look built from the toolkit alone, with made-up values.</summary>
public sealed class LobbySketch : IExhibit
{
    private const string Icons = "atlas_main_icon_";

    public Node Build() => Group(Scene(), TopBar(), ChapterPlate(), SideMenus(), NextContent(), Actions(), BottomBar()).Filling();

    private static Node Scene()
    {
        var scene = Group().Filling().Clipped();
        for (var tile = 0; tile < 15; tile++)
            scene.Add(new Image("ground_meadow") { IsStretched = true }.At(tile % 3 * 512 - 40, tile / 3 * 512 - 120, 513, 513));
        scene.Add(Icon("decal_clearing", 860).Around(540, 1010), new Drawing(DrawLight).Filling());
        foreach (var (x, y, size) in new[] { (176, 620, 250), (900, 600, 270), (40, 900, 260), (1050, 880, 250), (150, 1420, 230), (960, 1400, 240) })
            scene.Add(Standing("prop_tree", x, y, size));
        scene.Add(Icon("rays", 230).Around(560, 600).Faded(0.8f), Icon(Icons + "mainpopupchapterreward", 104).Around(560, 606));
        foreach (var (name, x, y, isLeft) in new[] { ("Skeleton", 306, 800, false), ("Footman", 776, 800, true), ("Archer", 876, 960, true), ("Footman", 204, 966, false) })
            scene.Add(Standing("Monster_" + name, x, y, 168, !isLeft));
        scene.Add(Icon("Shield", 150).Around(306, 872).Turned(-20), Standing("Tuskel", 540, 1080, 330), Icon("Sword", 150).Around(760, 1000).Turned(30),
            Standing("Monster_Spector", 846, 1190, 168), Standing("Monster_Skeleton", 262, 1200, 168, true));
        scene.Add(Label(() => "48.2K").Sized(34).Outlined().Around(316, 636), Label(() => "61.7K").Sized(34).Outlined().Around(790, 636));
        return scene;
    }

    private static Image Standing(string sprite, float x, float y, float size, bool isMirrored = false)
    {
        var image = Icon(sprite, size).At(x - size / 2, y - size * 0.92f);
        image.IsMirrored = isMirrored;
        return image;
    }

    private static void DrawLight(Painter painter, Vector2 size)
    {
        using var light = SKShader.CreateRadialGradient(new SKPoint(540, 960), 430, [new SKColor(0x59FFE9A8), new SKColor(0x00FFE9A8)], SKShaderTileMode.Clamp);
        using var dusk = SKShader.CreateRadialGradient(new SKPoint(540, 960), 1150, [new SKColor(0x000E1F33), new SKColor(0x800E1F33)], [0.42f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = light };
        painter.Canvas.DrawRect(0, 0, size.X, size.Y, paint);
        paint.Shader = dusk;
        painter.Canvas.DrawRect(0, 0, size.X, size.Y, paint);
    }

    private static Node TopBar() => Group(
        new Box(new SKColor(0xE60E1F33)) { FadesTo = new SKColor(0x000E1F33) }.Sized(1080, 210),
        Group(FrameArt("card"),
            Group(new Box(Palette.ProgressCool).Filling(), Icon("Tuskel", 190).Around(60, 82)).Filling(6).Clipped()).At(24, 24, 120, 120),
        Label("txtName", () => "Bramblefoot").Outlined().At(160, 32),
        Row(Icon("Icon_Attack", 44), Label("txtPower", () => "184.6M").Sized(34).Coloured(Palette.Value).Outlined()).Spaced(6).At(158, 84),
        Row(CurrencyPill("energy", Icons + "energy", () => "38/60", Ignore),
            CurrencyPill("gold", Icons + "gold", () => "12.4M", Ignore),
            CurrencyPill("gem", Icons + "gem", () => "3,260", Ignore)).Spaced(22).Pinned(1, 0, 24, 32),
        Label("txtNextEnergy", () => "04:12").Styled(TextStyles.Small.Outlined()).Coloured(Palette.Muted).Around(536, 110)).Filling();

    private static Node ChapterPlate() => Group(
        Label("txtChapter", () => "CHAPTER 18").Sized(34).Coloured(Palette.Heading).Pinned(0.5f, 0, 0, 25),
        Label("txtArea", () => "Willow Glade").Styled(TextStyles.Title).Pinned(0.5f, 0, 0, 69),
        Button("btnInfo", Ignore, Icon("ui_info", 44)).Neutral().Sized(84, 84).Pinned(1, 0, 24, 24),
        Bar(() => 0.7f, Palette.Progress).With(Label(() => "Best wave 14 / 20").Sized(28).Outlined().Filling()).At(44, 162, 544, 48),
        Icon(Icons + "mainpopupchapterreward", 104).Around(608, 180).Badged(() => true),
        Row(Label(() => "Top damage <color=#FFDA50>48.2B</color>").Sized(25).Coloured(Palette.Muted),
            Label(() => "Penetration <color=#7CF08A>1.28M</color>").Sized(25).Coloured(Palette.Muted))
            .Along(Side.Stretch).Padded(22, 0).OnWell().At(36, 234, 624, 54)).OnPanel().At(192, 190, 696, 316);

    private static Node SideMenus() => Group(
        Menu(("mainpopuppass", "Pass", true), ("mainpopupsubscribe", "Monthly", false), ("mainranking", "Ranking", false),
            ("friend", "Friends", true), ("mainshopfirstpurchase", "Starter", false), ("mainpopuptimelimitedpackage", "01:48:20", false)).At(22, 196),
        Menu(("mainpopupinventory", "Bag", false), ("mainpopupquest", "Quests", true), ("maincodex", "Codex", false),
            ("mainpopupmail", "Mail", true), ("maineventcheckin7day", "7 Days", true), ("maineventrush", "Rush", false)).At(946, 196)).Filling();

    private static Flow Menu(params (string Icon, string Text, bool HasBadge)[] rows)
    {
        var menu = Column().Spaced(30);
        foreach (var (icon, text, hasBadge) in rows)
            menu.Add(MenuCard("btn" + text, Ignore, Icons + icon, () => text).Badged(() => hasBadge));
        return menu;
    }

    private static Node NextContent() => Group(
        Icon(Icons + "dungeonrune", 84).Around(66, 56),
        Label(() => "Next: Rune Dungeon").Sized(32).At(130, 14),
        Label(() => "Clear Chapter 20").Sized(26).Coloured(Palette.Muted).At(130, 61),
        Bar(() => 0.9f, Palette.ProgressCool).With(Label(() => "18 / 20").Styled(TextStyles.Small.Outlined()).Filling()).At(400, 60, 260, 38)).OnCard().At(196, 1262, 688, 112);

    private static Node Actions() => Group(
        Button("btnIdle", Ignore, Column(Icon(Icons + "mainpopupfastclear", 96), Label(() => "Idle loot").Outlined()).Spaced(0)).Badged(() => true).Padded(6, 6, 6, 16).At(40, 1442, 200, 176),
        Button("btnStart", Ignore, Column(Label(() => "START").Styled(TextStyles.Call).High(100),
            Row(Icon(Icons + "energy", 56), Label(() => "5").Sized(42).Outlined()).Spaced(8)).Spaced(0)).Primary().At(264, 1418, 552, 212),
        Button("btnChallenge", Ignore, Column(Icon("Icon_challenge_star", 96), Label(() => "Challenge").Outlined()).Spaced(0)).Padded(6, 6, 6, 16).At(840, 1442, 200, 176)).Filling();

    private static Node BottomBar()
    {
        var bar = Group().Pinned(0, 1).Sized(1080, 220);
        var x = 0;
        foreach (var (text, icon, isChosen) in new[] { ("Shop", "shop", false), ("Hero", "character", false), ("Battle", "main", true), ("Growth", "upgrade", false), ("Dungeon", "dungeon", false) })
        {
            var width = isChosen ? 344 : 184;
            bar.Add(isChosen
                ? Touchable("btn" + text, Ignore, FrameArt("nav_on").Ordered(-2), Icon(Icons + icon, 136).Pinned(0.5f, 0, 0, 22), Label(() => text).Sized(38).Outlined().Pinned(0.5f, 1, 0, 10))
                    .At(x - 4, 0, width + 8, 220).Ordered(1)
                : Touchable("btn" + text, Ignore, FrameArt("nav_off").Ordered(-2), Icon(Icons + icon, 88).Pinned(0.5f, 0, 0, 16), Label(() => text).Sized(26).Coloured(Palette.Muted).Pinned(0.5f, 1, 0, 12))
                    .At(x, 66, width, 154));
            x += width;
        }
        return bar;
    }

    private static void Ignore() { }
}
