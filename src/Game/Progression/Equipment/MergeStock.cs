namespace Quorvane.Progression;

/// <summary>What a bag holds for merging, counted by kind. Locked pieces take no part.</summary>
internal sealed class MergeStock
{
    private readonly List<EquipmentItem> _pieces;
    private readonly Dictionary<(EquipmentKey, Tier, int), int> _equalPieces;
    private readonly Dictionary<(EquipmentSlotType, Tier), int> _ingredients;

    public MergeStock(IEnumerable<EquipmentItem> pieces, IEnumerable<EquipmentItem> promotions)
    {
        _pieces = [.. pieces.Where(piece => !piece.IsLocked && !piece.IsMaxTier)];
        _equalPieces = _pieces.CountBy(KindOf).ToDictionary();
        _ingredients = _pieces.Where(piece => piece.Grade == 0).CountBy(PlaceOf).ToDictionary();
        foreach (var stack in promotions)
            _ingredients[PlaceOf(stack)] = _ingredients.GetValueOrDefault(PlaceOf(stack)) + (int)stack.Amount;
    }

    /// <summary>Whether the badge shall point to merging. Grades above the first need one ingredient to spare.</summary>
    public bool HasMergeItem => _pieces.Any(piece => CountFor(piece) > piece.TierUpIngredientCount);

    public bool CanMerge(EquipmentItem piece)
    {
        var isCounted = piece.IsTierPromotion || piece.Grade == 0;
        return !piece.IsLocked && !piece.IsMaxTier && CountFor(piece) - (isCounted ? 1 : 0) >= piece.TierUpIngredientCount;
    }

    private static (EquipmentKey, Tier, int) KindOf(EquipmentItem piece) => (piece.EquipmentKey, piece.Tier, piece.Grade);

    private static (EquipmentSlotType, Tier) PlaceOf(EquipmentItem piece) => (piece.SubSlotType, piece.Tier);

    private int CountFor(EquipmentItem piece) => piece.IsTierPromotion
        ? _equalPieces.GetValueOrDefault(KindOf(piece))
        : _ingredients.GetValueOrDefault(PlaceOf(piece));
}
