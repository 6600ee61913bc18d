namespace Quorvane.Economy;

/// <summary>Where each currency is earned and what the store offers when it runs short, in display order.</summary>
public static class CurrencySources
{
    private static readonly PidType[] DungeonTickets =
        [PidType.zv_daily_dungeon, PidType.zv_weekly_dungeon, PidType.zv_monthly_dungeon];

    private static readonly ViewLocale[] DiceSources = [ViewLocale.MainEventDiceBlackjack];

    private static readonly PidType[] DiceProducts =
        [PidType.zv_event_blackjack_dicepack_0, PidType.zv_event_blackjack_dicepack_1, PidType.zv_event_blackjack_dicepack_2];

    private static readonly Dictionary<CurrencyType, ViewLocale[]> Sources = new()
    {
        [CurrencyType.Energy] = [ViewLocale.MainPopupBuyEnergy, ViewLocale.DungeonGoldTemple],
        [CurrencyType.Gold] =
        [
            ViewLocale.MainBattle, ViewLocale.MainPopupFastClear, ViewLocale.DungeonMine, ViewLocale.ShopCommon,
            ViewLocale.DungeonGoldTemple,
        ],
        [CurrencyType.Gem] =
            [ViewLocale.ShopGem, ViewLocale.DungeonMine, ViewLocale.DungeonCatacomb, ViewLocale.DungeonGoldTemple],
        [CurrencyType.EquipStone] =
            [ViewLocale.MainBattle, ViewLocale.MainPopupFastClear, ViewLocale.DungeonCatacomb, ViewLocale.ShopCommon],
        [CurrencyType.UpgradeStone] =
            [ViewLocale.MainBattle, ViewLocale.MainPopupFastClear, ViewLocale.DungeonArsenal, ViewLocale.DungeonMine],
        [CurrencyType.EquipmentRecipe] =
            [ViewLocale.MainBattle, ViewLocale.MainPopupFastClear, ViewLocale.DungeonArsenal, ViewLocale.ShopCommon],
        [CurrencyType.ExpPotion] = [ViewLocale.DungeonTrainingIsland],
        [CurrencyType.TierUpPotion] = [ViewLocale.DungeonTrainingIsland],
        [CurrencyType.MasteryPotion] = [ViewLocale.Upgrade],
        [CurrencyType.RelicStone] = [ViewLocale.MainBattle, ViewLocale.MainPopupFastClear],
        [CurrencyType.ArtifactUpgradeStone] = [ViewLocale.DungeonCoOp],
        [CurrencyType.StatueStone] = [ViewLocale.DungeonMine],
        [CurrencyType.StatueRuneStone] = [ViewLocale.DungeonMine],
        [CurrencyType.MinePickaxe] = [ViewLocale.DungeonMine, ViewLocale.ShopCommon],
        [CurrencyType.CatacombTicket] = [ViewLocale.ShopPackage],
        [CurrencyType.GoldTempleTicket] = [ViewLocale.ShopPackage],
        [CurrencyType.ArsenalTicket] = [ViewLocale.ShopPackage],
        [CurrencyType.PvpCoin] = [ViewLocale.DungeonPVP],
        [CurrencyType.EquipmentResetHammer] = [ViewLocale.DungeonPVP],
        [CurrencyType.RunePickaxe] = [ViewLocale.DungeonRune, ViewLocale.ShopCommon, ViewLocale.ShopPackage],
        [CurrencyType.RuneShopCoin] = [ViewLocale.DungeonRune],
    };

    private static readonly Dictionary<CurrencyType, PidType[]> Products = new()
    {
        [CurrencyType.Gem] =
        [
            PidType.zv_beginner_product_1, PidType.zv_gembomb_0, PidType.zv_gembomb_1, PidType.zv_gembomb_2,
            PidType.zv_gembomb_3, PidType.zv_gembomb_4,
        ],
        [CurrencyType.Energy] = [PidType.zv_beginner_product_1, PidType.zv_daily_energy],
        [CurrencyType.EquipStone] =
            [PidType.zv_daily_equipstone, PidType.zv_weekly_equipstone, PidType.zv_monthly_equipstone],
        [CurrencyType.EquipmentRecipe] = [PidType.zv_daily_legendkey],
        [CurrencyType.MinePickaxe] = [PidType.zv_weekly_pickaxe],
        [CurrencyType.CatacombTicket] = DungeonTickets,
        [CurrencyType.GoldTempleTicket] = DungeonTickets,
        [CurrencyType.ArsenalTicket] = DungeonTickets,
        [CurrencyType.EquipLegendaryKey] = [PidType.zv_daily_legendkey],
        [CurrencyType.MasteryPotion] = [PidType.zv_mastery_package_0, PidType.zv_mastery_package_1],
        [CurrencyType.RunePickaxe] = [PidType.zv_daily_rune, PidType.zv_weekly_rune, PidType.zv_monthly_rune],
    };

    /// <summary>Where the currency can be earned; null when there is no such place.</summary>
    public static IReadOnlyList<ViewLocale>? GetGoto(this CurrencyType currency) => Sources.GetValueOrDefault(currency);

    public static IReadOnlyList<ViewLocale>? GetGoto(this EventCurrencyType currency) =>
        currency is EventCurrencyType.DiceBlackjackTicket ? DiceSources : null;

    /// <summary>How it replenishes through normal play; null if it doesn't.</summary>
    public static string? GetRefillText(this CurrencyType currency) => currency switch
    {
        CurrencyType.PvpCoin or CurrencyType.RuneShopCoin => Lang.K.main_popup_lack_currency_each_fight,
        >= CurrencyType.CatacombTicket and <= CurrencyType.RuneDungeonTicket => Lang.K.main_popup_lack_currency_new_day,
        _ => null,
    };

    /// <summary>The products offered when the currency runs short; null when there are none.</summary>
    public static IReadOnlyList<PidType>? GetLackCurrencyPids(this CurrencyType currency) => Products.GetValueOrDefault(currency);

    public static IReadOnlyList<PidType>? GetLackCurrencyPids(this EventCurrencyType currency) =>
        currency is EventCurrencyType.DiceBlackjackTicket ? DiceProducts : null;
}
