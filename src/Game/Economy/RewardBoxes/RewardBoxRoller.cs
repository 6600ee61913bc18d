namespace Quorvane.Economy;

/// <summary>Opens random reward boxes. Their value grows with the chapter, and they never hold anything still locked.</summary>
public sealed class RewardBoxRoller(Func<int> getChapter, IIdleIncome income, IRewardBoxUnlockChecker unlockChecker)
{
    private static readonly RewardLine[] Table =
    [
        new(new CurrencyItem(CurrencyType.Gold), 1, RewardGate.Always, 1, 2, PerHourBase.Gold),
        new(new CurrencyItem(CurrencyType.Gem), 1, RewardGate.Always, 5, 20),
        new(new CurrencyItem(CurrencyType.Gem), 0.03f, RewardGate.Always, 100, 1000),
        new(new CurrencyItem(CurrencyType.Energy), 0.2f, RewardGate.Always, 1, 5),
        new(new CurrencyItem(CurrencyType.UpgradeStone), 1, RewardGate.Equipment, 1, 2, PerHourBase.UpgradeStone),
        new(new CurrencyItem(CurrencyType.EquipmentRecipe), 0.2f, RewardGate.Equipment, 1, 2),
        new(new CurrencyItem(CurrencyType.EquipStone), 1, RewardGate.Workshop, 1, 2, PerHourBase.EquipStone),
        new(new CurrencyItem(CurrencyType.EquipCommonKey), 0.2f, RewardGate.Shop, 1, 3),
        new(new CurrencyItem(CurrencyType.EquipGoldenKey), 0.1f, RewardGate.Shop, 1, 1),
        new(new CurrencyItem(CurrencyType.EquipLegendaryKey), 0.05f, RewardGate.Shop, 1, 1),
        new(new ArtifactBoxItem(ArtifactBoxTier.Unknown, 0), 0.3f, RewardGate.Always, 1, 1),
    ];

    private static RandomSource Random => Session.Current.World.Random;

    /// <summary>The merged contents of the boxes, one entry per kind.</summary>
    public List<ItemBase> Open(int count)
    {
        var contents = new OrderedDictionary<(ItemType, string), ItemBaseCountable>();
        var lines = GetAvailableLines();
        for (var box = 0; box < count; box++)
        {
            foreach (var (line, perHour) in lines)
            {
                var amount = Gambler.Gamble(line.Chance) ? DrawAmount(line, perHour) : 0;
                if (amount < 1)
                    continue;
                var key = (line.Item.Type, line.Item.GetKey());
                if (contents.TryGetValue(key, out var item))
                    item.Add(amount);
                else
                    contents[key] = (ItemBaseCountable)line.Item.Clone(amount);
            }
        }
        return [.. contents.Values];
    }

    /// <summary>The possible contents with chances and ranges, certain ones first.</summary>
    public List<ItemBase> Preview() => [.. GetAvailableLines().Select(entry => CreatePreview(entry.Line, entry.PerHour)).OrderBy(item => item.DropChance < 1)];

    private static ItemBase CreatePreview(RewardLine line, int perHour)
    {
        BigInteger min = line.Min * perHour;
        BigInteger max = line.Max * perHour;
        var item = line.Item.Clone((min + max) / 2);
        item.DropChance = line.Chance;
        if (item is ItemRewardPreview preview)
            (preview.PreviewMin, preview.PreviewMax) = (min, max);
        return item;
    }

    private static int DrawAmount(RewardLine line, int perHour) => Random.Range(line.Min * perHour, line.Max * perHour + 1);

    /// <summary>The lines that can drop now, each with its hourly income, or 1 if counted in pieces.</summary>
    private List<(RewardLine Line, int PerHour)> GetAvailableLines() =>
        [.. Table.Where(line => IsUnlocked(line.Gate)).Select(line => (Line: line, PerHour: GetHourlyIncome(line.Base)))
            .Where(static entry => entry.PerHour > 0)];

    private bool IsUnlocked(RewardGate gate) => gate switch
    {
        RewardGate.Equipment => unlockChecker.IsEquipmentUnlocked(),
        RewardGate.Workshop => unlockChecker.IsWorkshopUnlocked(),
        RewardGate.Shop => unlockChecker.IsShopUnlocked(),
        _ => true,
    };

    private int GetHourlyIncome(PerHourBase measure) => measure switch
    {
        PerHourBase.Gold => income.GetIdleRewardGoldPerHour(getChapter(), 1, isClearBattle: false),
        PerHourBase.UpgradeStone => income.GetIdleRewardUpgradeStonePerHour(getChapter(), 1, isClearBattle: false),
        PerHourBase.EquipStone => income.GetIdleRewardEquipStonePerHour(getChapter(), 1, isClearBattle: false),
        _ => 1,
    };
}
