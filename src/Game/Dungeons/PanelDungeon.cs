namespace Quorvane.Dungeons;

/// <summary>The dungeons of the game, each with what it brings and what it takes.</summary>
public sealed class PanelDungeon(
    StageManager stages, ItemManager items, IContentLockManager locks, MineManager mine, PvpManager arena, PvpShop shop, RuneDungeonManager runes, RuneDungeonShop runeShop) : Panel
{
    private const float TopBar = 168;
    private const float BottomBar = 220;
    private const float CardHeight = 324;
    private const float DoorWidth = 292;
    private const int LevelWithAllRewards = 100;

    private ViewLocale _place = ViewLocale.Dungeon;

    public override IReadOnlyList<CurrencyType> Currencies => _place switch
    {
        ViewLocale.DungeonMine => [CurrencyType.UpgradeStone, CurrencyType.StatueStone, CurrencyType.Gem],
        ViewLocale.DungeonPVP => [CurrencyType.PvpTicket, CurrencyType.PvpCoin, CurrencyType.Gem],
        ViewLocale.DungeonRune => [CurrencyType.RuneDungeonTicket, CurrencyType.RuneShopCoin, CurrencyType.Gem],
        _ => base.Currencies,
    };

    public override ViewLocale Place => _place;

    /// <summary>Opens a dungeon, or the screen of a place that has its own; any other place of this panel is the list.</summary>
    public override void GoTo(ViewLocale place)
    {
        _place = place is ViewLocale.DungeonPVP or ViewLocale.DungeonMine or ViewLocale.DungeonRune ? place : ViewLocale.Dungeon;
        if (_place == ViewLocale.Dungeon && Dungeon.All.FirstOrDefault(dungeon => dungeon.Place == place && !dungeon.IsContest) is { } found)
            Select(found);
    }

    protected override Node Build() => Group(
        new Box(Palette.Panel).Filling().Solid(),
        Scroll("dungeons", Column([.. Dungeon.All.Where(static dungeon => !dungeon.IsContest).Select(Cell), ArenaCell(), RuneCell()])
            .Spaced(20).Padded(24, 24).Across(Side.Stretch)).Filling(0, TopBar, 0, BottomBar)
            .ShownWhile(() => _place == ViewLocale.Dungeon),
        new MineBoard(mine, stages, items, Get<TimerManager>(), Get<ShopManager>(), () => GoTo(ViewLocale.Dungeon)).Filling(0, TopBar, 0, BottomBar)
            .ShownWhile(() => _place == ViewLocale.DungeonMine),
        new PanelPvp(arena, shop, items, () => GoTo(ViewLocale.Dungeon)).Filling(0, TopBar, 0, BottomBar).ShownWhile(() => _place == ViewLocale.DungeonPVP),
        new PanelRuneDungeon(runes, runeShop, stages, items, () => GoTo(ViewLocale.Dungeon)).Filling(0, TopBar, 0, BottomBar).ShownWhile(() => _place == ViewLocale.DungeonRune)).Filling();

    protected override void Opening() => _place = ViewLocale.Dungeon;

    private void Select(Dungeon dungeon)
    {
        if (dungeon.Contents is BattleContents.Mine)
            GoTo(dungeon.Place);
        else
            UIManager.Instance.Pop<PopupDungeonInfo>(popup => popup.SetUI(dungeon.Contents));
    }

    private UIButton Cell(Dungeon dungeon)
    {
        var entry = new DungeonEntry(dungeon.Contents, stages, items);
        return Card(dungeon.Place, dungeon.Contents, dungeon.Dweller.ToString(), () => Select(dungeon),
            Label("txtDungeonLevel", () => entry.ShownLevel, level => level > 0 ? entry.NameOf(level) : ""),
            Rewards(entry.Preview(LevelWithAllRewards), entry.NeedsTicket ? DungeonWidgets.Tickets(() => entry) : Stock(CurrencyType.MinePickaxe, mine.GetMaxPickaxeAmount)),
            () => stages.GetDungeonBadge(dungeon.Contents) || dungeon.Contents is BattleContents.Mine && mine.OnIsBadge.CurrentValue);
    }

    private UIButton ArenaCell() => Card(ViewLocale.DungeonPVP, BattleContents.PVP, "Monster_HeavyKnight", () => GoTo(ViewLocale.DungeonPVP),
        Label("txtRating", () => arena.Record.MyRating, static rating => $"{rating}"),
        Rewards([new RewardData(CurrencyType.Gem, 1), new RewardData(CurrencyType.PvpCoin, 1)],
            Stock(CurrencyType.PvpTicket, static () => PvpManager.DailyTicket)),
        () => arena.OnIsBadge.CurrentValue || shop.OnIsBadge.CurrentValue);

    private UIButton RuneCell()
    {
        var entry = new DungeonEntry(BattleContents.Rune, stages, items);
        return Card(ViewLocale.DungeonRune, BattleContents.Rune, nameof(MonsterKey.Monster_RuneDungeonBoss_0), () => GoTo(ViewLocale.DungeonRune),
            Label("txtStage", () => runes.Record.BestStage, static stage => stage > 0 ? Lang.K.main_battlecontent_stage_score(stage) : ""),
            Rewards(RuneDungeonQuestTable.GetRunRewards(0, RuneDungeonQuestTable.TimerRewards.Count).DistinctBy(static reward => reward.SubType), DungeonWidgets.Tickets(() => entry)),
            () => runes.OnIsBadge.CurrentValue || runeShop.OnIsBadge.CurrentValue);
    }

    /// <summary>A place with its door, and below its description what it brings or why it is shut.</summary>
    private UIButton Card(ViewLocale place, BattleContents contents, string dweller, Action open, Label standing, Flow rewards, Func<bool> badge)
    {
        var locked = locks.GetLockContainer(place);
        return Touchable("btn" + place, open,
            FrameArt("card").Ordered(-2),
            Row(DungeonWidgets.Door(() => contents, () => dweller, DoorWidth, CardHeight - 32),
                Column(
                    Row(Label("txtDungeonName", () => contents.GetBattleContentsName()).Styled(TextStyles.Name).Left().Sharing(),
                        standing.Styled(TextStyles.Button).Coloured(Palette.Value).ShownWhile(() => !locked.IsLocked())).Spaced(12),
                    Paragraph("txtDungeonDesc", () => contents.GetBattleContentsDescription()).Sized(28).Coloured(Palette.Muted).Sharing(),
                    rewards.ShownWhile(() => !locked.IsLocked()),
                    Row(Icon("ui_lock", 44), Label("txtLockCondition", locked.GetLockDescription).Left().Sharing()).Spaced(12).High(72).ShownWhile(locked.IsLocked))
                    .Spaced(8).Across(Side.Stretch).Sharing())
                .Spaced(24).Padded(16, 16, 28, 16).Across(Side.Stretch).Filling())
            // Places are numbered in the order in which they are listed.
            .High(CardHeight).Ordered((int)place).LockedBy(locked).Badged(badge);
    }

    private Flow Stock(CurrencyType currency, Func<int> most) => Row(
        Icon(currency.GetImage()?.Name, 50),
        Label("txtDungeonTicket", () => (items.Get(currency), most()), static now => StockText(now.Item1, now.Item2)).Styled(TextStyles.Button)).Spaced(6);

    /// <summary>Which rewards there are, and what the player has to get them with.</summary>
    private Flow Rewards(IEnumerable<RewardData> rewards, Flow tickets) => Row(
        Row([.. rewards.Select(reward => Icon(items.ConvertToDisplayItem(reward)?.GetImage()?.Name, 60))]).Spaced(6).Along(Side.Start).Sharing(),
        tickets.Padded(18, 4).OnPill()).High(72);
}
