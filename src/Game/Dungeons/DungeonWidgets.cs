using SkiaSharp;

namespace Quorvane.Dungeons;

/// <summary>Shared by the dungeons' screens.</summary>
internal static class DungeonWidgets
{
    private const float GroundTileSize = 340;

    /// <summary>A dungeon's ground and the monster that lives there.</summary>
    public static Node Banner(Func<BattleContents> dungeon, float height) =>
        Banner(dungeon, () => Dungeon.Find(dungeon())!.MainMonster.ToString(), InnerWidth, height);

    public static Node Banner(Func<BattleContents> dungeon, Func<string> monster, float width, float height)
    {
        var ground = Group().Filling();
        for (var x = 0f; x < width; x += GroundTileSize)
            ground.Add(new Image { IsStretched = true }.At(x, (height - GroundTileSize) / 2, GroundTileSize + 1, GroundTileSize + 1)
                .Bound(dungeon, static (tile, contents) => tile.Sprite = Land.Of(contents, 0).Ground));
        ground.IsClipped = true;
        return Group(ground.Filling(6),
            Icon(monster, height * 0.86f).Centered(),
            new Box(default, 22) { Border = 6, BorderColor = Palette.Ink }.Filling()).Sized(width, height);
    }

    /// <summary>Rewards with their amounts, and the chance of those that aren't certain.</summary>
    public static Node Rewards(Func<IReadOnlyList<RewardData>> rewards, Func<string> title) => Column(
        Label(title).Colored(Palette.Muted),
        Row().Spaced(18).Along(Align.Middle).Across(Align.Start).Each(rewards, static reward => Column(
            RewardCell(reward),
            Label("txtChance", () => reward().DropChance, PopupGetChanceInfo.ChanceText).Sized(26).Colored(Palette.Value)
                .ShownWhile(() => reward().DropChance < 1)).Spaced(6)))
        .Spaced(16).Padded(24, 20).OnWell().Wide(InnerWidth);

    public static Flow Level(Func<DungeonEntry> entry, Func<int> level) => Row(
        Label("txtScoreTitle", () => entry().IsScored ? Lang.K.main_high_score : Lang.K.main_difficult).Colored(Palette.Muted),
        Label("txtDungeonLevel", level, level => level > 0 ? entry().NameOf(level) : Lang.K.main_none_record)
            .Styled(TextStyles.Name).Colored(Palette.Value)).Spaced(14);

    /// <summary>How hard the next level is for this player.</summary>
    public static Label Difficulty(Func<DungeonEntry> entry) =>
        Label("txtDifficulty", () => entry().Odds, static odds => Lang.K.main_popup_dungeoninfo_showdifficult(odds switch
        {
            DungeonOdds.Easy => Lang.K.main_easy.Colored(new SKColor(0xFF4CD630)),
            DungeonOdds.Fair => Lang.K.main_medium.Colored(SKColors.White),
            DungeonOdds.Hard => Lang.K.main_hard.Colored(Palette.Progress),
            _ => Lang.K.main_hopeless.Colored(Palette.Bad),
        })).Sized(34);

    /// <summary>The price of that many battles in tickets; of one by default.</summary>
    public static Flow TicketPrice(Func<DungeonEntry> entry, Func<BigInteger>? battles = null) =>
        Price("txtPrice", () => entry().Ticket, battles ?? (static () => 1)).ShownWhile(() => entry().NeedsTicket);

    /// <summary>Takes the place of the buttons that cost a ticket, while an ad can replace the missing one.</summary>
    public static UIButton AdTicketButton(string name, Func<DungeonEntry> entry, Action? take = null) =>
        Button(name, take ?? (() => entry().WatchAd()), static () => Lang.K.main_popup_dungeon_info_txt_ad_ticket)
            .WithIcon("ui_gift").Primary().Guarded().ShownWhile(() => entry().OffersAd);

    /// <summary>The player's tickets, in a corner of the banner.</summary>
    public static Flow TicketsOnBanner(Func<DungeonEntry> entry) =>
        Tickets(entry).Padded(20, 6).OnPill().Pinned(0, 0, 20, 20).ShownWhile(() => entry().NeedsTicket);

    /// <summary>The player's tickets, and the number that each day refills them to.</summary>
    public static Flow Tickets(Func<DungeonEntry> entry) => Row(
        Icon(() => entry().NeedsTicket ? entry().Ticket.GetImage()?.Name : "", 50),
        StockLabel("txtDungeonTicket", () => entry().TicketsLeft, static () => StageManager.DefaultDailyDungeonTicket).Styled(TextStyles.Button)).Spaced(6);
}
