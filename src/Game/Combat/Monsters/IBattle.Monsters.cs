namespace Quorvane.Combat;

// What monsters ask of their battle.
public partial interface IBattle
{
    /// <summary>Markers of monsters that are about to appear.</summary>
    List<MonsterSpawner> spawner { get; }

    /// <summary>Skills that this stage gives to all of its monsters, and to its bosses.</summary>
    IReadOnlyList<MonsterSkillData> ChapterSkills => [];

    IReadOnlyList<MonsterSkillData> BossSkills => [];

    /// <summary>The account's abilities; none where they don't count.</summary>
    AbilityManager? abilityManager => null;

    /// <summary>Puts a monster on the field at once; none where nobody knows its template.</summary>
    Monster? Spawn(string assetName, CharacterType type, int monsterLevel, Vector3 spawnPos, float size, bool showSpawnFX) =>
        MonsterSpawner.Create(this, assetName, type, monsterLevel, spawnPos, size);
}
