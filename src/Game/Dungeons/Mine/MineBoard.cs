namespace Quorvane.Dungeons;

/// <summary>The mine: its board, the pickaxes, and buttons for auto mining, battles and information.</summary>
public sealed class MineBoard : Node
{
    private const float CellSide = 162;
    private const float Gap = 6;
    private const float BoardSide = MineManager.MapColumn * (CellSide + Gap) - Gap;
    private const float AutoMineInterval = 0.12f;

    private readonly MineManager _mine;
    private readonly ItemManager _items;
    private readonly DungeonEntry _battleEntry;
    private readonly MineCell[] _cells;
    private readonly List<ItemBase> _autoRewards = [];
    private readonly TimerManager _timers;
    private readonly PassModel _pass;
    private Engine.Scene.Routine? _autoMineRoutine;
    private bool _isAuto;

    public MineBoard(MineManager mine, StageManager stages, ItemManager items, TimerManager timers, PassManager passes, Action leave)
    {
        (_mine, _items, _timers) = (mine, items, timers);
        _pass = passes.Passes.First(static pass => pass.Content is ViewLocale.DungeonMine);
        _battleEntry = new DungeonEntry(BattleContents.Mine, stages, items);
        _cells = [.. Enumerable.Range(0, MineManager.MapSize).Select(index => new MineCell(index, cell => !_isAuto && !cell.IsMoving, cell => Strike(cell)))];
        this.With(Column(
            Header(leave),
            Tiles(MineManager.MapColumn).Spaced(Gap, Gap).With([.. _cells.Select(static cell => cell.Sized(CellSide, CellSide))]).Sized(BoardSide, BoardSide),
            Pickaxes().Sharing(),
            Actions())
            .Spaced(20).Padded(34, 14).Across(Align.Stretch).Filling());
    }

    private Flow Header(Action leave) => Row(
        Button("btnBack", leave, Icon("ui_arrow", 44).Mirrored()).Neutral().As(KeyRole.Back).Sized(96, 84),
        Column(
            Label("txtTitle", _mine.GetMineLevel, MineManager.NameOf).Styled(TextStyles.Name),
            Row(
                Label("txtNextLevel", () => _battleEntry.Level + 1, _battleEntry.NameOf).Sized(34).Colored(Palette.Value),
                DungeonWidgets.Difficulty(() => _battleEntry)).Spaced(16).ShownWhile(() => _battleEntry.OffersBattle))
            .Spaced(0).Sharing(),
        Button("btnMineInfo", static () => UIManager.Instance.Pop(PopupType.Popup_MineInfo), Icon("ui_info", 44)).Neutral().Sized(96, 84))
        .Spaced(16);

    private Flow Pickaxes() => Row(
        Icon("atlas_main_icon_minepickaxe", 96),
        StockLabel("txtPickaxe", () => _items.Get(CurrencyType.MinePickaxe), _mine.GetMaxPickaxeAmount).Styled(TextStyles.Name),
        Label("txtPickaxeTimer", SecondsToNext, static seconds => seconds > 0 ? TimeUtils.ConvertTimeString(seconds: seconds) : "").Colored(Palette.Muted))
        .Spaced(14).Along(Align.Middle);

    private Flow Actions() => Row(
        Button("btnMinePass", OpenPass, Icon("atlas_item_pass_MinePass1", 64)).Neutral().Sized(130, 116)
            .Badged(() => _pass.IsBadge.Value),
        Button("btnAutoMining", () => SetAutoMining(true), static () => Lang.K.main_mine_automining).Sharing()
            .ShownWhile(() => !_isAuto),
        Button("btnStopAutoMining", () => SetAutoMining(false), static () => Lang.K.main_mine_automining_progressing).Danger().Sharing()
            .ShownWhile(() => _isAuto),
        Button("btnMineBattle", OpenBattles, static () => Lang.K.main_mine_challenge).Primary().Sharing()
            .Badged(() => _battleEntry.Odds is DungeonOdds.Easy).ShownWhile(() => _battleEntry.OffersBattle))
        .Spaced(18).High(120);

    protected override void OnShown()
    {
        ShowBoard(isAnimated: false);
        ShowAutoRewards();
    }

