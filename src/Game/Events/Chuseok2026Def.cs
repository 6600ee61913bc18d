using static Quorvane.Core.CurrencyType;
using static Quorvane.Shop.Goods;

namespace Quorvane.Events;

/// <summary>The harvest festival: a minigame, daily quests, a pass, and shops, one of which takes rice cakes.</summary>
internal static class Chuseok2026Def
{
    private const int PassStepPoint = 50;
    private const int PassPremiumSongpyeon = 700;
    private const ResetCycle WholeSeason = ResetCycle.None;

    private static readonly HarvestBinding Binding = new(
        EventCurrencyType.ChuseokHarvestCharge, EventCurrencyType.ChuseokHarvestCrop, TimerManager.TimerType.ChuseokChargeRecovery);

    private static readonly ItemBase[] FreePassRewards =
    [
        Some(Gem, 100), Some(Energy, 20), Some(MinePickaxe, 10), Some(EquipLegendaryKey, 1), Some(RunePickaxe, 1),
        Some(Gem, 100), Some(Energy, 20), Some(MinePickaxe, 10), Some(UpgradeStone, 100), Boxes(ArtifactBoxTier.Gold, 1),
        Some(Gem, 100), Some(Energy, 20), Some(MinePickaxe, 10), Some(RunePickaxe, 1), Boxes(ArtifactBoxTier.Silver, 1),
        Some(Gem, 150), Some(EquipLegendaryKey, 1), Some(MinePickaxe, 20), Some(RunePickaxe, 1), Some(RuneShopCoin, 300),
    ];

    public static EventInstance Create(EventServices services) => new(MainEventType.Chuseok2026,
        new Harvest2048Content(services, Harvest2048Config.ForFestival(EventCurrencyType.ChuseokSongpyeon), Binding),
        CreateDailyQuests(services), CreatePass(services), CreateCurrencyShop(services), CreatePackages(services))
    {
        Currencies = [EventCurrencyType.ChuseokSongpyeon, EventCurrencyType.ChuseokHarvestCharge,
            EventCurrencyType.ChuseokHarvestCrop, EventCurrencyType.ChuseokPassPoint],
    };

    private static EventDailyQuestContent CreateDailyQuests(EventServices services) => new(services,
        [
            new(QuestType.Login, 1, ViewLocale.Main, SongpyeonAndPoints(30, 10)) { IsAchieve = true },
            new(QuestType.UseEnergy, 25, ViewLocale.MainBattle, SongpyeonAndPoints(30, 10)),
            new(QuestType.PlayMainGame, 5, ViewLocale.MainBattle, SongpyeonAndPoints(30, 10))
            {
                AltTypes = [QuestType.UseFastBattle, QuestType.DungeonFast, QuestType.PlayPvp, QuestType.PlayRuneDungeon],
            },
            new(QuestType.UsePickAxe, 15, ViewLocale.DungeonMine, SongpyeonAndPoints(30, 10)),
            new(QuestType.MinigameSpawnTile, 20, ViewLocale.MainEventChuseok2026, SongpyeonAndPoints(30, 10)),
            new(QuestType.MinigameMerge, 10, ViewLocale.MainEventChuseok2026, SongpyeonAndPoints(30, 10)),
        ],
        SongpyeonAndPoints(150, 40))
    {
        ResetGemPrice = 300,
        RewardTrace = ItemTrace.ChuseokDailyQuestReward,
        ResetTrace = ItemTrace.ChuseokDailyQuestReset,
    };

    private static EventPassContent CreatePass(EventServices services) => new(services, EventCurrencyType.ChuseokPassPoint, ItemTrace.ChuseokPassReward,
        new ShopModel("zv_event_chuseok_pass") { Price = 14000, BuyMax = 1 },
        [.. FreePassRewards.Select(static (reward, step) => new PassRewardData(PassStepPoint * (step + 1), [reward], [Songpyeon(PassPremiumSongpyeon)]))]);

