namespace Quorvane.Economy;

/// <summary>The playable characters. Every owned one adds to the hero's stats, selected or not.</summary>
public sealed class CharacterManager(ItemManager itemManager, StatManager statManager) : ISaveHandler, IStatHandler
{
    public const CharacterKey DefaultCharacter = CharacterKey.Tuskel;

    private const int LevelUpPrice = 100;

    private const int TierUpPricePerLevel = 5;

    private readonly OrderedDictionary<CharacterKey, CharacterDataContainer> _characters = [];
    private CharacterSaveData? _characterSaveData;
    private StatData? _statData;

    public IReadOnlyList<CharacterDataTable> CharacterDataTables { get; } = DataLoader.DataLoad<CharacterDataTable>("Data/CharacterData");

    public IReadOnlyDictionary<CharacterKey, CharacterDataContainer> Characters => _characters;

    /// <summary>Selects the default character if this one is missing or locked.</summary>
    public void SetSelectedCharacter(CharacterKey key)
    {
        if (_characterSaveData is null || GetOwnedOrDefault(key) is not { } selected)
            return;
        GetCurrentSelectedCharacter()?.SetEquipped(false);
        _characterSaveData.CurrentCharacter = selected.Key;
        selected.SetEquipped(true);
        _statData?.SelectedCharacter = selected;
        statManager.ScheduleUpdate();
    }

    public CharacterDataContainer? GetCurrentSelectedCharacter() => GetOwnedOrDefault(_characterSaveData?.CurrentCharacter ?? DefaultCharacter);

    public (CurrencyType Currency, BigInteger Price) GetRecruitPrice(CharacterDataContainer character) => (CurrencyType.Gem, character.Data.Price);

    /// <summary>Levels that grant a stat cost tier potions instead.</summary>
    public (CurrencyType Currency, BigInteger Price) GetLevelUpPrice(CharacterDataContainer character)
    {
        var nextLevel = character.Level + 1;
        return character.Data.OwnedStats.Exists(stat => stat.Level == nextLevel)
            ? (CurrencyType.TierUpPotion, TierUpPricePerLevel * nextLevel)
            : (CurrencyType.ExpPotion, LevelUpPrice);
    }

    /// <summary>Buys a character; false if already owned or unaffordable.</summary>
    public bool Recruit(CharacterDataContainer character)
    {
        var (currency, price) = GetRecruitPrice(character);
        if (character.IsUnlock || !Pay(currency, price, ItemTrace.CharacterRecruit))
            return false;
        character.Recruit();
        statManager.ScheduleUpdate();
        return true;
    }

    public bool CharacterLevelUp(CharacterKey key)
    {
        if (!_characters.TryGetValue(key, out var character) || character.SaveData is not { IsUnlock: true } record || character.IsMaxLevel)
            return false;
        var (currency, price) = GetLevelUpPrice(character);
        if (!Pay(currency, price, ItemTrace.CharacterUpgrade))
            return false;
        record.Level++;
        statManager.ScheduleUpdate();
        return true;
    }

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        _characterSaveData = saveData.PlayData.Characters ??= new CharacterSaveData();
        _statData = statData as StatData;
        var records = _characterSaveData.CharacterData ??= [];
        _characters.Clear();
        foreach (var row in CharacterDataTables)
        {
            if (!records.TryGetValue(row.Key, out var record))
                records[row.Key] = record = new CharacterData { Level = 1, IsUnlock = row.Key == DefaultCharacter };
            _characters[row.Key] = new CharacterDataContainer(row, record);
        }
        SetSelectedCharacter(_characterSaveData.CurrentCharacter);
    }

    public void CalcStat(UserStatSourceData source, ContentStat contentStat)
    {
        if (source.Characters?.CharacterData is not { } records)
            return;
        foreach (var row in CharacterDataTables)
        {
            if (!records.TryGetValue(row.Key, out var record) || !record.IsUnlock)
                continue;
            foreach (var stat in row.OwnedStats)
            {
                if (record.Level >= stat.Level)
                    contentStat.Character[stat.StatType] = contentStat.Character.GetValueOrDefault(stat.StatType) + stat.Value;
            }
        }
    }

    private CharacterDataContainer? GetOwnedOrDefault(CharacterKey key) =>
        _characters.GetValueOrDefault(key) is { IsUnlock: true } owned ? owned : _characters.GetValueOrDefault(DefaultCharacter);

    private bool Pay(CurrencyType currency, BigInteger price, ItemTrace trace) =>
        itemManager.CheckAmount(currency, price, showNotice: true)
        && itemManager.Use(currency, price, ActionLogType.Upgrade, ActionLogDetailType.Use, trace);
}
