namespace Quorvane.Progression;

public sealed partial class EquipmentManager
{
    /// <summary>A worn piece can be upgraded.</summary>
    private readonly ReactiveProperty<bool> _isBadgeLevelUp = new();

    private readonly ReactiveProperty<bool> _isBadgeMerge = new();

    /// <summary>A slot is empty though there is a piece for it.</summary>
    private readonly ReactiveProperty<bool> _isBadgeEquipped = new();

    private readonly ReactiveProperty<bool> _isBadgeAutoEquip = new();
    private readonly ReactiveProperty<bool> _isBadge = new();
    private IContentLockManager? _contentLockManager;
    private IDisposable? _disposableCurrency;

    public ReadOnlyReactiveProperty<bool> IsBadgeMerge => _isBadgeMerge;

    /// <summary>There is something better than what is worn.</summary>
    public ReadOnlyReactiveProperty<bool> IsBadgeAutoEquip => _isBadgeAutoEquip;

    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    public void SetContentLockManager(IContentLockManager contentLockManager) => _contentLockManager = contentLockManager;

    public void CheckBadge()
    {
        CheckBadgeMerge();
        WornChanged();
    }

    public void CheckBadgeMerge() => Set(_isBadgeMerge, () => Stock.HasMergeItem);

    public void CheckBadgeLevelUp() => Set(_isBadgeLevelUp, () => _equipped.Any(piece => piece is not null && CanPayUpgrade(piece)));

    public void CheckBadgeEquipped()
    {
        Set(_isBadgeEquipped, () => _pieces.Values.Any(piece => GetSlotEquipment(piece.SubSlotType) is null));
        Set(_isBadgeAutoEquip, () => EquipmentSlotTypeHelper.AllValidTypes.Any(slot => GetAutoEquipCandidate(slot) is not null));
    }

    /// <summary>Whether the next level, or the ascension that opens further ones, is affordable.</summary>
    public bool CanPayUpgrade(EquipmentItem piece) => piece.IsMaxLevel
        ? piece.CanAscension && itemManager.CheckAmount(CurrencyType.EquipmentRecipe, piece.AscensionPrice)
        : itemManager.CheckAmount(CurrencyType.UpgradeStone, piece.LevelUpPrice);

    private void Set(ReactiveProperty<bool> badge, Func<bool> isTrue)
    {
        badge.Value = _contentLockManager?.IsLocked(ViewLocale.Character) is not true && isTrue();
        _isBadge.Value = _isBadgeLevelUp.Value || _isBadgeMerge.Value || _isBadgeEquipped.Value;
    }
}
