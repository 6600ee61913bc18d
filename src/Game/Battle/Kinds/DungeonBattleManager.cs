namespace Quorvane.Battle;

/// <summary>What all dungeons share: monsters come by rules of their own, and who is new there learns to walk.</summary>
public abstract class DungeonBattleManager(BattleServices services) : BattleManager(services)
{
    private const float SecondsPerLevel = 10;

    protected override void SpawnMonsters()
    {
    }

    /// <summary>Opens the field: from now on the player steers the hero.</summary>
    protected void LetHeroWalk(float limit)
    {
        MoveMode = true;
        SetMoveLimit(limit);
        MagneticField.Instance?.ShowEdge(limit);
        StartRoutine(TeachWalking());
    }

    /// <summary>Monsters get stronger with time where every frame asks for it.</summary>
    protected void GrowWithTime() => BattleWaveLevel = (int)(BattleElapsedTime / SecondsPerLevel);

    /// <summary>Lets something appear where and as strong as this dungeon's level wants it.</summary>
    protected void SpawnAt(Vector3 place, CharacterType type, int monsterLevel = 0, float delay = 0) =>
        SpawnLogic(BattleLevel, monsterLevel, place, type, delay);
}
