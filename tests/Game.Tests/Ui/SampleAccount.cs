namespace Quorvane.Tests.Ui;

/// <summary>What the gallery's player owns. Areas add their services and records here, so that their screens have something to show.</summary>
internal static class SampleAccount
{
    public static SaveData Create()
    {
        var save = new SaveData();
        save.CurrencyData = new CurrencyData { Currency = [] };
        foreach (var type in Enum.GetValues<CurrencyType>())
            save.CurrencyData.Currency[type.ToString()] = new CurrencyItem(type, AmountOf(type));
        return save;
    }

    public static void RegisterServices(Main main)
    {
        main.Register(new AbilityManager());
        var currencies = new CurrencyManager(main.Get<QuestManager>()!);
        var stages = new StageManager(main.Get<ItemManager>()!, main.Get<QuestManager>()!);
        currencies.BindManagers(stages.Stages);
        main.Register(currencies);
        main.Register(stages);
        main.Register(new MonsterManager());
    }

    private static BigInteger AmountOf(CurrencyType type) => type switch
    {
        CurrencyType.None => 0,
        CurrencyType.Energy => 38,
        CurrencyType.Gold => 12_430_000,
        CurrencyType.Gem => 3260,
        CurrencyType.EquipStone or CurrencyType.UpgradeStone => 48_600,
        _ => 1 + (int)type * 7 % 23,
    };
}
