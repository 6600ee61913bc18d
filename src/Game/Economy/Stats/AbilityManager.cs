namespace Quorvane.Economy;

/// <summary>Permanent account bonuses, one value per type. They only ever grow.</summary>
public sealed class AbilityManager(StatManager statManager) : IItemHandler
{
    private readonly OrderedDictionary<AbilityType, ItemAbility> _abilities = [];
    private readonly Dictionary<AbilityType, ReactiveProperty<float>> _abilityObservers = [];

    public ItemType ItemType => ItemType.Ability;

    public IReadOnlyDictionary<AbilityType, ItemAbility> Abilities => _abilities;

    public ItemAbility? GetAbility(AbilityType type) => _abilities.GetValueOrDefault(type);

    /// <summary>0 before the save is bound.</summary>
    public float ValueOf(AbilityType type) => GetAbility(type)?.Stat ?? 0;

    /// <summary>Null before the save is bound.</summary>
    public Observable<float>? GetAbilityObserver(AbilityType type) => _abilityObservers.GetValueOrDefault(type);

    /// <summary>Returns what was granted, not the new total.</summary>
    public List<ItemBase> Add(ItemBase item)
    {
        if (item is ItemAbility ability)
            AddValue(ability.SubType, ability.Stat);
        return [item];
    }

    public List<ItemBase> Add(RewardData reward) => ConvertToDisplayItem(reward) is { } ability ? Add(ability) : [];

    public void Use(ItemBase item)
    {
    }

    public void UndoAdd(ItemBase stored)
    {
        if (stored is ItemAbility ability)
            AddValue(ability.SubType, -ability.Stat);
    }

    public ItemBase? ConvertToDisplayItem(RewardData item) =>
        item.ItemType == ItemType.Ability && Enum.TryParse<AbilityType>(item.SubType, ignoreCase: true, out var type)
            ? new ItemAbility(type, item.Amount.ToFloat())
            : null;

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        var saved = (saveData.PlayData.Ability ??= new AbilitySaveData()).Abilities;
        foreach (var type in Enum.GetValues<AbilityType>())
        {
            if (!saved.Exists(ability => ability.SubType == type))
                saved.Add(new ItemAbility(type, 0));
        }
        foreach (var ability in saved)
        {
            _abilities[ability.SubType] = ability;
            _abilityObservers[ability.SubType] = new ReactiveProperty<float>(ability.Stat);
        }
    }

    public void Dispose()
    {
        foreach (var observer in _abilityObservers.Values)
            observer.Dispose();
        _abilityObservers.Clear();
        _abilities.Clear();
    }

    private void AddValue(AbilityType type, float value)
    {
        if (!_abilities.TryGetValue(type, out var ability))
            _abilities[type] = ability = new ItemAbility(type, 0);
        ability.Add(value);
        statManager.ScheduleUpdate();
        if (_abilityObservers.TryGetValue(type, out var observer))
            observer.Value = ability.Stat;
    }
}
