namespace Quorvane.Combat;

// What monsters ask of their battle.
public partial interface IBattle
{
    /// <summary>Markers of monsters that are about to appear.</summary>
    List<MonsterSpawner> Spawner { get; }

    /// <summary>Skills that this stage gives to all of its monsters, and to its bosses.</summary>
    IReadOnlyList<MonsterSkillData> ChapterSkills => [];

    IReadOnlyList<MonsterSkillData> BossSkills => [];

    /// <summary>The share by which the account raises the chance of lucky coins.</summary>
    float LuckyCoinBonus => 0;

    /// <summary>Idle income of this chapter; treasure chests hold a share of it.</summary>
    int GoldPerHour => 0;

    /// <summary>The data row of a monster; null if unknown.</summary>
    MonsterDataTable? GetMonsterStatTable(MonsterKey key);

    /// <summary>Puts a monster on the field at once; null if its template is unknown.</summary>
    /// <param name="showSpawnFX">Unused: monsters always flash when they appear.</param>
    Monster? Spawn(string assetName, CharacterType type, int monsterLevel, Vector3 spawnPos, float size, bool showSpawnFX) =>
        MonsterSpawner.Create(this, assetName, type, monsterLevel, spawnPos, size);
}

/// <summary>A battle in which the hero breaks chests that summon monsters.</summary>
public interface IArsenalBattle : IBattle
{
    float BattleRemainTime { get; }

    Vector3 GetBattleModeSpawnPosition(Vector3 centerPos, CharacterType spawnType, float min, float max, bool isLimitEdge);

    /// <summary>Marks where a monster will appear; without a fixed kind the stage chooses one.</summary>
    void SpawnLogic(int chapter, int level, Vector3 spawnPos, CharacterType spawnType, float spawnDelay, MonsterKey fixedKey = MonsterKey.None);

    void SpawnChestProtector(Vector3 spawnPos, int count);

    /// <summary>Counts broken chests, for the goal and for the battle's mission.</summary>
    void MinusObjectCount(int count);
}

/// <summary>A battle in which the hero defends a chest.</summary>
public interface IGoldTempleBattle : IBattle
{
    GoldTempleChest? GoldTempleChest { get; }
}

/// <summary>A battle against one boss that comes back stronger each time.</summary>
public interface IRuneBattle : IBattle
{
    /// <summary>Seconds that the boss's defeats can still add to the battle, one each.</summary>
    int RemainMaxLevel { get; set; }

    float BattleTime { get; set; }
    float BattleRemainTime { get; set; }
}
