namespace Quorvane.Backend;

/// <summary>The logs of one automatic workshop run; written as one entry when disposed.</summary>
public sealed class WorkshopActionLogBatch(Action ended) : IDisposable
{
    private readonly List<ItemActionLog> _actions = [];
    private bool _disposed;

    /// <summary>Keeps a copy: the caller reuses its logs.</summary>
    public void Add(ItemActionLog log) => _actions.Add(new ItemActionLog
    {
        Times = log.Times,
        Type = log.Type,
        Source = log.Source,
        Text = log.Text,
        Details = [.. log.Details.Select(detail => new ItemActionLogDetail { Type = detail.Type, name = detail.name, Quantity = detail.Quantity })],
    });

    public void Dispose()
    {
        if (_disposed)
            return;
        _disposed = true;
        ended();
        if (_actions.Count == 0)
            return;
        EventTracker.WriteActionLogPayload(new
        {
            _actions[0].Times,
            Type = ActionLogType.Craft,
            Source = ItemTrace.WorkshopCraft,
            Text = "AutoCreateBatch",
            Actions = _actions,
        });
    }
}
