namespace Quorvane.Tests;

/// <summary>Compares what the player owns with what the log says he gained and used.</summary>
internal sealed class Wallet : IRule
{
    private readonly Dictionary<CurrencyType, BigInteger> _unexplained = [];
    private SaveData? _save;

    public IEnumerable<string> FindBreaches()
    {
        if (GameManager.Instance is null || Main.Instance.Find<SaveManager>()?.GetSaveData() is not { CurrencyData.Log: { } log } save)
            yield break;
        var isNew = _save != save;
        _save = save;
        foreach (var type in Enum.GetValues<CurrencyType>().Where(static type => type is not CurrencyType.None))
        {
            var entry = log.GetValueOrDefault(ItemType.Currency)?.GetValueOrDefault(type.ToString())?.all;
            var difference = Main.Instance.Get<ItemManager>().Get(type) - (entry is null ? 0 : entry.get - entry.use);
            if (!isNew && _unexplained[type] != difference)
                yield return $"{type} changed by {difference - _unexplained[type]} without a log entry";
            _unexplained[type] = difference;
        }
    }
}
