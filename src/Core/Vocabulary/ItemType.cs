namespace Quorvane.Core;

/// <summary>The kind of an item; the item registry routes by it.</summary>
public enum ItemType
{
    None = -1,
    Currency = 0,
    EventCurrency = 1,
    Equipments = 2,

    /// <summary>Spirit stones, made of shards: <see cref="CurrencyType.EquipStone"/>.</summary>
    EquipStone = 3,

    Skills = 4,
    Statue = 5,
    Ability = 6,
    Artifact = 7,
    ArtifactFragment = 8,
    ArtifactBox = 9,
    Content = 10,
    Display = 11,
    SkillCodex = 12,
    Portrait = 13,
    Rune = 14,
    Relic = 15,
}
