namespace Quorvane.Progression;

/// <summary>Nine covered cells, and beside them the results of the opened ones.</summary>
public sealed partial class RuneExcavationBoard : Node
{
    private const float CellSide = 176;
    private const int PipCount = 4;

    /// <summary>The first level with automatic digging.</summary>
    private const int AutoLevel = 5;

    private const float AutoOpenInterval = 0.15f;
    private const float FinishDelay = 0.4f;

    private static readonly string[] TileIcons = ["atlas_main_icon_equipgoldenkey", "chest_gold", "atlas_main_icon_upgrade"];

    private readonly RuneExcavationManager _excavation;
    private readonly List<ItemBase> _pendingRewards = [];
    private readonly Node _chest = Icon("chest_gold", 124);

    /// <summary>The open tiles, still shown for a moment after the run ends.</summary>
    private readonly RuneExcavationTileType?[] _tiles = new RuneExcavationTileType?[RuneExcavationBalance.BoardSize];
    private readonly UIButton[] _cells;
    private readonly UIButton _startOneButton;
    private readonly UIButton _startFiveButton;
    private readonly ItemManager _items;
    private readonly ShopManager _shops;

    private ItemBase? _nextReward;
    private Engine.Scene.Routine? _autoRoutine;
    private bool _isAuto;
    private bool _isFinishing;
    private int _multiply = 1;

    public RuneExcavationBoard(RuneExcavationManager excavation, ItemManager items, ShopManager shops)
    {
        (_excavation, _items, _shops) = (excavation, items, shops);
        _cells = [.. Enumerable.Range(0, _tiles.Length).Select(Cell)];
        _startOneButton = StartButton("btnOne", 1, static () => Lang.K.main_rune_excavate_one);
        _startFiveButton = StartButton("btnFive", RuneExcavationBalance.MaxMultiply, static () => Lang.K.main_rune_excavate_five)
            .PrimaryWhile(static () => new Purse(CurrencyType.RunePickaxe).CanPay(RuneExcavationBalance.MaxMultiply), ButtonKind.NotYet);
        this.With(
            Tiles(3).Spaced(10, 10).With(_cells).At(0, 6, CellSide * 3 + 20, CellSide * 3 + 20),
            Column(LevelBar(), Group(StartView().Filling().ShownWhile(() => !IsRunning), RunView().Filling().ShownWhile(() => IsRunning)).Sharing())
                .Spaced(12).Across(Align.Stretch).At(572, 6, 436, CellSide * 3 + 20));
    }

    private bool IsRunning => _excavation.HasActiveBoard || _isFinishing;

    /// <summary>No tile is open yet, and the player may need a hint to choose one.</summary>
    private bool IsUntouched => !_isAuto && Array.TrueForAll(_tiles, static tile => tile is null);

    protected override void OnShown() => ShowBoard();

    /// <summary>Shows rewards that are still pending.</summary>
    protected override void OnHidden()
    {
        _isAuto = _isFinishing = false;
        // It may have been shaking.
        (_chest.Shift, _chest.Scale) = (Vector2.Zero, Vector2.One);
        ShowRewards();
    }

    private void ShowBoard()
    {
        if (_excavation.HasActiveBoard)
            _multiply = _excavation.Multiply;
        Array.Clear(_tiles);
        foreach (var (cell, tile) in _excavation.OpenedTiles)
            _tiles[cell] = tile;
    }

    private int Count(RuneExcavationTileType type) => _tiles.Count(tile => tile == type);

    private UIButton Cell(int index)
    {
        var face = Group(
            Icon(() => _tiles[index] is { } tile ? TileIcons[(int)tile] : "rune_cover", 0).Filling(16)
                .Bound(() => _tiles[index] is null, static (icon, isCovered) => icon.Filling(isCovered ? 0 : 30)));
        return Touchable("cell" + index, () => Dig(index), FrameArt("well").Ordered(-1), face.Filling())
            .Sized(CellSide, CellSide)
            .Bound(() => _tiles[index] is not null, (_, isOpen) => face.Animate(isOpen ? 0.26f : 0, Easing.Pop, progress => face.Scale = new Vector2(progress)));
    }

    private Flow LevelBar() => Row(
        Column(
            Label("txtLevel", () => _excavation.LevelIndex, static level => Lang.K.main_rune_excavate_level(level + 1)).Left(),
            Gauge("txtCurrentExp", () => _excavation.ExcavationCount - LevelStart(_excavation.LevelIndex),
                () => LevelStart(_excavation.LevelIndex + 1) - LevelStart(_excavation.LevelIndex), Palette.ProgressCool)
                .High(38).ShownWhile(() => !IsHighestLevel),
            Paragraph("txtHighest", static () => Lang.K.main_rune_excavate_level_max)
                .Styled(TextStyles.Small).Colored(Palette.Muted).ShownWhile(() => IsHighestLevel))
            .Spaced(8).Across(Align.Stretch).Sharing(),
        ItemCell(() => _nextReward, 92, _ => ClaimReward()).Named("btnGetReward")
            .Bound(() => _excavation.NextRewardLevel, (_, level) => _nextReward = RewardOf(level))
            .Badged(() => _excavation.HasClaimableReward).ShownWhile(() => _excavation.NextRewardLevel > 0)).Spaced(16).Padded(18, 12).OnCard();

