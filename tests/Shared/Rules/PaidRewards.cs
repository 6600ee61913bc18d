namespace Quorvane.Tests;

/// <summary>Rewards a screen shows were received in the moments before.</summary>
internal sealed class PaidRewards : IRule
{
    private const int RememberedSeconds = 20;

    /// <summary>Totals received, second by second.</summary>
    private readonly Queue<Dictionary<(ItemType, string), BigInteger>> _receivedTotals = [];

    private SaveData? _save;
    private double _nextReading;
    private (Popup?, int) _shown;

    public IEnumerable<string> FindBreaches()
    {
        if (GameManager.Instance is null || Main.Instance.Find<SaveManager>()?.GetSaveData() is not { CurrencyData.Log: { } log } save)
            yield break;
        // Another hero has other totals.
        if (_save != save)
            _receivedTotals.Clear();
        _save = save;
        var screen = UIManager.Instance.Root.Children.OfType<Popup>().FirstOrDefault(static popup => popup is { IsOpen: true, Gains.Count: > 0 });
        var shown = (screen, screen?.Gains.Count ?? 0);
        if (screen is null)
            Remember(log);
        if (shown == _shown)
            yield break;
        _shown = shown;
        if (screen is null || _receivedTotals.Count == 0)
            yield break;
        foreach (var gain in screen.Gains.Where(static item => item.GetSubType() != nameof(CurrencyType.InAppPoint))
            .GroupBy(static item => (item.Type, Key: item.GetKey())))
        {
            var shownAmount = gain.Aggregate(BigInteger.Zero, static (sum, item) => sum + item.Amount);
            var received = (log.GetValueOrDefault(gain.Key.Type)?.GetValueOrDefault(gain.Key.Key)?.all.get ?? 0)
                - _receivedTotals.Peek().GetValueOrDefault(gain.Key);
            if (shownAmount > received)
                yield return $"{screen.Name} shows {shownAmount} {gain.Key.Key}, but only {received} came in";
        }
    }

    private void Remember(Dictionary<ItemType, Dictionary<string, LogItem>> log)
    {
        if (Session.Current.World.RealTime < _nextReading)
            return;
        _nextReading = Session.Current.World.RealTime + 1;
        _receivedTotals.Enqueue(log.SelectMany(static type => type.Value.Select(item => (Key: (type.Key, item.Key), item.Value.all.get)))
            .ToDictionary(static item => item.Key, static item => item.get));
        if (_receivedTotals.Count > RememberedSeconds)
            _receivedTotals.Dequeue();
    }
}
