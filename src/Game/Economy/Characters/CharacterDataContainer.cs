namespace Quorvane.Economy;

/// <summary>A character and the player's progress with it.</summary>
public sealed class CharacterDataContainer(CharacterDataTable data, CharacterData? saveData)
{
    private const int ExpPerLevel = 100;

    public CharacterDataTable Data { get; } = data;
    public CharacterData? SaveData { get; } = saveData;
    public bool IsEquipped { get; private set; }

    public CharacterKey Key => Data.Key;
    public int Level => SaveData?.Level ?? 0;
    public int Exp => SaveData?.Exp ?? 0;

    /// <summary>The next stat that a higher level unlocks.</summary>
    public CharacterOwnedStat? NextOwnedStat => Data.OwnedStats.Where(stat => stat.Level > Level).MinBy(static stat => stat.Level);

    public bool IsMaxLevel => NextOwnedStat is null;

    public bool IsUnlock => SaveData is { IsUnlock: true };
    public IReadOnlyList<CharacterAbility>? Abilities => SaveData?.Abilities;

    private CharacterData Record => SaveData ?? throw new InvalidOperationException($"{Key} has no save record.");

    public void SetEquipped(bool isEquipped)
    {
        IsEquipped = isEquipped;
    }

    /// <summary>Unused by the game; levels come from <see cref="CharacterManager.CharacterLevelUp"/>.</summary>
    public void AddExp(int exp)
    {
        Record.Exp += exp;
        LevelUp();
    }

    /// <summary>Gains at most one level, however much experience there is. Unused by the game, like <see cref="AddExp"/>.</summary>
    public void LevelUp()
    {
        var needed = GetMaxExp();
        if (Record.Exp < needed)
            return;
        Record.Level++;
        Record.Exp -= needed;
    }

    /// <summary>Experience needed for the next level. Unused by the game, like <see cref="AddExp"/>.</summary>
    public int GetMaxExp() => Level * ExpPerLevel;

    public void Recruit()
    {
        Record.IsUnlock = true;
    }

    public string GetCharacterName() => Key is CharacterKey.LesserPanda ? Lang.K.main_battle_lesserpanda : Lang.K.main_battle_tuskel;
}