    private bool IsHighestLevel => _excavation.LevelIndex + 1 == RuneExcavationBalance.MaxLevel;

    private static int LevelStart(int level) => RuneExcavationBalance.LevelExpTable[Math.Min(level, RuneExcavationBalance.MaxLevel - 1)];

    private ItemBase? RewardOf(int level) => RuneExcavationBalance.LevelRewards.TryGetValue(level, out var reward)
        ? _items.ConvertToDisplayItem(reward)
        : null;

    private Flow StartView() => Column(
        Group(_chest.Centered(),
            Button("btnRuneShop",
                static () => UIManager.Instance.Pop<Popup>(PopupType.Popup_Content_Shop, static popup => popup.GoTo(ViewLocale.DungeonRune)),
                Icon("atlas_main_icon_runeshopcoin", 60))
                .Neutral().Badged(() => _shops.HasBadge(ShopType.RuneDungeon)).Sized(104, 96).Pinned(1, 0.5f)).Sharing(),
        _startOneButton, _startFiveButton,
        Row(
            AutoToggle().Sharing(),
            Button("btnInfo", static () => UIManager.Instance.Pop(PopupType.Popup_RuneChanceInfo), Icon("ui_info", 44)).Neutral().Sized(84, 76)).Spaced(12))
        .Spaced(10).Across(Align.Stretch);

    private UIButton StartButton(string name, int multiply, Func<string> text) => Button(name, () => Start(multiply),
        Label(text).Styled(TextStyles.Button).Sharing(),
        Price("txtPrice", static () => CurrencyType.RunePickaxe, () => multiply))
        .Padded(30, 0).Guarded().High(96);

    private Flow RunView() => Column(
        Row(
            Label("txtMultiply", () => _multiply, static multiply => $"x{multiply}").Styled(TextStyles.Title),
            Column(Paragraph("txtChoose", static () => Lang.K.main_rune_excavate_choose).Mid().Styled(TextStyles.Small).Colored(Palette.Value)
                .ShownWhile(() => IsUntouched)).Across(Align.Stretch).Sharing(),
            KeyMark(0), KeyMark(1)).Spaced(12).Padded(18, 8).OnCard(),
        TileGauge("doubles", RuneExcavationTileType.AmountX2, static () => Lang.K.main_rune_excavate_chest,
            static count => count < 2 ? "" : $" x{RuneExcavationBalance.GetDoubleMultiplier(count)}"),
        TileGauge("tierUps", RuneExcavationTileType.TierUp, static () => Lang.K.main_rune_excavate_tierup,
            static count => count < 2 ? "" : " " + new string('+', count / 2)),
        AutoToggle().ShownWhile(() => !_isAuto),
        Button("btnStopAuto", StopAuto, static () => Lang.K.main_rune_excavate_stopauto).Neutral().ShownWhile(() => _isAuto)).Spaced(12).Across(Align.Stretch);

    private Toggle AutoToggle() => Toggle("toggleAuto", () => _isAuto, ToggleAuto, static () => Lang.K.main_rune_excavate_auto);

    private Node KeyMark(int index) => Icon(TileIcons[0], 84)
        .Bound(() => Count(RuneExcavationTileType.Key) > index, static (key, isFound) =>
        {
            // Leaving the tab may have stopped the last key while it was still large.
            (key.Opacity, key.Scale) = (isFound ? 1 : 0.25f, Vector2.One);
            if (isFound)
                key.Animate(0.3f, Easing.BackOut, progress => key.Scale = new Vector2(float.Lerp(3, 1, progress)));
        });

    private Flow TileGauge(string name, RuneExcavationTileType type, Func<string> title, Func<int, string> effect)
    {
        var pips = Row().Spaced(8);
        for (var i = 0; i < PipCount; i++)
        {
            var index = i;
            pips.Add(Icon(TileIcons[(int)type], 62).Bound(() => Count(type) > index, static (pip, isFound) => pip.Opacity = isFound ? 1 : 0.2f));
        }
        return Column(Label(name, () => Count(type), count => title() + effect(count)).Sized(28).Left(), pips)
            .Spaced(6).Across(Align.Start).Padded(18, 10).OnCard();
    }
}
