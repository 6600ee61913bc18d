namespace Quorvane.Economy;

/// <summary>
/// Energy comes back one point after another while there is less than the maximum. Points are counted from a stored
/// moment, never by the timer alone, so that time with the game closed or the computer asleep counts to the second.
/// </summary>
public sealed class EnergyManager(AbilityManager abilityManager, ItemManager itemManager, TimerManager timerManager)
    : ISaveHandler, IDailyResetHandler
{
    public const int MaxBuyAd = 2;
    public const int MaxBuyGem = 2;
    public const int MaxEnergy = 30;
    public const float BaseEnergyRecoveryTime = 1200;

    private const long NoRecovery = -1;

    private readonly ReactiveProperty<int> _maxEnergy = new(MaxEnergy);
    private IDisposable? _subscriptions;
    private EnergySavaData? _saveData;
    private bool _isAwayCounted;

    public ReadOnlyReactiveProperty<int> OnMaxEnergy => _maxEnergy;

    private BigInteger Energy => itemManager.Get(CurrencyType.Energy);

    public int GetMaxEnergy() => (int)MathF.Round(MaxEnergy + Ability(AbilityType.MaxEnergy));

    /// <summary>Seconds that one point takes.</summary>
    public float GetEnergyRecoveryTime()
    {
        var saved = Ability(AbilityType.EnergyRecovery) + StatCalculator.GetStat(StatType.EnergyRecovery).ToFloat();
        return Math.Max(1, MathF.Round((1 - saved) * BaseEnergyRecoveryTime, 2));
    }

    /// <summary>Purchases by advertisement left today.</summary>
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
        if (saveData.PlayDataExt is not { } play)
            return;
        if (play.Energy is null)
        {
            play.Energy = new EnergySavaData { RecoveryTime = NoRecovery };
            itemManager.Add(CurrencyType.Energy, MaxEnergy, ActionLogType.Reward, ActionLogDetailType.Acquire, ItemTrace.InitEnergy);
        }
        _saveData = play.Energy;
        // The hero's stats shorten the recovery and are formed after all saves are bound: the timers' first turn counts the time away.
        _isAwayCounted = false;
        timerManager.StartRepeatingTimer(TimerManager.TimerType.EnergyRecovery, 0, CountAway);
        _subscriptions?.Dispose();
        _subscriptions = Disposable.Combine(
            Observe(AbilityType.MaxEnergy, _ => _maxEnergy.Value = GetMaxEnergy()),
            Observe(AbilityType.EnergyRecovery),
            itemManager.SubscribeCurrency(CurrencyType.Energy, _ => Refresh()) ?? Disposable.Empty);
    }

    public void SaveData(SaveData saveData, IStatData statData)
    {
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

    private float Ability(AbilityType type) => abilityManager.GetAbility(type)?.Stat ?? 0;

    private IDisposable Observe(AbilityType type, Action<float>? onNext = null) =>
        abilityManager.GetAbilityObserver(type)?.Subscribe(value =>
        {
            onNext?.Invoke(value);
            Refresh();
        }) ?? Disposable.Empty;

    private void CountAway()
    {
        _isAwayCounted = true;
        Recover(ItemTrace.EnergyRecoveryOffline);
    }

    private void Refresh()
    {
        if (_isAwayCounted)
            Recover(ItemTrace.EnergyRecovery);
    }

    /// <summary>Grants the points that have become due and sets the timer for the next one.</summary>
    private void Recover(ItemTrace trace)
    {
        if (_saveData is not { } save)
            return;
        var missing = GetMaxEnergy() - Energy;
        if (missing.Sign <= 0)
        {
            save.RecoveryTime = NoRecovery;
            timerManager.StopTimer(TimerManager.TimerType.EnergyRecovery);
            return;
        }
        var now = TimeUtils.GetCurrentTime();
        if (save.RecoveryTime < 1 || save.RecoveryTime > now)
            save.RecoveryTime = now;
        var interval = GetEnergyRecoveryTime();
        var milliseconds = (long)(interval * TimeUtils.OneSecondMillisecond);
        var points = BigInteger.Min(missing, (now - save.RecoveryTime) / milliseconds);
        if (points.IsZero)
        {
            timerManager.StartRepeatingTimer(TimerManager.TimerType.EnergyRecovery, interval, Refresh,
                elapsedTime: (now - save.RecoveryTime) / (float)TimeUtils.OneSecondMillisecond);
            return;
        }
        save.RecoveryTime += (long)points * milliseconds;
        // The new balance comes back here, which sets the timer or ends the recovery.
        itemManager.Add(CurrencyType.Energy, points, ActionLogType.Reward, ActionLogDetailType.Reward, trace);
    }
}
