namespace Quorvane.Progression;

public sealed partial class EquipmentManager
{
    private MergeStock? _mergeStock;

    private MergeStock Stock => _mergeStock ??= new(_pieces.Values, _promotions.Values);

    /// <summary>Whether the bag holds enough to merge that piece.</summary>
    public bool CanMerge(EquipmentItem piece) => Stock.CanMerge(piece);

    /// <summary>Whether the item may be used up to merge that piece.</summary>
    public bool CheckMerge(EquipmentItem target, EquipmentItem ingredient) => !ingredient.IsLocked && FitsMerge(target, ingredient);

    /// <summary>Whether the item fits the merge of that piece, even if the player has locked it.</summary>
    public bool FitsMerge(EquipmentItem target, EquipmentItem ingredient)
    {
        if (ingredient.IsPromotion)
            return !target.IsTierPromotion && ingredient.SubSlotType == target.SubSlotType && ingredient.Tier == target.Tier;
        if (ingredient.Id == target.Id || !Owns(ingredient) || ingredient.Tier != target.Tier)
            return false;
        return target.IsTierPromotion
            ? ingredient.EquipmentKey == target.EquipmentKey && ingredient.Grade == target.Grade
            : ingredient.SubSlotType == target.SubSlotType && ingredient.Grade == 0;
    }

    /// <summary>
    /// Raises a piece's grade or tier by using up exactly as many ingredients as it needs, each a piece or one of a stack. Returns the new piece, which
    /// keeps the old one's levels and slot, and the refund for the ingredients' levels.
    /// </summary>
    public (EquipmentItem Merged, List<ItemBase> Refund)? Merge(EquipmentItem target, IReadOnlyList<EquipmentItem> ingredients)
    {
        if (!Owns(target) || target.IsMaxTier || ingredients.Count != target.TierUpIngredientCount || !AreAvailable(target, ingredients))
            return null;
        var wasEquipped = target.IsEquipped;
        var refund = ingredients.SelectMany(GetLevelDownPrice).ToList();
        itemManager.Use([target, .. ingredients.Select(TakeOne)], ActionLogType.Upgrade, ActionLogDetailType.Use, ItemTrace.EquipmentMerge);
        if (refund.Count > 0)
            refund = itemManager.Add(refund, ActionLogType.Upgrade, ActionLogDetailType.Acquire, ItemTrace.EquipmentMerge, isMerge: true);
        var upgraded = GenerateDummyNextTier(target);
        var merged = (EquipmentItem)itemManager.Add(upgraded, ActionLogType.Upgrade, ActionLogDetailType.Acquire, ItemTrace.EquipmentMerge)[0];
        merged.CopyFrom(upgraded);
        if (wasEquipped)
            Equip(merged);
        if (_save.UndoneMerges > 0)
            _save.UndoneMerges--;
        else
            questManager.UpdateProgress(QuestType.EquipmentUpgrade, 1);
        _merged.OnNext((target, merged));
        return (merged, refund);
    }

    /// <summary>Whether MergeAll would merge anything.</summary>
    public bool CanMergeAll => EqualPieces().Any(static group => group.Count > group[0].TierUpIngredientCount);

    /// <summary>Merges equal pieces below tier A, keeping those worn or with the highest level. Returns what to show.</summary>
    public List<ItemBase> MergeAll()
    {
        var displayItems = new List<ItemBase>();
        foreach (var group in EqualPieces().ToList())
        {
            var needed = group[0].TierUpIngredientCount;
            for (var mergeIndex = 0; mergeIndex < group.Count / (needed + 1); mergeIndex++)
            {
                if (Merge(group[mergeIndex], group.GetRange(group.Count - (mergeIndex + 1) * needed, needed)) is { } result)
                    itemManager.MakeTotalItemBase(displayItems, [result.Merged, .. result.Refund], isMerge: true);
            }
        }
        return displayItems;
    }

    /// <summary>Previews the piece after its next merge; nobody owns it.</summary>
    public static EquipmentItem GenerateDummyNextTier(EquipmentItem piece)
    {
        var next = (EquipmentItem)piece.Clone();
        next.TierUp();
        return next;
    }

    private IEnumerable<List<EquipmentItem>> EqualPieces() => _pieces.Values.Where(static piece => piece.Tier < Tier.A && !piece.IsLocked)
        .GroupBy(static piece => (piece.EquipmentKey, piece.Tier))
        .Select(static group => group.OrderByDescending(static piece => piece.IsEquipped).ThenByDescending(static piece => piece.Level).ToList());

    private static EquipmentItem TakeOne(EquipmentItem ingredient) =>
        ingredient.IsPromotion ? (EquipmentItem)ingredient.Clone(1) : ingredient;

    private bool AreAvailable(EquipmentItem target, IReadOnlyList<EquipmentItem> ingredients)
    {
        var pieces = ingredients.Where(ingredient => !ingredient.IsPromotion).ToList();
        return ingredients.All(ingredient => CheckMerge(target, ingredient))
            && pieces.DistinctBy(piece => piece.Id).Count() == pieces.Count
            && ingredients.Count - pieces.Count <= (GetPromotion(target.SubSlotType, target.Tier)?.Amount ?? 0);
    }
}
