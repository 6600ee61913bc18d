namespace Quorvane.Progression;

/// <summary>What the bag offers for merging, counted by kind. Excludes locked pieces, and worn ones as ingredients.</summary>
internal sealed class MergeStock
{
    private readonly List<EquipmentItem> _pieces;
    private readonly Dictionary<(EquipmentKey, Tier, int), int> _equalPieceCounts;
    private readonly Dictionary<(EquipmentSlotType, Tier), int> _ingredientCounts;

    public MergeStock(IEnumerable<EquipmentItem> pieces, IEnumerable<EquipmentItem> promotions)
    {
        _pieces = [.. pieces.Where(piece => !piece.IsLocked && !piece.IsMaxTier)];
        var unworn = _pieces.FindAll(static piece => !piece.IsEquipped);
        _equalPieceCounts = unworn.CountBy(KindOf).ToDictionary();
        _ingredientCounts = unworn.Where(static piece => piece.Grade == 0).CountBy(SlotAndTierOf).ToDictionary();
        foreach (var stack in promotions)
            _ingredientCounts[SlotAndTierOf(stack)] = _ingredientCounts.GetValueOrDefault(SlotAndTierOf(stack)) + (int)stack.Amount;
    }

    /// <summary>Whether to show the merge badge. Grades above the first need one ingredient to spare.</summary>
    public bool HasMergeItem => _pieces.Exists(piece => CountIngredients(piece) >= piece.TierUpIngredientCount + (IsIngredientKind(piece) ? 0 : 1));

    public bool CanMerge(EquipmentItem piece) => !piece.IsLocked && !piece.IsMaxTier && CountIngredients(piece) >= piece.TierUpIngredientCount;

    private static (EquipmentKey, Tier, int) KindOf(EquipmentItem piece) => (piece.EquipmentKey, piece.Tier, piece.Grade);

    private static (EquipmentSlotType, Tier) SlotAndTierOf(EquipmentItem piece) => (piece.SubSlotType, piece.Tier);

    /// <summary>Whether the piece is itself of the kind that its merge uses up.</summary>
    private static bool IsIngredientKind(EquipmentItem piece) => piece.IsTierPromotion || piece.Grade == 0;

    private int CountIngredients(EquipmentItem piece) => (piece.IsTierPromotion
        ? _equalPieceCounts.GetValueOrDefault(KindOf(piece))
        : _ingredientCounts.GetValueOrDefault(SlotAndTierOf(piece))) - (IsIngredientKind(piece) && !piece.IsEquipped ? 1 : 0);
}
