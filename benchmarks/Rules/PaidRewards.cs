namespace Quorvane.Bench;

/// <summary>What "Rewards" shows has come, in the moments before.</summary>
internal sealed class PaidRewards : IRule
{
    /// <summary>Seconds.</summary>
    private const int Moments = 20;

    private static readonly CurrencyType[] Currencies = [.. Enum.GetValues<CurrencyType>().Distinct().Where(static type => type is not (CurrencyType.None or CurrencyType.InAppPoint))];

    /// <summary>All that was ever got, second by second.</summary>
    private readonly Queue<Dictionary<CurrencyType, BigInteger>> _got = [];

    private SaveData? _save;
    private double _due;
    private int _shown;

    public IEnumerable<string> FindBreaches()
    {
        if (GameManager.Instance is null || Main.Instance.Find<ItemManager>() is not { } items)
            yield break;
        // Another hero has got other things.
        if (_save != Main.Instance.Get<SaveManager>().GetSaveData())
            _got.Clear();
        _save = Main.Instance.Get<SaveManager>().GetSaveData();
        var window = UIManager.Instance.FindPopup(PopupType.Popup_GetReward) as PopupGetReward;
        if (window is not { IsOpen: true })
        {
            _shown = 0;
            Remember(items);
            yield break;
        }
        if (_shown == window.Rewards.Count)
            yield break;
        _shown = window.Rewards.Count;
        if (_got.Count < Moments)
            yield break;
        foreach (var shown in window.Rewards.OfType<CurrencyItem>().Where(static item => Currencies.Contains(item.SubType)).GroupBy(static item => item.SubType))
        {
            var (told, come) = (shown.Aggregate(BigInteger.Zero, static (sum, item) => sum + item.Amount), Got(items, shown.Key) - _got.Peek()[shown.Key]);
            if (told > come)
                yield return $"\"Rewards\" shows {told} {shown.Key}, but {come} came";
        }
    }

    private void Remember(ItemManager items)
    {
        if (Session.Current.World.RealTime < _due)
            return;
        _due = Session.Current.World.RealTime + 1;
        _got.Enqueue(Currencies.ToDictionary(static type => type, type => Got(items, type)));
        if (_got.Count > Moments)
            _got.Dequeue();
    }

    private static BigInteger Got(ItemManager items, CurrencyType type) => items.AllGetItemAmount(ItemType.Currency, type.ToString());
}
