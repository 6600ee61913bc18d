namespace Quorvane.Tests;

/// <summary>Rewards a screen shows were received in the moments before.</summary>
internal sealed class PaidRewards : IRule
{
    /// <summary>Seconds.</summary>
    private const int Moments = 20;

    /// <summary>Totals received, second by second.</summary>
    private readonly Queue<Dictionary<(ItemType, string), BigInteger>> _got = [];

    private SaveData? _save;
    private double _due;
    private (Popup?, int) _shown;

    public IEnumerable<string> FindBreaches()
    {
        if (GameManager.Instance is null || Main.Instance.Find<SaveManager>()?.GetSaveData() is not { CurrencyData.Log: { } log } save)
            yield break;
        // Another hero has other totals.
        if (_save != save)
            _got.Clear();
        _save = save;
        var screen = UIManager.Instance.Root.Children.OfType<Popup>().FirstOrDefault(static popup => popup is { IsOpen: true, Gains.Count: > 0 });
        var shown = (screen, screen?.Gains.Count ?? 0);
        if (screen is null)
            Remember(log);
        if (shown == _shown)
            yield break;
        _shown = shown;
        if (screen is null || _got.Count == 0)
            yield break;
        foreach (var gain in screen.Gains.Where(static item => item.GetSubType() != nameof(CurrencyType.InAppPoint)).GroupBy(static item => (item.Type, Key: item.GetKey())))
        {
            var told = gain.Aggregate(BigInteger.Zero, static (sum, item) => sum + item.Amount);
            var come = (log.GetValueOrDefault(gain.Key.Type)?.GetValueOrDefault(gain.Key.Key)?.all.get ?? 0) - _got.Peek().GetValueOrDefault(gain.Key);
            if (told > come)
                yield return $"{screen.Name} shows {told} {gain.Key.Key}, but only {come} came in";
        }
    }

    private void Remember(Dictionary<ItemType, Dictionary<string, LogItem>> log)
    {
        if (Session.Current.World.RealTime < _due)
            return;
        _due = Session.Current.World.RealTime + 1;
        _got.Enqueue(log.SelectMany(static type => type.Value.Select(item => (Key: (type.Key, item.Key), item.Value.all.get))).ToDictionary(static item => item.Key, static item => item.get));
        if (_got.Count > Moments)
            _got.Dequeue();
    }
}
