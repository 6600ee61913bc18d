namespace Quorvane.Economy;

/// <summary>Regenerates energy one point at a time up to the maximum, and limits how much can be bought each day.</summary>
public sealed class EnergyManager : ISaveHandler, IDailyResetHandler
{
    public const int MaxBuyAd = 2;
    public const int MaxBuyGem = 2;
    public const int MaxEnergy = 30;
    public const float BaseEnergyRecoveryTime = 1200;

    private readonly AbilityManager _abilityManager;
    private readonly ItemManager _itemManager;
    private readonly TimedRecovery _recovery;
    private readonly ReactiveProperty<int> _maxEnergy = new(MaxEnergy);
    private IDisposable? _subscriptions;
    private EnergySaveData? _saveData;

    public EnergyManager(AbilityManager abilityManager, ItemManager itemManager, TimerManager timerManager)
    {
        (_abilityManager, _itemManager) = (abilityManager, itemManager);
        _recovery = new TimedRecovery(timerManager, TimerManager.TimerType.EnergyRecovery, () => GetMaxEnergy() - itemManager.Get(CurrencyType.Energy),
            GetEnergyRecoveryTime, (points, isAway) => itemManager.Add(CurrencyType.Energy, points, ActionLogType.Reward, ActionLogDetailType.Reward,
                isAway ? ItemTrace.EnergyRecoveryOffline : ItemTrace.EnergyRecovery));
    }

    public ReadOnlyReactiveProperty<int> OnMaxEnergy => _maxEnergy;

    public int GetMaxEnergy() => (int)MathF.Round(MaxEnergy + _abilityManager.ValueOf(AbilityType.MaxEnergy));

    /// <summary>Seconds per point.</summary>
    public float GetEnergyRecoveryTime()
    {
        var reduction = _abilityManager.ValueOf(AbilityType.EnergyRecovery) + StatCalculator.GetStat(StatType.EnergyRecovery).ToFloat();
        return Math.Max(1, MathF.Round((1 - reduction) * BaseEnergyRecoveryTime, 2));
    }

    /// <summary>Ad-paid purchases left today.</summary>
    public int GetRemainBuyAd() => _saveData?.RemainAD ?? 0;

    public int GetRemainBuyGem() => _saveData?.RemainGem ?? 0;

    public void UseRemainAd()
    {
        if (_saveData is { RemainAD: > 0 })
            _saveData.RemainAD--;
    }

    public void UseRemainGem()
    {
        if (_saveData is { RemainGem: > 0 })
            _saveData.RemainGem--;
    }

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        var playData = saveData.PlayDataExt;
        if (playData.Energy is null)
        {
            playData.Energy = new EnergySaveData { RecoveryTime = -1 };
            _itemManager.Add(CurrencyType.Energy, MaxEnergy, ActionLogType.Reward, ActionLogDetailType.Acquire, ItemTrace.InitEnergy);
        }
        _saveData = playData.Energy;
        _recovery.Bind(() => playData.Energy.RecoveryTime, startTime => playData.Energy.RecoveryTime = startTime);
        _recovery.StartOnNextTick();
        _subscriptions?.Dispose();
        _subscriptions = Disposable.Combine(
            Observe(AbilityType.MaxEnergy, _ => _maxEnergy.Value = GetMaxEnergy()),
            Observe(AbilityType.EnergyRecovery),
            _itemManager.SubscribeCurrency(CurrencyType.Energy, _ => _recovery.Refresh()));
    }

    public void DailyReset(long resetTime)
    {
        if (_saveData is null || _saveData.ResetTime >= resetTime)
            return;
        _saveData.ResetTime = resetTime;
        _saveData.RemainAD = MaxBuyAd;
        _saveData.RemainGem = MaxBuyGem;
    }

    public void Dispose()
    {
        _subscriptions?.Dispose();
        _saveData = null;
    }

    private IDisposable Observe(AbilityType type, Action<float>? onNext = null) =>
        _abilityManager.GetAbilityObserver(type)?.Subscribe(value =>
        {
            onNext?.Invoke(value);
            _recovery.Refresh();
        }) ?? Disposable.Empty;
}
