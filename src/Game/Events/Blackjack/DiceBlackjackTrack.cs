using static Quorvane.Core.CurrencyType;

namespace Quorvane.Events;

/// <summary>The rewards for dice blackjack points.</summary>
internal static class DiceBlackjackTrack
{
    public static IReadOnlyList<EventRewardTrackSlotData> Slots { get; } =
    [
        Some(Energy, 15), Some(MinePickaxe, 10), Some(EquipLegendaryKey, 1), Some(ArtifactUpgradeStone, 20), Some(Energy, 15),
        Some(MinePickaxe, 10), Boxes(ArtifactBoxTier.Unknown, 3), Some(EquipmentRecipe, 1), Some(EquipLegendaryKey, 1), Some(EquipLegendaryKey, 3),
        Some(ArtifactUpgradeStone, 20), Some(Energy, 15), Some(MinePickaxe, 10), Some(EquipLegendaryKey, 1), Some(ArtifactUpgradeStone, 20),
        Some(Energy, 15), Boxes(ArtifactBoxTier.Unknown, 3), Some(EquipmentRecipe, 1), Some(MinePickaxe, 10), Boxes(ArtifactBoxTier.Gold, 1),
        Some(EquipLegendaryKey, 1), Some(ArtifactUpgradeStone, 20), Some(Energy, 15), Some(MinePickaxe, 10), Some(EquipLegendaryKey, 1),
        Some(ArtifactUpgradeStone, 20), Boxes(ArtifactBoxTier.Unknown, 3), Some(EquipmentRecipe, 1), Some(Energy, 15),
        ByLap((RunePickaxe, 3), (RunePickaxe, 5), (EquipSummonTicketA, 1), (RunePickaxe, 8)),
        Some(MinePickaxe, 10), Some(EquipLegendaryKey, 1), Some(ArtifactUpgradeStone, 20), Some(Energy, 15), Some(MinePickaxe, 10),
        Some(EquipLegendaryKey, 1), Boxes(ArtifactBoxTier.Unknown, 3), Some(EquipmentRecipe, 1), Some(EquipmentRecipe, 3),
        ByLap((RunePickaxe, 15), (EquipLegendaryKey, 30), (EquipSummonTicketS, 1), (RunePickaxe, 15), (EquipLegendaryKey, 30), (EquipSummonTicketS, 1),
            (RunePickaxe, 15), (EquipLegendaryKey, 30), (EquipSummonTicketS, 1), (EquipSelectionTicketS, 1), (RuneShopCoin, 300)),
    ];

    private static EventRewardTrackSlotData Some(CurrencyType type, int amount) => new() { Options = [new RewardData(type, amount)] };

    private static EventRewardTrackSlotData Boxes(ArtifactBoxTier tier, int amount) => new()
    {
        Options = [new RewardData(ItemType.ArtifactBox, tier.ToString(), amount, Tier.None, 0)],
        ApplyLapMultiplier = false,
    };

    private static EventRewardTrackSlotData ByLap(params ReadOnlySpan<(CurrencyType Type, int Amount)> rewards)
    {
        var slot = new EventRewardTrackSlotData { RewardsByLap = [] };
        foreach (var (type, amount) in rewards)
            slot.RewardsByLap.Add(new RewardData(type, amount));
        return slot;
    }
}
