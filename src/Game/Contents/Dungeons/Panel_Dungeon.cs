/*
 * Shows a scrolling list with one card for each entry of DungeonPlace.All. A touch on a card and a
 * GoTo with a dungeon's place both end in Select, which opens the popup that suits the dungeon's
 * ticket. Cards read names, levels and locks through functions, so these follow the game while the
 * panel stands.
 */
namespace Quorvane.Contents;

/// <summary>The dungeons of the game, each with what it brings and what it takes.</summary>
public sealed class Panel_Dungeon(StageManager stages, ItemManager items, IContentLockManager locks) : Panel
{
    private const float TopBar = 168;
    private const float BottomBar = 220;
    private const float CardHeight = 324;
    private const float DoorWidth = 292;
    /// <summary>
    /// The reward preview is taken at this level, not the player's own, so that the icons don't
    /// depend on progress.
    /// </summary>
    private const int LevelWithAllRewards = 100;

    public override IReadOnlyList<CurrencyType> Currencies => [CurrencyType.Energy, CurrencyType.Gold, CurrencyType.Gem];

    /// <summary>Opens a dungeon; any other place of this panel is the list.</summary>
    public override void GoTo(ViewLocale place)
    {
        // A place that isn't in the list finds nothing and leaves the panel as it is.
        if (DungeonPlace.All.FirstOrDefault(dungeon => dungeon.Place == place) is { } found)
            Select(found);
    }

    protected override Node Build() => Group(
        new Box(Palette.Panel).Filling().Solid(),
        Scroll("dungeons", Column([.. DungeonPlace.All.Select(Cell)]).Spaced(20).Padded(24, 24).Across(Side.Stretch)).Filling(0, TopBar, 0, BottomBar)).Filling();

    private static void Select(DungeonPlace dungeon)
    {
        // Dungeons without a ticket, such as the mine, go to the clear popup; the others go to the
        // entry popup.
        if (dungeon.Ticket == CurrencyType.None)
            UIManager.Instance.Pop<Popup_ClearDungeonInfo>(popup => popup.SetUI(dungeon.Contents, dungeon.Ticket));
        else
            UIManager.Instance.Pop<Popup_DungeonInfo>(popup => popup.SetUI(dungeon.Contents, dungeon.Ticket));
    }

    private UIButton Cell(DungeonPlace dungeon)
    {
        // Shared by the level label and the rewards of this card.
        var entry = new DungeonEntry(dungeon.Contents, dungeon.Ticket, stages, items);
        var locked = locks.GetLockContainer(dungeon.Place);
        return Touchable("btn" + dungeon.Place, () => Select(dungeon),
            FrameArt("card").Ordered(-2),
            Row(DungeonWidgets.Door(() => dungeon.Contents, DoorWidth, CardHeight - 32),
                Column(
                    Row(Label("txtDungeonName", () => dungeon.Contents.GetBattleContentsName()).Styled(TextStyles.Name).Left().Sharing(),
                        Label("txtDungeonLevel", () => entry.Level + 1, static level => Lang.K.main_level(level)).Styled(TextStyles.Button).Coloured(Palette.Value)
                            .ShownWhile(() => !locked.IsLocked())).Spaced(12),
                    Paragraph("txtDungeonDesc", () => dungeon.Contents.GetBattleContentsDescription()).Sized(28).Coloured(Palette.Muted).Sharing(),
                    Rewards(entry).ShownWhile(() => !locked.IsLocked()),
                    Row(Icon("ui_lock", 44), Label("txtLockCondition", locked.GetLockDescription).Left().Sharing()).Spaced(12).High(72).ShownWhile(locked.IsLocked))
                    .Spaced(8).Across(Side.Stretch).Sharing())
                .Spaced(24).Padded(16, 16, 28, 16).Across(Side.Stretch).Filling())
            .High(CardHeight).LockedBy(locked).Badged(() => stages.GetDungeonBadge(dungeon.Contents));
    }

    /// <summary>Which rewards there are, and the tickets to get them with.</summary>
    private Flow Rewards(DungeonEntry entry) => Row(
        Row([.. entry.Preview(LevelWithAllRewards).Select(reward => Icon(items.ConvertToDisplayItem(reward)?.GetImage()?.Name ?? "", 60))]).Spaced(6).Along(Side.Start).Sharing(),
        entry.NeedsTicket ? DungeonWidgets.Tickets(() => entry).Padded(18, 4).OnPill() : null).High(72);
}
