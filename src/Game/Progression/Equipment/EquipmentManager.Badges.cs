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
    private IDisposable? _currencyDisposable;

    /// <summary>Thousands of pieces may arrive at once, so the bag is only scanned when a badge is read.</summary>
    private bool _hasBagChanged;

    public ReadOnlyReactiveProperty<bool> IsBadgeMerge => RefreshBadge(_isBadgeMerge);

    /// <summary>The bag holds something better.</summary>
    public ReadOnlyReactiveProperty<bool> IsBadgeAutoEquip => RefreshBadge(_isBadgeAutoEquip);

    public ReadOnlyReactiveProperty<bool> OnIsBadge => RefreshBadge(_isBadge);

    public void SetContentLockManager(IContentLockManager contentLockManager) => _contentLockManager = contentLockManager;

    public void CheckBadge()
    {
        CheckBadgeMerge();
        NotifyPiecesChanged();
    }

    public void CheckBadgeMerge() => SetBadge(_isBadgeMerge, () => Stock.HasMergeItem);

    public void CheckBadgeLevelUp() => SetBadge(_isBadgeLevelUp, () => _equipped.Any(piece => piece is not null && CanPayUpgrade(piece)));

    public void CheckBadgeEquipped()
    {
        SetBadge(_isBadgeEquipped, () => _pieces.Values.Any(piece => GetSlotEquipment(piece.SubSlotType) is null));
        SetBadge(_isBadgeAutoEquip, () => EquipmentSlotTypeHelper.AllValidTypes.Any(slot => GetAutoEquipCandidate(slot) is not null));
    }

    /// <summary>Whether the next level, or the ascension that unlocks more, is affordable.</summary>
    public bool CanPayUpgrade(EquipmentItem piece) => piece.IsMaxLevel
        ? piece.CanAscension && itemManager.CheckAmount(CurrencyType.EquipmentRecipe, piece.AscensionPrice)
        : itemManager.CheckAmount(CurrencyType.UpgradeStone, piece.LevelUpPrice);

    private ReactiveProperty<bool> RefreshBadge(ReactiveProperty<bool> badge)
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

    private void SetBadge(ReactiveProperty<bool> badge, Func<bool> condition)
    {
        badge.Value = _contentLockManager?.IsLocked(ViewLocale.Character) is not true && condition();
        _isBadge.Value = _isBadgeLevelUp.Value || _isBadgeMerge.Value || _isBadgeEquipped.Value;
    }
}
