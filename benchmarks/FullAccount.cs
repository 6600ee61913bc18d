namespace Quorvane.Bench;

/// <summary>A save as large as after months of play.</summary>
internal static class FullAccount
{
    private const int EquipmentCount = 3_000;
    private const int StoneCount = 400;

    public static SaveData Create()
    {
        var random = new RandomSource(1);
        var save = new SaveData();
        save.PlayData.Mastery = new MasterySaveData
        {
            Weapon = CreateNodes(120),
            Element = CreateNodes(120),
            Fire = CreateNodes(60),
            Ice = CreateNodes(60),
            Lightning = CreateNodes(60),
            Wind = CreateNodes(60),
            Light = CreateNodes(60),
            Dark = CreateNodes(60),
        };
        save.CurrencyData.Currency = Enum.GetValues<CurrencyType>().Distinct()
            .ToDictionary(type => type.ToString(), type => new CurrencyItem(type, BigInteger.Pow(10, 12)));
        foreach (var (type, count) in new[] { (ItemType.Currency, 60), (ItemType.Equipments, 400), (ItemType.SkillCodex, 300), (ItemType.Artifact, 43) })
            save.CurrencyData.Log[type] = Enumerable.Range(0, count).ToDictionary(number => $"{type}_{number}", _ => CreateLog(random));
        save.ItemData.Equip = CreateInventory(random);
        save.ItemData.SpiritStone = new SpiritStoneWorkshopSave
        {
            Stones = Enumerable.Range(0, StoneCount).ToDictionary(id => (long)id, id => CreateStone(id, random)),
        };
        return save;
    }

    private static List<MasteryNodeSaveData> CreateNodes(int count) =>
        [.. Enumerable.Range(0, count).Select(level => new MasteryNodeSaveData { Level = level })];

    private static EquipmentInventorySave CreateInventory(RandomSource random)
    {
        var keys = Enum.GetValues<EquipmentKey>();
        return new EquipmentInventorySave
        {
            Total = EquipmentCount,
            Equipments = [.. Enumerable.Range(1, EquipmentCount).Select(id => new EquipmentSave
            {
                Id = id, Key = keys[random.Range(0, keys.Length)], Tier = (Tier)random.Range(0, 8), Amount = 1,
            })],
        };
    }

    private static SpiritStoneSave CreateStone(long id, RandomSource random) => new(id)
    {
        Level = random.Range(1, 20),
        IsInventory = true,
        Stats = [.. Enumerable.Range(0, 4).Select(_ => new SpiritStoneStatSave { Type = (StatType)random.Range(0, 40), Value = random.Range(1, 999) })],
    };

    private static LogItem CreateLog(RandomSource random)
    {
        var log = new LogItem();
        for (var i = 0; i < 6; i++)
        {
            log.Get(random.Range(1, 1_000_000), (ItemTrace)random.Range(1, 140));
            if (i < 2)
                log.Use(random.Range(1, 1_000_000), (ItemTrace)random.Range(1, 140));
        }
        // A day touches few of the items that a player has ever had.
        if (random.Range(0, 8) > 0)
            log.DailyReset();
        return log;
    }
}
