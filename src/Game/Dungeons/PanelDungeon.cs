namespace Quorvane.Dungeons;

/// <summary>All dungeons, with their rewards and prices.</summary>
public sealed class PanelDungeon(
    StageManager stages, ItemManager items, IContentLockManager locks, MineManager mine,
    PvpManager arena, PvpShop shop, RuneDungeonManager runes, RuneDungeonShop runeShop) : Panel
{
    private const float TabsHeight = 112;
    private const float CardHeight = 324;
    private const float BannerWidth = 292;
    private const int LevelWithAllRewards = 100;

    /// <summary>The tabs; the rune dungeon opens from the list.</summary>
    private static readonly ViewLocale[] TabLocales = [ViewLocale.Dungeon, ViewLocale.DungeonMine, ViewLocale.DungeonPVP];

    private readonly TabButtonGroup _tabs = new();
    private ViewLocale _locale = ViewLocale.Dungeon;
    private Scroll? _list;

    public override IReadOnlyList<CurrencyType> Currencies => _locale switch
    {
        ViewLocale.DungeonMine => [CurrencyType.UpgradeStone, CurrencyType.StatueStone, CurrencyType.Gem],
        ViewLocale.DungeonPVP => [CurrencyType.PvpTicket, CurrencyType.PvpCoin, CurrencyType.Gem],
        ViewLocale.DungeonRune => [CurrencyType.RuneDungeonTicket, CurrencyType.RuneShopCoin, CurrencyType.Gem],
        _ => base.Currencies,
    };

    public override ViewLocale Locale => _locale;

    /// <summary>Opens a dungeon or one of the panel's own screens; any other locale shows the list.</summary>
    public override void GoTo(ViewLocale locale)
    {
        // Before the first win, the mine starts with a battle.
        var hasScreen = locale is ViewLocale.DungeonPVP or ViewLocale.DungeonRune || locale is ViewLocale.DungeonMine && mine.GetMineLevel() > 0;
        Show(hasScreen ? locale : ViewLocale.Dungeon);
        if (hasScreen || Dungeon.All.FirstOrDefault(dungeon => dungeon.Locale == locale) is not { } dungeon)
            return;
        if (dungeon.NeedsTicket)
            UIManager.Instance.Pop<PopupDungeonInfo>(popup => popup.SetUI(dungeon.Contents));
        else
            UIManager.Instance.Pop<PopupClearDungeonInfo>(popup => popup.SetUI(dungeon.Contents));
    }

    protected override Node Build()
    {
        _tabs.Tab("tabDungeon", static () => Lang.K.main_dungeon, () => stages.HasDungeonBadge || HasRuneBadge())
            .Tab("tabMine", static () => Lang.K.main_mine, () => mine.OnIsBadge.CurrentValue, locks.GetLockContainer(ViewLocale.DungeonMine))
            .Tab("tabPvp", static () => ViewLocale.DungeonPVP.GetName(), HasArenaBadge, locks.GetLockContainer(ViewLocale.DungeonPVP));
        _tabs.Pressed += tab => Show(TabLocales[tab]);
        var cells = Column([.. Dungeon.All.Where(static dungeon => !dungeon.IsContest).Select(DungeonCell), ArenaCell(), RuneCell()]);
        _list = new Scroll(cells.Spaced(20).Padded(24, 24).Across(Align.Stretch)) { KeepsOffset = true }.Named("dungeons");
        return Group(
            new Box(Palette.Panel).Filling().BlockingTouch(),
            _tabs.At(24, TopBarHeight, Camera.Canvas.X - 48, TabsHeight),
            Screen(ViewLocale.Dungeon, _list),
            Screen(ViewLocale.DungeonMine, new MineBoard(mine, stages, items, Get<TimerManager>(), Get<PassManager>(), ShowList)),
            Screen(ViewLocale.DungeonPVP, new PanelPvp(arena, shop, items, ShowList)),
            Screen(ViewLocale.DungeonRune, new PanelRuneDungeon(runes, runeShop, stages, items, ShowList))).Filling();
    }

    protected override void OnOpening() => ShowList();

    protected internal override void OnArrived() => _list!.Progress = 0;

    private Node Screen(ViewLocale locale, Node screen) => screen.Filling(0, TopBarHeight + TabsHeight, 0, BottomBarHeight).ShownWhile(() => _locale == locale);

    private void ShowList() => Show(ViewLocale.Dungeon);

    private void Show(ViewLocale locale)
    {
        _locale = locale;
        _tabs.Select(Math.Max(0, Array.IndexOf(TabLocales, locale)));
    }

    private bool HasArenaBadge() => arena.OnIsBadge.CurrentValue || shop.OnIsBadge.CurrentValue;

    private bool HasRuneBadge() => runes.OnIsBadge.CurrentValue || runeShop.OnIsBadge.CurrentValue;

    private UIButton DungeonCell(Dungeon dungeon)
    {
        var entry = new DungeonEntry(dungeon.Contents, stages, items);
        return Card(dungeon.Locale, dungeon.Contents, dungeon.MainMonster.ToString(),
            Label("txtDungeonLevel", () => entry.ShownLevel, level => level > 0 ? entry.NameOf(level) : ""),
            Rewards(entry.PreviewRewards(LevelWithAllRewards),
                entry.NeedsTicket ? DungeonWidgets.Tickets(() => entry) : Stock(CurrencyType.MinePickaxe, mine.GetMaxPickaxeAmount)),
            () => stages.GetDungeonBadge(dungeon.Contents) || dungeon.Contents is BattleContents.Mine && mine.OnIsBadge.CurrentValue);
    }

    private UIButton ArenaCell() => Card(ViewLocale.DungeonPVP, BattleContents.PVP, "Monster_HeavyKnight",
        Label("txtRating", () => arena.Record.MyRating, static rating => $"{rating}"),
        Rewards([new RewardData(CurrencyType.Gem, 1), new RewardData(CurrencyType.PvpCoin, 1)],
            Stock(CurrencyType.PvpTicket, static () => PvpManager.DailyTicket)),
        HasArenaBadge);

    private UIButton RuneCell()
    {
        var entry = new DungeonEntry(BattleContents.Rune, stages, items);
        return Card(ViewLocale.DungeonRune, BattleContents.Rune, nameof(MonsterKey.Monster_RuneDungeonBoss_0),
            Label("txtStage", () => runes.Record.BestStage, static stage => stage > 0 ? Lang.K.main_battlecontent_stage_score(stage) : ""),
            Rewards(RuneDungeonQuestTable.GetRunRewards(0, RuneDungeonQuestTable.TimerRewards.Count).DistinctBy(static reward => reward.SubType),
                DungeonWidgets.Tickets(() => entry)),
            HasRuneBadge);
    }

    /// <summary>A place with its banner and description, and its rewards or why it is locked.</summary>
    private UIButton Card(ViewLocale locale, BattleContents contents, string monster, Label scoreLabel, Flow rewards, Func<bool> badge)
    {
        var lockContainer = locks.GetLockContainer(locale);
        return Touchable("btn" + locale, () => GoTo(locale),
            FrameArt("card").Ordered(-2),
            Row(
                DungeonWidgets.Banner(() => contents, () => monster, BannerWidth, CardHeight - 32)
                    .Bound(lockContainer.IsLocked, static (banner, isLocked) => banner.Opacity = isLocked ? 0.45f : 1),
                Column(
                    Row(Label("txtDungeonName", () => contents.GetBattleContentsName()).Styled(TextStyles.Name).Left().Sharing(),
                        scoreLabel.Styled(TextStyles.Button).Colored(Palette.Value).ShownWhile(() => !lockContainer.IsLocked())).Spaced(12),
                    Paragraph("txtDungeonDesc", () => contents.GetBattleContentsDescription()).Sized(28).Colored(Palette.Muted).Sharing(),
                    rewards.ShownWhile(() => !lockContainer.IsLocked()),
                    Label("txtLockCondition", lockContainer.GetLockDescription).Colored(Palette.Heading).Left().High(72).ShownWhile(lockContainer.IsLocked))
                    .Spaced(8).Across(Align.Stretch).Sharing())
                .Spaced(24).Padded(16, 16, 28, 16).Across(Align.Stretch).Filling())
            // Locales are numbered in the order in which they are listed.
            .High(CardHeight).Ordered((int)locale).LockedBy(lockContainer).Badged(() => badge() && !lockContainer.IsLocked());
    }

    private Flow Stock(CurrencyType currency, Func<int> max) => Row(
        Icon(currency.GetImage()?.Name, 50),
        StockLabel("txtDungeonTicket", () => items.Get(currency), max).Styled(TextStyles.Button)).Spaced(6);

    /// <summary>The rewards, and the player's tickets for them.</summary>
    private Flow Rewards(IEnumerable<RewardData> rewards, Flow tickets) => Row(
        Row([.. rewards.Select(reward => Icon(items.ConvertToDisplayItem(reward)?.GetImage()?.Name, 60))]).Spaced(6).Along(Align.Start).Sharing(),
        tickets.Padded(18, 4).OnPill()).High(72);
}