    private static EventCurrencyShop CreateCurrencyShop(EventServices services) => new(services, ItemTrace.ChuseokCurrencyShopPurchase,
        ForSongpyeon("gold_2h", 20, -1, Some(Gold_2Hour, 1)),
        ForSongpyeon("spirit_stone_2h", 20, 100, Some(EquipStone_2Hour, 1)),
        ForSongpyeon("energy", 40, 100, Some(Energy, 10)),
        ForSongpyeon("pickaxe", 60, 50, Some(MinePickaxe, 10), ViewLocale.DungeonMine),
        ForSongpyeon("blueprint", 180, 30, Some(EquipmentRecipe, 3)),
        ForSongpyeon("legend_key", 60, 40, Some(EquipLegendaryKey, 1)),
        ForSongpyeon("rune_scroll", 180, 40, Some(RunePickaxe, 1), ViewLocale.CharacterRune),
        ForSongpyeon("artifact_stone", 100, 30, Some(ArtifactUpgradeStone, 10), ViewLocale.UpgradeArtifact),
        ForSongpyeon("artifact_box_gold", 500, 10, Boxes(ArtifactBoxTier.Gold, 1), ViewLocale.UpgradeArtifact),
        ForSongpyeon("artifact_select_box_ss", 5000, 5, Some(Artifact_SelectBoxSS, 1), ViewLocale.UpgradeArtifact),
        ForSongpyeon("equip_select_box_s", 10000, 2, Some(EquipSelectionTicketS, 1)),
        ForSongpyeon("rune_select_box_ss", 30000, 2, Some(RuneSelectBox_SS, 1), ViewLocale.CharacterRune));

    private static EventPackageShop CreatePackages(EventServices services) => new(services, ItemTrace.ChuseokPackageShop,
        Package("free", 0, 1, ResetCycle.Daily, Some(Gem, 50), new EventCurrencyItem(EventCurrencyType.ChuseokHarvestCharge, 10)),
        Package("daily", 3300, 1, ResetCycle.Daily, Some(Gem, 600), Some(EquipLegendaryKey, 5), Some(Energy, 100), Songpyeon(300)),
        HarvestPack(1, 7000, gems: 1500, runePickaxes: 5, keys: 10, boxes: 1, songpyeon: 700),
        HarvestPack(2, 14000, gems: 3000, runePickaxes: 10, keys: 20, boxes: 2, songpyeon: 1500),
        HarvestPack(3, 29000, gems: 6000, runePickaxes: 20, keys: 30, boxes: 4, songpyeon: 3200),
        HarvestPack(4, 75000, gems: 16000, runePickaxes: 50, keys: 50, boxes: 10, songpyeon: 7500),
        HarvestPack(5, 150000, gems: 34000, runePickaxes: 100, keys: 80, boxes: 25, songpyeon: 16000))
    {
        // The field is closed by then, so no charges.
        OffersAfterEvent = [Package("free", 0, 1, ResetCycle.Daily, Some(Gem, 50))],
    };

    private static ShopModel HarvestPack(int number, int price, int gems, int runePickaxes, int keys, int boxes, int songpyeon) =>
        Package("pack_" + number, price, 3, WholeSeason,
            Some(Gem, gems), Some(RunePickaxe, runePickaxes), Some(EquipLegendaryKey, keys), Boxes(ArtifactBoxTier.Gold, boxes), Songpyeon(songpyeon));

    private static ShopModel Package(string name, int price, int buyMax, ResetCycle cycle, params ItemBase[] rewards) =>
        new("zv_event_harvest_" + name, rewards) { Price = price, BuyMax = buyMax, ResetCycle = cycle };

    private static ShopModel ForSongpyeon(string name, int price, int buyMax, ItemBase item, ViewLocale usedIn = ViewLocale.None) =>
        new("zv_event_chuseok_shop_" + name, item) { EventCurrencyType = EventCurrencyType.ChuseokSongpyeon, Price = price, BuyMax = buyMax, UsedIn = usedIn };

    private static ItemBase[] SongpyeonAndPoints(int songpyeon, int points) =>
        [Songpyeon(songpyeon), new EventCurrencyItem(EventCurrencyType.ChuseokPassPoint, points)];

    private static EventCurrencyItem Songpyeon(int amount) => new(EventCurrencyType.ChuseokSongpyeon, amount);
}
