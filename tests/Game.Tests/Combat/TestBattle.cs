using SkiaSharp;

namespace Quorvane.Tests.Combat;

/// <summary>A running battle whose circumstances a test sets as it needs them. It records what it is told.</summary>
public class TestBattle(SkillManager skills) : IStageBattle, IBattleScreen
{
    public BattleContents battleContents { get; set; } = BattleContents.MainStage;
    public int battleLevel { get; set; } = 3;
    public int battleWaveLevel { get; set; }
    public float battleElapsedTime { get; set; }
    public float moveLimitRange { get; set; } = 60;
    public float SpawnDistance { get; set; } = 8;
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
    public bool IsBossWaveStage { get; set; }
    public bool IsRushWave { get; set; }
    public int WaveCount => 20;
    public SkillManager SkillManager { get; } = skills;
    public EnemyFinder enemyFinder { get; } = new();
    public Player? player { get; set; }
    public List<Character> playerAllies { get; } = [];
    public List<Character> enemies { get; } = [];
    public List<Character> enemyProjectiles { get; } = [];
    public List<Character> chests { get; } = [];
    public List<MonsterSpawner> spawner { get; } = [];
    public List<Character> obeliskList { get; } = [];
    public IBattleSound? Sound => null;
    public IBattleCamera? Camera => null;
    public IBattleScreen? Screen => IsShown ? this : null;
    public bool IsShown { get; set; }

    /// <summary>The stats with which every fighter begins.</summary>
    public Dictionary<StatType, BigNumber> Stats { get; } = new()
    {
        [StatType.Hp] = 1000,
        [StatType.Attack] = 10,
        [StatType.MoveSpeed] = 5,
        [StatType.SkillRange] = 5,
    };

    /// <summary>The same for single kinds of fighters.</summary>
    public Dictionary<CharacterType, Dictionary<StatType, BigNumber>> BaseStats { get; } = [];

    /// <summary>Who was killed, in order.</summary>
    public List<(CharacterType Type, Character? Killer)> Kills { get; } = [];

    public bool? WasWon { get; private set; }

    /// <summary>What the battle was told, in order.</summary>
    public List<string> Told { get; } = [];

    public List<Character> GetOpponents(Character attacker) => playerAllies.Contains(attacker) ? enemies : playerAllies;
    public int GetConvertBattleLevel() => battleLevel;
    public int GetHiddenLuckyPoint() => 0;
    public BigNumber GetNeedPlayerExp(int level) => 3 * (level + 1);
    public int GetPlayerMaxLevel(int expandLevel) => 30 + expandLevel;
    public IReadOnlyDictionary<StatType, BigNumber> GetBaseStats(CharacterType type, int key) =>
        BaseStats.GetValueOrDefault(type, Stats);
    public Vector3 ClampToBattleArea(Vector3 position) => Flat.MoveTowards(Vector3.Zero, position, 48);
    public Vector3 GetRandomPointInCircle(Vector3 center, float radius) => center;

    public void AddMonsterKillCount(Vector3 deadPos, CharacterType type, int monsterLevel, int count, int point, Character? killer)
    {
        Kills.Add((type, killer));
        Told.Add($"kill {type} {point}");
    }

    public void DropItem(DropItemType type, Vector3 dropPos, long amount, bool isActivate, bool isAutoGet) => Told.Add($"drop {type}");
    public void DropExp(Vector3 dropPos, int amount, bool isActivate, bool isAutoGet) => Told.Add($"exp {amount}");
    public void EndGame(bool isClear, bool isForceEnd, float waitTime)
    {
        WasWon = isClear;
        Told.Add("end");
    }

    public void ResumeGame(bool smooth) => Session.Current.World.TimeScale = 1;
    public void StopResumeRamp() { }
    public void UpdateQuest(QuestType type, int progress) => Told.Add($"quest {type} {progress}");
    public void OfferSkillCards(int cardCount) => Told.Add($"cards {cardCount}");
    public void RemoveObelisk(Character obelisk, bool isReward) => obeliskList.Remove(obelisk);
    public void ShowAugmentSelect(bool isFirstPick) => Told.Add("augment");

    public void ShowDamageText(string text, Vector3 worldPos, float size, SKColor color, SKColor? criticalMark = null) =>
        Told.Add($"number {text}{(criticalMark is null ? "" : "^")}");

    public void ShowDamageTextFont(string textKey, Vector3 worldPos, float size, SKColor color) => Told.Add(textKey);
    public void SetDamagedVignette() { }
    public void UltGuageGetAnimation() { }
    public void AddPlayerCCStateUI(SkillEffectName effect, float duration) { }
    public void SetPlayerStatus() { }
    public void FlashExperience() { }
    public void HideMoveHints() { }
    public void Talk(Character speaker, string textKey) => Told.Add(textKey);
    public void ShowLuckySkill() { }
}
