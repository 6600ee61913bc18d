namespace Quorvane.Battle;

/// <summary>What all dungeons share: each spawns monsters by its own rules, and teaches new players to walk.</summary>
public abstract class DungeonBattleManager(BattleServices services) : BattleManager(services)
{
    private const float SecondsPerLevel = 10;

    protected override void SpawnMonsters()
    {
    }

    /// <summary>Opens the field: from now on the player steers the hero.</summary>
    protected void LetHeroWalk(float diameter)
    {
        MoveMode = true;
        SetMoveLimit(diameter);
        MagneticField.Instance?.ShowEdge(diameter);
        StartRoutine(TeachWalking());
    }

    /// <summary>Makes monsters stronger with time. Call every frame.</summary>
    protected void UpdateMonsterLevel() => BattleWaveLevel = (int)(BattleElapsedTime / SecondsPerLevel);

    /// <summary>Spawns a monster that is as strong as this dungeon's level demands.</summary>
    protected void SpawnAt(Vector3 position, CharacterType type, int monsterLevel = 0, float delay = 0) =>
        SpawnLogic(BattleLevel, monsterLevel, position, type, delay);
}