    protected override void OnHidden()
    {
        _isAuto = false;
        // When leaving for a battle, the rewards are shown on return.
        if (BattleEntrance.Current is not { IsChanging: true })
            ShowAutoRewards();
        Array.ForEach(_cells, static cell => cell.FinishAnimation());
    }

    private int SecondsToNext() => (int)MathF.Ceiling(_timers.GetRemainingTime(TimerManager.TimerType.PickaxeRecovery));

    private static void OpenPass() => UIManager.Instance.Pop<PopupPass>(static popup => popup.GoTo(ViewLocale.DungeonMine));

    private static void OpenBattles() =>
        UIManager.Instance.Pop<PopupClearDungeonInfo>(static popup => popup.SetUI(BattleContents.Mine));

    private void ShowBoard(bool isAnimated)
    {
        for (var index = 0; index < _cells.Length; index++)
            _cells[index].Show(_mine.GetMap()[index], isAnimated);
    }

    private MineManager.BlowKind Strike(MineCell cell)
    {
        var (boxTier, tileType) = (_mine.GetBoxGrade(), cell.Tile.Type);
        var blow = _mine.Strike(cell.Tile);
        switch (blow.Kind)
        {
            case MineManager.BlowKind.None:
                return blow.Kind;
            case MineManager.BlowKind.NextBoard:
                ShowBoard(isAnimated: true);
                break;
            case MineManager.BlowKind.FoundBox:
                UIManager.Instance.PopToastMessage(Lang.K.main_mine_findchest);
                break;
        }
        if (blow.Kind is MineManager.BlowKind.Cracked or MineManager.BlowKind.Opened or MineManager.BlowKind.FoundBox)
        {
            cell.Shake();
            this.Crumble(cell.RectOn(this), Palette.Of(tileType), cell.Tile.IsOpen ? 1 : 0.5f);
            SFXManager.Instance.PlaySound(SFXType.christmas_ice_shovel_01);
        }
        if (_isAuto)
            _autoRewards.AddRange(blow.Rewards);
        else if (blow.Kind is MineManager.BlowKind.OpenedBox)
            UIManager.Instance.Pop(new MineGiftPopup(boxTier, blow.Rewards));
        else if (blow.Rewards.Count > 0)
            UIManager.Instance.PopGetReward(blow.Rewards);
        return blow.Kind;
    }

    /// <summary>Only with the mine's pass.</summary>
    private void SetAutoMining(bool isOn)
    {
        if (!_pass.IsBought)
            UIManager.Instance.Pop(PopupType.Popup_BuyMinePass);
        else if (!isOn)
            StopAutoMining();
        else if (!_isAuto)
        {
            _isAuto = true;
            // It may still be waiting after its last blow.
            _autoMineRoutine?.Stop();
            _autoMineRoutine = this.Start(AutoMine());
        }
    }

    private IEnumerator<Wait> AutoMine()
    {
        while (_isAuto && _mine.GetNextTarget() is { } target)
        {
            var cell = Array.Find(_cells, cell => cell.Tile == target)!;
            // One tile is finished before the next is begun.
            while (_isAuto && AutoStrike(cell) is MineManager.BlowKind.Cracked)
                yield return Wait.RealSeconds(AutoMineInterval);
            if (!target.IsOpen)
                break;
            yield return Wait.RealSeconds(AutoMineInterval);
            // Not Wait.Until: it takes a frame even when nothing moves, which slows mining down on slow screens.
            while (Array.Exists(_cells, static cell => cell.IsMoving))
                yield return Wait.Frame;
        }
        StopAutoMining();
    }

    /// <summary>Without pickaxes, collects open rewards first: they may hold some, and nothing is left behind.</summary>
    private MineManager.BlowKind AutoStrike(MineCell cell)
    {
        if (_items.Get(CurrencyType.MinePickaxe).IsZero && Array.Find(_cells, static candidate => candidate.HoldsReward) is { } rewardCell)
            Strike(rewardCell);
        return Strike(cell);
    }

    private void StopAutoMining()
    {
        _isAuto = false;
        ShowAutoRewards();
    }

    private void ShowAutoRewards()
    {
        if (_autoRewards.Count == 0)
            return;
        var merged = _items.Merge(_autoRewards);
        _autoRewards.Clear();
        UIManager.Instance.PopGetReward(merged);
    }
}
