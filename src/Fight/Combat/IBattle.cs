namespace Quorvane.Combat;

/// <summary>The running battle as its fighters and skills see it; see <see cref="BattleContext"/>.</summary>
public partial interface IBattle
{
    /// <summary>Nothing may call more enemies to the field.</summary>
    const int MaxEnemies = 300;

    BattleContents BattleContents { get; }
    int BattleLevel { get; set; }
    int BattleWaveLevel { get; set; }
    float BattleElapsedTime { get; }

    /// <summary>The diameter of the circle in which the hero may move.</summary>
    float MoveLimitRange { get; }

    float SpawnDistance { get; }

    /// <summary>The player moves the hero instead of aiming.</summary>
    bool MoveMode { get; }

    /// <summary>Every fighter stands still while the arena moves.</summary>
    bool IsWaitForMove { get; }

    bool IsBattleStart { get; }

    /// <summary>Something lies over the battle that the player has to close or answer first, or he has minimised the game.</summary>
    bool IsBattlePause { get; }

    bool IsBattleEnd { get; }

    /// <summary>A challenge of the main stage.</summary>
    bool IsChallengeMode { get; }

    bool IsElitePrimaryTarget { get; }
    bool TreatObeliskAsNormal { get; }
    bool IsReasonIsDead { get; set; }

    /// <summary>The hero fires his ultimate skill by himself.</summary>
    bool IsUltimateAutomatic { get; }

    /// <summary>The crowd has lost its patience: nothing controls monsters any more, and they come much faster.</summary>
    bool IsBerserkMode { get; }

    SkillManager SkillManager { get; }
    EnemyFinder EnemyFinder { get; }
    Player? Player { get; }
    List<Character> PlayerAllies { get; }
    List<Character> Enemies { get; }
    List<Character> EnemyProjectiles { get; }
    List<Character> Chests { get; }

    /// <summary>What the player hears and sees of the battle; each is absent without a window.</summary>
    IBattleSound? Sound { get; }
    IBattleCamera? Camera { get; }
    IBattleScreen? Screen { get; }

    bool IsMainBattleMode { get; }

    /// <summary>The present wave is about a boss.</summary>
    bool IsBossWave { get; }

    /// <summary>Where a new player learns to fight.</summary>
    bool IsFirstChapter { get; }

    /// <summary>Nothing moves: it is paused, over, or hasn't begun.</summary>
    bool IsBattleStop();

    bool AllowSkillStacking() => BattleContents
        is not (BattleContents.TrainingRoom or BattleContents.PVP or BattleContents.CoOp or BattleContents.Relic);

    List<Character> GetOpponents(Character attacker) => Enemies;

    int GetHiddenLuckyPoint();
    BigNumber GetNeedPlayerExp(int level);
    int GetPlayerMaxLevel(int expandLevel);

    /// <summary>The stats with which a fighter of this kind begins; <paramref name="key"/> says which monster it is.</summary>
    IReadOnlyDictionary<StatType, BigNumber> GetBaseStats(CharacterType type, int key);

    Vector3 ClampToBattleArea(Vector3 position);
    Vector3 GetRandomPointInCircle(Vector3 center, float radius);

    void AddMonsterKillCount(Vector3 deadPos, CharacterType type, int monsterLevel, int count, int point, Character? killer);

    /// <param name="isActivate">It springs up from that place instead of falling from the sky.</param>
    /// <param name="isAutoGet">It comes to the hero by itself.</param>
    void DropItem(DropItemType type, Vector3 dropPos, long amount, bool isActivate, bool isAutoGet);

    void DropExp(Vector3 dropPos, int amount, bool isActivate, bool isAutoGet);
    void EndGame(bool isClear, bool isForceEnd, float waitTime);

    /// <summary>Counts towards the player's quests.</summary>
    void UpdateQuest(QuestType type, int progress);

    /// <summary>The hero has learnt what such quests ask for. They count it when the battle is won or paid for.</summary>
    void NoteLearnt(QuestType quest);

    /// <summary>Lets the player pick one of some skill cards as soon as no other choice is open; the steps end when they lie there.</summary>
    IEnumerator<Wait> OfferSkillCards(int cardCount);
}

/// <summary>A battle of two heroes in rounds.</summary>
public interface IPvpBattle : IBattle
{
    /// <summary>Counted from 0.</summary>
    int CurrentRound { get; }

    BigNumber ApplyDamageScaling(Character victim, BigNumber damage);
    void EndRound(Character loser);
}

/// <summary>A battle of the main stage or a challenge.</summary>
public interface IStageBattle : IBattle
{
    List<Character> ObeliskList { get; }
    bool IsBossWaveStage { get; }
    bool IsRushWave { get; }
    void RemoveObelisk(Character obelisk, bool isReward);
    void ShowAugmentSelect(bool isFirstPick);
}

/// <summary>A battle of two heroes side by side, on the ground inside the lane of the monsters.</summary>
public interface ICoopBattle : IBattle
{
    Vector3 ClampToLane(Vector3 position);
}
