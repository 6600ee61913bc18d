namespace Quorvane.Progression;

public sealed partial class EquipmentManager
{
    /// <summary>A worn piece can be upgraded.</summary>
    private readonly ReactiveProperty<bool> _isBadgeLevelUp = new();

    private readonly ReactiveProperty<bool> _isBadgeMerge = new();

    /// <summary>An empty slot could be filled.</summary>
    private readonly ReactiveProperty<bool> _isBadgeEquipped = new();

    private readonly ReactiveProperty<bool> _isBadgeAutoEquip = new();
    private readonly ReactiveProperty<bool> _isBadge = new();
    private IContentLockManager? _contentLockManager;
    private IDisposable? _disposableCurrency;

    /// <summary>Thousands of pieces may arrive at once, so the bag is only scanned when a badge is read.</summary>
    private bool _hasBagChanged;

    public ReadOnlyReactiveProperty<bool> IsBadgeMerge => Current(_isBadgeMerge);

    /// <summary>The bag holds something better.</summary>
    public ReadOnlyReactiveProperty<bool> IsBadgeAutoEquip => Current(_isBadgeAutoEquip);

    public ReadOnlyReactiveProperty<bool> OnIsBadge => Current(_isBadge);

    public void SetContentLockManager(IContentLockManager contentLockManager) => _contentLockManager = contentLockManager;

    public void CheckBadge()
    {
        CheckBadgeMerge();
        PiecesChanged();
    }

    public void CheckBadgeMerge() => Set(_isBadgeMerge, () => Stock.HasMergeItem);

    public void CheckBadgeLevelUp() => Set(_isBadgeLevelUp, () => _equipped.Any(piece => piece is not null && CanPayUpgrade(piece)));

    public void CheckBadgeEquipped()
    {
        Set(_isBadgeEquipped, () => _pieces.Values.Any(piece => GetSlotEquipment(piece.SubSlotType) is null));
        Set(_isBadgeAutoEquip, () => EquipmentSlotTypeHelper.AllValidTypes.Any(slot => GetAutoEquipCandidate(slot) is not null));
    }

    /// <summary>Whether the next level, or the ascension that unlocks more, is affordable.</summary>
    public bool CanPayUpgrade(EquipmentItem piece) => piece.IsMaxLevel
        ? piece.CanAscension && itemManager.CheckAmount(CurrencyType.EquipmentRecipe, piece.AscensionPrice)
        : itemManager.CheckAmount(CurrencyType.UpgradeStone, piece.LevelUpPrice);

    private ReactiveProperty<bool> Current(ReactiveProperty<bool> badge)
    {
        if (_hasBagChanged)
        {
            _hasBagChanged = false;
            CheckBadgeMerge();
            CheckBadgeEquipped();
            // Opening the first equipment box unlocks the hero's screen, and with it this badge.
            CheckBadgeLevelUp();
        }
        return badge;
    }

    private void Set(ReactiveProperty<bool> badge, Func<bool> condition)
    {
        badge.Value = _contentLockManager?.IsLocked(ViewLocale.Character) is not true && condition();
        _isBadge.Value = _isBadgeLevelUp.Value || _isBadgeMerge.Value || _isBadgeEquipped.Value;
    }
}
