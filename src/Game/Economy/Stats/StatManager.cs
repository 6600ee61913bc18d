namespace Quorvane.Economy;

/// <summary>Collects what every growth content adds to a player's stats.</summary>
public sealed class StatManager(IStatData statData, SaveData saveData) : IManagerRegistry<IStatHandler>, IManager
{
    private readonly OrderedDictionary<Type, IStatHandler> _handlers = [];
    private readonly Stack<ContentStat> _pool = new([new(), new(), new()]);
    private readonly Subject<Unit> _updated = new();
    private IReadOnlyList<IStatHandler>? _orderedHandlers;
    private bool _isStale;
    private bool _showsChange;

    public IStatData StatData => statData;

    /// <summary>Fires after the hero's stats are recalculated.</summary>
    public Observable<Unit> OnUpdated => _updated;

    /// <summary>Call when anything the hero owns or wears changes. All changes within one loop turn share a single recalculation.</summary>
    /// <param name="showsChange">Whether to show the power change.</param>
    public void ScheduleUpdate(bool showsChange = true)
    {
        _showsChange |= showsChange;
        if (_isStale)
            return;
        _isStale = true;
        MainThread.Run(Update);
    }

    public void Register(IStatHandler manager) => _handlers.TryAdd(manager.GetType(), manager);

    /// <summary>Fixes the order once all services are registered.</summary>
    public void InitOrderedHandlers() => _orderedHandlers = SortHandlers();

    public IReadOnlyList<IStatHandler> GetOrderedHandlers() => _orderedHandlers ?? SortHandlers();

    /// <summary>The stats of that player; the caller disposes the record.</summary>
    public ContentStat CalcStat(UserStatSourceData source)
    {
        var contentStat = _pool.TryPop(out var pooled) ? pooled : new ContentStat();
        contentStat.SetPool(_pool.Push);
        foreach (var handler in GetOrderedHandlers())
            handler.CalcStat(source, contentStat);
        return contentStat;
    }

    public ContentStat CalcStat() => CalcStat(saveData);

    public ContentStat CalcStat(SaveData saved) => CalcStat(UserStatSourceDataFactory.From(saved));

    public void Dispose()
    {
        _isStale = false;
        StatCalculator.ClearPlayerStats();
        _handlers.Clear();
        _pool.Clear();
        _updated.Dispose();
    }

    /// <summary>Does nothing until the hero's stats are first calculated.</summary>
    private void Update()
    {
        if (!_isStale)
            return;
        _isStale = false;
        if (StatCalculator.GetPlayerStat() is not null)
        {
            StatCalculator.CalcPlayerStat(_showsChange);
            _updated.OnNext(Unit.Default);
        }
        _showsChange = false;
    }

    private List<IStatHandler> SortHandlers() => [.. _handlers.Values.OrderBy(handler => handler.StatCalcOrder())];
}
