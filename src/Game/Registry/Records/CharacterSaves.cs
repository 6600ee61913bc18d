namespace Quorvane.Registry;

public sealed class CharacterSaveData
{
    public CharacterKey CurrentCharacter { get; set; }
    public Dictionary<CharacterKey, CharacterData>? CharacterData { get; set; }
    public int TalentLevel { get; set; }
    public int TalentExp { get; set; }
    public int ExpTotal { get; set; }
}

public sealed class CharacterData
{
    public bool IsUnlock { get; set; }
    public int Level { get; set; }
    public int Exp { get; set; }
    public List<CharacterAbility> Abilities { get; set; } = [];
}

public sealed class CharacterAbility
{
    public bool IsUnlock { get; set; }
    public int Value { get; set; }
    public Tier Tier { get; set; }
    public StatType Stat { get; set; }
}

public sealed class AbilitySaveData
{
    public List<ItemAbility> Abilities { get; set; } = [];
}
