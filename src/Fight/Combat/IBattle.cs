namespace Quorvane.Combat;

/// <summary>The running battle as its fighters and skills see it; see <see cref="BattleContext"/>.</summary>
public partial interface IBattle
{
    /// <summary>At this many enemies, main-stage waves pause and summoners stop.</summary>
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

    /// <summary>Monsters neither move nor fire patterns. No battle uses it yet.</summary>
    bool IsWaitForMove { get; }

    bool IsBattleStart { get; }

    /// <summary>A panel covers the battle until the player closes or answers it, or the game is minimized.</summary>
    bool IsBattlePause { get; }

    bool IsBattleEnd { get; }

    /// <summary>A challenge of the main stage.</summary>
    bool IsChallengeMode { get; }

    bool IsElitePrimaryTarget { get; }
    bool TreatObeliskAsNormal { get; }

    /// <summary>Whether the battle ends because the hero died.</summary>
    bool IsReasonIsDead { get; set; }

    /// <summary>The hero fires his ultimate skill by himself.</summary>
    bool IsUltimateAutomatic { get; }

    /// <summary>Monsters are enraged: immune to crowd control, and much faster.</summary>
    bool IsBerserkMode { get; }

    SkillManager SkillManager { get; }
    EnemyFinder EnemyFinder { get; }
    Player? Player { get; }
    List<Character> PlayerAllies { get; }
    List<Character> Enemies { get; }
    List<Character> EnemyProjectiles { get; }
    List<Character> Chests { get; }

    /// <summary>What the player hears and sees of the battle; null without a window.</summary>
    IBattleSound? Sound { get; }
    IBattleCamera? Camera { get; }
    IBattleScreen? Screen { get; }

    bool IsMainBattleMode { get; }

    bool IsBossWave { get; }

    /// <summary>The tutorial chapter.</summary>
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

    /// <param name="isActivate">It springs up from that position instead of falling from the sky.</param>
    /// <param name="isAutoGet">It comes to the hero by itself.</param>
    void DropItem(DropItemType type, Vector3 dropPos, long amount, bool isActivate, bool isAutoGet);

    void DropExp(Vector3 dropPos, int amount, bool isActivate, bool isAutoGet);
    void EndGame(bool isClear, bool isForceEnd, float waitTime);

    /// <summary>Counts towards the player's quests.</summary>
    void UpdateQuest(QuestType type, int progress);

    /// <summary>The hero has learned what a quest asks for. It counts once the battle is won or paid for.</summary>
    void AddLearnedQuest(QuestType quest);

    /// <summary>Offers skill cards to pick from once no other choice is open; the routine ends when they are shown.</summary>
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

/// <summary>Two heroes fight side by side, on the ground that the monsters' lane encloses.</summary>
public interface ICoopBattle : IBattle
{
    Vector3 ClampToLane(Vector3 position);
}
