namespace Quorvane.Tests;

/// <summary>What the log says was received is in the bag.</summary>
internal sealed class Bag : IRule
{
    private Dictionary<ItemType, (BigInteger Received, BigInteger Owned)> _before = [];
    private SaveData? _save;

    public IEnumerable<string> FindBreaches()
    {
        if (GameManager.Instance is null || Main.Instance.Find<SaveManager>()?.GetSaveData() is not { CurrencyData.Log: { } log } save)
            yield break;
        var (before, isNew) = (_before, _save != save);
        _save = save;
        _before = Count(save).ToDictionary(static entry => entry.Type, entry => (ReceivedOf(log, entry.Type), entry.Amount));
        foreach (var (type, (received, owned)) in _before)
        {
            // Some uses aren't logged, but nobody gains and uses at once.
            if (!isNew && received > before[type].Received && owned - before[type].Owned < received - before[type].Received)
                yield return $"{type}: {received - before[type].Received} received according to the log, but only {owned - before[type].Owned} more in the bag";
        }
    }

    /// <summary>Minus what was used.</summary>
    private static BigInteger ReceivedOf(Dictionary<ItemType, Dictionary<string, LogItem>> log, ItemType type) =>
        Sum(log.Where(entry => entry.Key.GetManagerType() == type).SelectMany(static entry => entry.Value),
            static item => item.Value.all.get - item.Value.all.use);

    /// <summary>Owned items count, and so do spare copies.</summary>
    private static IEnumerable<(ItemType Type, BigInteger Amount)> Count(SaveData save) =>
    [
        (ItemType.Equipments, (save.ItemData.Equip?.Equipments.Count ?? 0) + Sum(save.ItemData.Equip?.promotions, static stack => stack.Amount)),
        (ItemType.EquipStone, save.ItemData.SpiritStone?.Stones.Count ?? 0),
        (ItemType.Statue, Sum(save.PlayData.Statue?.Statues, static statue => statue?.Exp ?? 0)),
        (ItemType.Ability, Sum(save.PlayData.Ability?.Abilities, static ability => ability.Amount)),
        (ItemType.Artifact, Sum(save.PlayData.Artifact?.artifactList, static artifact => artifact.Amount + (artifact.IsActive ? 1 : 0))),
        (ItemType.ArtifactBox, Sum(save.PlayData.ArtifactBox?.boxList, static box => box.Amount)),
        (ItemType.SkillCodex, Sum(save.PlayDataExt.Codex?.Progress.Values.SelectMany(static progress => progress.Points.Values), static points => points)),
        (ItemType.Portrait, Sum(save.PlayData.Portrait?.Unlocked.Values, static parts => parts.Count)),
        (ItemType.Rune, Sum(save.PlayData.Rune?.runeList, static rune => rune.Amount + (rune.Level > 0 ? 1 : 0))),
        (ItemType.Relic, Sum(save.PlayData.Relic?.relicList, static relic => relic.IsOwned ? 1 : 0)),
    ];

    private static BigInteger Sum<T>(IEnumerable<T>? items, Func<T, BigInteger> amount) =>
        items?.Aggregate(BigInteger.Zero, (sum, item) => sum + amount(item)) ?? 0;
}
