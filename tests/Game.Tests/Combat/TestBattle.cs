using Quorvane.Battle;

namespace Quorvane.Tests.Combat;

/// <summary>A battle that only holds what the test puts into it.</summary>
public class TestBattle(SkillManager skills) : IBattle
{
    public BattleContents battleContents { get; set; } = BattleContents.MainStage;
    public int battleLevel { get; set; } = 1;
    public int battleWaveLevel { get; set; }
    public float battleElapsedTime { get; set; }
    public float moveLimitRange => 120;
    public float SpawnDistance => 8;
    public bool moveMode { get; set; }
    public bool isWaitForMove { get; set; }
    public bool isBattleStart { get; set; } = true;
    public bool isBattlePause { get; set; }
    public bool isBattleEnd { get; set; }
    public bool isChallengeMode { get; set; }
    public bool isRecordingMode { get; set; }
    public bool isInfinityHP { get; set; }
    public bool isBerserkMode { get; set; }
    public bool isBottomLocated { get; set; }
    public bool isElitePrimaryTarget { get; set; }
    public bool treatObeliskAsNormal { get; set; }
    public bool isReasonIsDead { get; set; }
    public bool IsAutoPlayMode { get; set; }
    public bool IsPopupOpen { get; set; }
    public SkillManager SkillManager { get; } = skills;
    public EnemyFinder enemyFinder { get; } = new();
    public Player? player { get; set; }
    public List<Character> playerAllies { get; } = [];
    public List<Character> enemies { get; } = [];
    public List<Character> enemyProjectiles { get; } = [];
    public List<Character> chests { get; } = [];
    public List<MonsterSpawner> spawner { get; } = [];
    public IBattleSound? Sound => null;
    public IBattleCamera? Camera => null;
    public IBattleScreen? Screen => null;

    /// <summary>What each kind of fighter begins with.</summary>
    public Dictionary<CharacterType, Dictionary<StatType, BigNumber>> BaseStats { get; } = [];

    /// <summary>Who was killed, in order.</summary>
    public List<(CharacterType Type, Character? Killer)> Kills { get; } = [];

    public bool? WasWon { get; private set; }

    public List<Character> GetOpponents(Character attacker) => playerAllies.Contains(attacker) ? enemies : playerAllies;

    public int GetConvertBattleLevel() => battleLevel;

    public int GetHiddenLuckyPoint() => 0;

    public BigNumber GetNeedPlayerExp(int level) => 100;

    public int GetPlayerMaxLevel(int expandLevel) => 100;

    public IReadOnlyDictionary<StatType, BigNumber> GetBaseStats(CharacterType type, int key) => BaseStats.GetValueOrDefault(type, []);

    public Vector3 ClampToBattleArea(Vector3 position) => position;

    public Vector3 GetRandomPointInCircle(Vector3 center, float radius) => center;

    public void AddMonsterKillCount(Vector3 deadPos, CharacterType type, int monsterLevel, int count, int point, Character? killer) =>
        Kills.Add((type, killer));

    public void DropItem(DropItemType type, Vector3 dropPos, long amount, bool isActivate, bool isAutoGet) { }

    public void DropExp(Vector3 dropPos, int amount, bool isActivate, bool isAutoGet) { }

    public void EndGame(bool isClear, bool isForceEnd, float waitTime) => WasWon = isClear;

    public void ResumeGame(bool smooth) { }

    public void StopResumeRamp() { }

    public void UpdateQuest(QuestType type, int progress) { }

    public void OfferSkillCards(int cardCount) { }
}
