namespace Quorvane.Events;

/// <summary>
/// The harvest board as part of an event. A new tile costs a charge, merging fills a
/// gauge that pays rewards, and harvesting yields crops, which buy land and upgrades.
/// </summary>
public sealed partial class Harvest2048Content : EventContent, IEventDailyResettable, IEventSettlementSource
{
    private readonly EventServices _services;
    private readonly ItemManager _items;
    private readonly EventCurrencyRecharger _recharger;
    private Harvest2048SaveData _saveData = new();

    public Harvest2048Content(EventServices services, Harvest2048Config config, HarvestBinding binding)
    {
        (_services, _items, Config, Binding) = (services, services.Items, config, binding);
        _recharger = new EventCurrencyRecharger(_items, services.Timers, binding.ChargeTimer, Charge, ItemTrace.MinigameHarvestChargeRecovery,
            () => ChargeCap, () => Harvest2048Config.GetChargeIntervalSeconds(_saveData.ChargeSpeedLevel));
    }

    public Harvest2048Config Config { get; }

    public HarvestBinding Binding { get; }

    public EventCurrencyType Charge => Binding.Charge;

    public EventCurrencyType Crop => Binding.Crop;

    public Harvest2048Board Board { get; } = new(Harvest2048Config.BoardSize);

    public long TotalScore => _saveData.TotalScore;
    public int GaugeStage => _saveData.GaugeStage;
    public long GaugeProgress => _saveData.GaugeProgress;
    public long GaugeRequirement => Config.GaugeRequirement(_saveData.GaugeStage);

    /// <summary>What the gauge pays when it is full.</summary>
    public ItemBase GaugeReward => Config.GaugeReward(_saveData.GaugeStage + 1);

    public BigInteger Charges => _items.Get(Charge);
    public int ChargeCap => Config.GetChargeCap(_saveData.MaxChargeLevel);
    public int UnlockPrice => Config.GetUnlockPrice(_saveData.UnlockCount);
    public int AdChargeRemaining => Math.Max(0, Harvest2048Config.AdChargeDailyLimit - _saveData.AdChargeUsedToday);
    public int GemChargeRemaining => Math.Max(0, Config.GemChargeDailyLimit - _saveData.GemChargeBoughtToday);
    public bool CanBuyChargeWithGem => IsActive() && GemChargeRemaining > 0 && (Config.SellsChargesBeforeAds || AdChargeRemaining == 0);
    public int GemChargePrice => Harvest2048Config.GetGemChargePrice(_saveData.GemChargeBoughtToday);

    public override string GetTitle() => Lang.K.main_popup_event_minigame;

    public float GetNextChargeRemainingSeconds() => _services.Timers.GetRemainingTime(Binding.ChargeTimer);

    public int GetUpgradeLevel(Harvest2048UpgradeType type) => type switch
    {
        Harvest2048UpgradeType.AdvancedTile => _saveData.AdvancedTileLevel,
        Harvest2048UpgradeType.MaxCharge => _saveData.MaxChargeLevel,
        _ => _saveData.ChargeSpeedLevel,
    };

    public bool IsUpgradeMaxed(Harvest2048UpgradeType type) => GetUpgradeLevel(type) >= Config.UpgradeMaxLevel;

    public int GetUpgradePrice(Harvest2048UpgradeType type) => Config.GetUpgradePrice(type, GetUpgradeLevel(type));

    public bool CanUpgrade(Harvest2048UpgradeType type) => IsActive() && !IsUpgradeMaxed(type) && _items.CheckAmount(Crop, GetUpgradePrice(type));

    public bool TryUnlock(int index)
    {
        if (!IsActive() || !Board.IsUnlockable(index) || !Pay(UnlockPrice, ItemTrace.MinigameHarvestUnlock))
            return false;
        Board.Unlock(index);
        _saveData.UnlockedMask = Board.UnlockedMask;
        _saveData.UnlockCount++;
        CheckBadge();
        return true;
    }

