namespace Quorvane.Progression;

/// <summary>What the bag offers for merging, counted by kind. Excludes locked pieces, and worn ones as ingredients.</summary>
internal sealed class MergeStock
{
    private readonly List<EquipmentItem> _pieces;
    private readonly Dictionary<(EquipmentKey, Tier, int), int> _equalPieces;
    private readonly Dictionary<(EquipmentSlotType, Tier), int> _ingredients;

    public MergeStock(IEnumerable<EquipmentItem> pieces, IEnumerable<EquipmentItem> promotions)
    {
        _pieces = [.. pieces.Where(piece => !piece.IsLocked && !piece.IsMaxTier)];
        var free = _pieces.FindAll(static piece => !piece.IsEquipped);
        _equalPieces = free.CountBy(KindOf).ToDictionary();
        _ingredients = free.Where(static piece => piece.Grade == 0).CountBy(PlaceOf).ToDictionary();
        foreach (var stack in promotions)
            _ingredients[PlaceOf(stack)] = _ingredients.GetValueOrDefault(PlaceOf(stack)) + (int)stack.Amount;
    }

    /// <summary>Whether to show the merge badge. Grades above the first need one ingredient to spare.</summary>
    public bool HasMergeItem => _pieces.Exists(piece => CountFor(piece) >= piece.TierUpIngredientCount + (IsIngredientKind(piece) ? 0 : 1));

    public bool CanMerge(EquipmentItem piece) => !piece.IsLocked && !piece.IsMaxTier && CountFor(piece) >= piece.TierUpIngredientCount;

    private static (EquipmentKey, Tier, int) KindOf(EquipmentItem piece) => (piece.EquipmentKey, piece.Tier, piece.Grade);

    private static (EquipmentSlotType, Tier) PlaceOf(EquipmentItem piece) => (piece.SubSlotType, piece.Tier);

    /// <summary>Whether the piece is itself of the kind that its merge uses up.</summary>
    private static bool IsIngredientKind(EquipmentItem piece) => piece.IsTierPromotion || piece.Grade == 0;

    private int CountFor(EquipmentItem piece) => (piece.IsTierPromotion
        ? _equalPieces.GetValueOrDefault(KindOf(piece))
        : _ingredients.GetValueOrDefault(PlaceOf(piece))) - (IsIngredientKind(piece) && !piece.IsEquipped ? 1 : 0);
}
