namespace Quorvane.Economy;

/// <summary>Collects what every growth content adds to a player's stats.</summary>
public sealed class StatManager(IStatData statData, SaveData saveData) : IManagerRegistry<IStatHandler>, IManager
{
    private readonly OrderedDictionary<Type, IStatHandler> _handlers = [];
    private readonly Stack<ContentStat> _pool = new([new(), new(), new()]);
    private IReadOnlyList<IStatHandler>? _orderedHandlers;

    public IStatData StatData => statData;

    public void Register(IStatHandler manager) => _handlers.TryAdd(manager.GetType(), manager);

    /// <summary>Fixes the order once all services are registered.</summary>
    public void InitOrderedHandlers() => _orderedHandlers = Sorted();

    public IReadOnlyList<IStatHandler> GetOrderedHandlers() => _orderedHandlers ?? Sorted();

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
        _handlers.Clear();
        _pool.Clear();
    }

    private List<IStatHandler> Sorted() => [.. _handlers.Values.OrderBy(handler => handler.StatCalcOrder())];
}