    public bool TryUpgrade(Harvest2048UpgradeType type)
    {
        if (IsUpgradeMaxed(type))
            Notices.Current?.Toast(Lang.K.main_popup_equip_info_toast_is_maxlevel);
        if (!IsActive() || IsUpgradeMaxed(type) || !Pay(GetUpgradePrice(type), ItemTrace.MinigameHarvestUpgrade))
            return false;
        _ = type switch
        {
            Harvest2048UpgradeType.AdvancedTile => _saveData.AdvancedTileLevel++,
            Harvest2048UpgradeType.MaxCharge => _saveData.MaxChargeLevel++,
            _ => _saveData.ChargeSpeedLevel++,
        };
        _recharger.Resync();
        return true;
    }

    public bool GrantAdCharge()
    {
        if (!IsActive() || AdChargeRemaining == 0)
            return false;
        _saveData.AdChargeUsedToday++;
        AddCharges(Harvest2048Config.AdChargeAmount, ItemTrace.MinigameHarvestAdCharge);
        return true;
    }

    public bool TryBuyChargeWithGem()
    {
        if (!CanBuyChargeWithGem
            || !_items.Use(CurrencyType.Gem, GemChargePrice, ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.MinigameHarvestGemCharge))
            return false;
        _saveData.GemChargeBoughtToday++;
        AddCharges(Config.GemChargeAmount, ItemTrace.MinigameHarvestGemCharge);
        return true;
    }

    public override void CreateSaveData(EventSaveData record)
    {
        _saveData = record.Harvest2048 ??= new Harvest2048SaveData { UnlockedMask = Harvest2048Config.GetStartUnlockedMask() };
        const int cells = Harvest2048Config.BoardSize * Harvest2048Config.BoardSize;
        if (_saveData.Board?.Count != cells)
            _saveData.Board = [.. new int[cells]];
        RemoveImpossibleTiles(_saveData.Board, _saveData.UnlockedMask);
        Board.Bind(_saveData.Board, _saveData.UnlockedMask);
        _recharger.Bind(() => _saveData.ChargeRecoveryTime, time => _saveData.ChargeRecoveryTime = time);
        WatchBalance(_items, Charge);
    }

    public override void ResetSaveData(EventSaveData record, int newVersion) => record.Harvest2048 = new Harvest2048SaveData
    {
        UnlockedMask = Harvest2048Config.GetStartUnlockedMask(),
        AdChargeUsedToday = _saveData.AdChargeUsedToday,
        GemChargeBoughtToday = _saveData.GemChargeBoughtToday,
        LastDailyResetTime = _saveData.LastDailyResetTime,
    };

    public override void OnVersionResetCompleted() => OnActiveChanged(IsActive());

    public override void OnActiveChanged(bool isActive)
    {
        if (isActive && !_saveData.InitialChargeGranted)
        {
            _saveData.InitialChargeGranted = true;
            if (Charges < ChargeCap)
                AddCharges(ChargeCap - Charges, ItemTrace.MinigameHarvestChargeRecovery);
        }
        _recharger.SetActive(isActive);
    }

    public void DailyReset(long resetTime)
    {
        if (_saveData.LastDailyResetTime < resetTime)
            (_saveData.LastDailyResetTime, _saveData.AdChargeUsedToday, _saveData.GemChargeBoughtToday) = (resetTime, 0, 0);
    }

    public override void Dispose()
    {
        _recharger.Dispose();
        base.Dispose();
    }

    protected override bool HasBadge() => Charges > 0 && Board.HasRoom;

    private bool Pay(int crops, ItemTrace trace) => _items.CheckAmount(Crop, crops, showNotice: true)
        && _items.Use(Crop, crops, ActionLogType.Action, ActionLogDetailType.Use, trace);

    private void AddCharges(BigInteger amount, ItemTrace trace) =>
        _items.Add(Charge, amount, ActionLogType.Reward, ActionLogDetailType.Reward, trace);
}
