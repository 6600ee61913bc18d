namespace Quorvane.Economy;

/// <summary>A character together with what the player has made of it.</summary>
public sealed class CharacterDataContainer(CharacterDataTable data, CharacterData? saveData)
{
    private const int ExpPerLevel = 100;

    public CharacterDataTable Data { get; } = data;
    public CharacterData? SaveData { get; } = saveData;
    public bool IsEquipped { get; private set; }

    public CharacterKey Key => Data.Key;
    public int Level => SaveData?.Level ?? 0;
    public int Exp => SaveData?.Exp ?? 0;

    /// <summary>The next level that brings something, and what that is.</summary>
    public CharacterOwnedStat? NextGift => Data.OwnedStats.Where(stat => stat.Level > Level).MinBy(static stat => stat.Level);

    public bool IsMaxLevel => NextGift is null;

    public bool IsUnlock => SaveData is { IsUnlock: true };
    public IReadOnlyList<CharacterAbility>? Abilities => SaveData?.Abilities;

    private CharacterData Record => SaveData ?? throw new InvalidOperationException($"{Key} has no save record.");

    public void SetEquipped(bool isEquipped)
    {
        IsEquipped = isEquipped;
    }

    /// <summary>Not used by the game, whose heroes rise by <see cref="CharacterManager.CharacterLevelUp"/>.</summary>
    public void AddExp(int exp)
    {
        Record.Exp += exp;
        LevelUp();
    }

    /// <summary>Gains one level at most, however much experience there is. Not used by the game, like <see cref="AddExp"/>.</summary>
    public void LevelUp()
    {
        var needed = GetMaxExp();
        if (Record.Exp < needed)
            return;
        Record.Level++;
        Record.Exp -= needed;
    }

    /// <summary>What the next level takes from the experience. Not used by the game, like <see cref="AddExp"/>.</summary>
    public int GetMaxExp() => Level * ExpPerLevel;

    public void Recruit()
    {
        Record.IsUnlock = true;
    }

    public string GetCharacterName() => Key is CharacterKey.LesserPanda ? Lang.K.main_battle_lesserpanda : Lang.K.main_battle_tuskel;
}
