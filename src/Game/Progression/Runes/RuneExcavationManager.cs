namespace Quorvane.Progression;

/// <summary>
/// Digs up runes. Each run fixes its tile sequence at the start; any cell opened shows the next tile. The second key ends the run and pays out.
/// </summary>
public sealed partial class RuneExcavationManager(ItemManager itemManager, SaveManager saveManager) : ISaveHandler, IBadgeHandler, IContentLockBinder
{
    private readonly ReactiveProperty<bool> _isBadge = new();
    private RuneExcavationSaveData _save = new();
    private IContentLockManager? _contentLockManager;
    private IDisposable? _currencyDisposable;

    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;
    public bool HasActiveBoard => _save.SequenceLength > 0;
    public int ExcavationCount => _save.ExcavationCount;
    public int LevelIndex => RuneExcavationBalance.GetLevelIndex(ExcavationCount);
    public int Multiply => HasActiveBoard ? _save.Multiply : 0;
    public int OpenedCount => HasActiveBoard ? _save.OpenedCount : 0;

    /// <summary>The cells opened so far, in order, with their tiles.</summary>
    public IEnumerable<(int Cell, RuneExcavationTileType Tile)> OpenedTiles =>
        Enumerable.Range(0, OpenedCount).Select(step => (_save.GetOpenedCell(step), _save.GetSequenceTile(step)));

    public void SetContentLockManager(IContentLockManager contentLockManager) => _contentLockManager = contentLockManager;

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        _save = saveData.PlayData.RuneExcavation ??= new RuneExcavationSaveData();
        if (HasActiveBoard && !IsBoardValid())
            ClearBoard();
        _currencyDisposable ??= itemManager.SubscribeCurrency(CurrencyType.RunePickaxe, _ => CheckBadge());
    }

    public void CheckBadge() => _isBadge.Value = _contentLockManager?.IsLocked(ViewLocale.CharacterRune) is not true
        && (HasActiveBoard || itemManager.Get(CurrencyType.RunePickaxe) > 0 || HasClaimableReward);

    public void Dispose()
    {
        _currencyDisposable?.Dispose();
        _isBadge.Dispose();
    }

    /// <summary>Pays with pickaxes, one or five at once.</summary>
    public bool StartExcavation(int multiply)
    {
        if (multiply is not (1 or RuneExcavationBalance.MaxMultiply) || HasActiveBoard
            || !itemManager.CheckAmount(CurrencyType.RunePickaxe, multiply, showNotice: true))
            return false;
        _save.SetSequence(GenerateSequence());
        _save.InitOpenedCells(RuneExcavationBalance.BoardSize);
        (_save.OpenedCount, _save.Multiply) = (0, multiply);
        itemManager.Use(CurrencyType.RunePickaxe, multiply, ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.RuneExcavation);
        CheckBadge();
        return true;
    }

    /// <summary>Null when the cell can't be opened. Rewards come with the tile that ends the run.</summary>
    public (RuneExcavationTileType Tile, List<ItemBase>? Rewards)? TryOpenTile(int cell)
    {
        if (cell is < 0 or >= RuneExcavationBalance.BoardSize || !HasActiveBoard || OpenedTiles.Any(opened => opened.Cell == cell))
            return null;
        var tile = _save.GetSequenceTile(_save.OpenedCount);
        _save.SetOpenedCell(_save.OpenedCount++, cell);
        var rewards = CountOpened(RuneExcavationTileType.Key) >= RuneExcavationBalance.KeyCount ? Settle() : null;
        RequestSave();
        return (tile, rewards);
    }

    /// <summary>At least two keys, and at most four of each other kind.</summary>
    public static RuneExcavationTileType[] GenerateSequence()
    {
        var tiles = new List<RuneExcavationTileType>();
        while (tiles.Count < RuneExcavationBalance.BoardSize)
        {
            var missingKeys = RuneExcavationBalance.KeyCount - Count(RuneExcavationTileType.Key);
            if (missingKeys >= RuneExcavationBalance.BoardSize - tiles.Count)
            {
                tiles.Add(RuneExcavationTileType.Key);
                continue;
            }
            float[] weights =
            [
                RuneExcavationBalance.KeyTileWeight,
                Count(RuneExcavationTileType.AmountX2) < RuneExcavationBalance.MaxDoubleTiles ? RuneExcavationBalance.DoubleTileWeight : 0,
                Count(RuneExcavationTileType.TierUp) < RuneExcavationBalance.MaxTierUpTiles ? RuneExcavationBalance.TierUpTileWeight : 0,
            ];
            tiles.Add((RuneExcavationTileType)Gambler.Gamble(weights, 0, weights.Sum()));
        }
        return [.. tiles];

        int Count(RuneExcavationTileType type) => tiles.Count(tile => tile == type);
    }

    public int CountOpened(RuneExcavationTileType type) => OpenedTiles.Count(opened => opened.Tile == type);

    private void RequestSave() => saveManager.Save();

    /// <summary>Uses the level from before this run.</summary>
    private List<ItemBase> Settle()
    {
        var (tierUps, level, multiply) = (CountOpened(RuneExcavationTileType.TierUp), LevelIndex, _save.Multiply);
        var weights = RuneExcavationBalance.TierWeights[level]
            .Select((weight, tier) => weight * RuneExcavationBalance.GetTierUpWeightMultiplier(tier, tierUps)).ToArray();
        var draws = multiply * RuneExcavationBalance.GetDoubleMultiplier(CountOpened(RuneExcavationTileType.AmountX2)) * RuneExcavationBalance.BaseRuneReward;
        var tierCounts = Enumerable.Range(0, draws).Select(_ => (Tier)Gambler.Gamble(weights, 0, weights.Sum()))
            .CountBy(tier => tier).OrderBy(tier => tier.Key);
        var rewards = tierCounts.Select(entry => new RewardData(ItemType.Rune, "None", entry.Value, entry.Key, 0)).ToList();
        if (RuneExcavationBalance.GetCoinReward(level) is > 0 and var coins)
            rewards.Add(new RewardData(CurrencyType.RuneShopCoin, multiply * coins));
        _save.ExcavationCount += multiply;
        ClearBoard();
        var granted = itemManager.Add(rewards, ActionLogType.Reward, ActionLogDetailType.Acquire, ItemTrace.RuneExcavation);
        CheckBadge();
        return granted;
    }

    private void ClearBoard()
    {
        _save.ClearBoardArrays();
        (_save.OpenedCount, _save.TierUpCount, _save.Multiply, _save.IsDoubled) = (0, 0, 0, false);
    }

    /// <summary>False for a stored run that could never have occurred.</summary>
    private bool IsBoardValid()
    {
        const int cells = RuneExcavationBalance.BoardSize;
        if (_save.SequenceLength != cells || _save.OpenedCellCount != cells || _save.OpenedCount is < 0 or > cells
            || _save.Multiply is not (1 or RuneExcavationBalance.MaxMultiply))
            return false;
        var keyCount = Enumerable.Range(0, cells).Count(step => _save.GetSequenceTile(step) is RuneExcavationTileType.Key);
        var openedCells = OpenedTiles.Select(step => step.Cell).ToList();
        return keyCount >= RuneExcavationBalance.KeyCount && CountOpened(RuneExcavationTileType.Key) < RuneExcavationBalance.KeyCount
            && openedCells.TrueForAll(cell => cell is >= 0 and < cells) && openedCells.Distinct().Count() == openedCells.Count;
    }
}
