using SkiaSharp;

namespace Quorvane.Tests;

/// <summary>A running battle with settings a test can change. It records what it is told.</summary>
public class TestBattle(SkillManager skills) : IStageBattle, IBattleScreen
{
    public BattleContents BattleContents { get; set; } = BattleContents.MainStage;
    public int BattleLevel { get; set; } = 3;
    public int BattleWaveLevel { get; set; }
    public float BattleElapsedTime { get; set; }
    public float MoveLimitRange { get; set; } = 60;
    public float SpawnDistance { get; set; } = 8;
    public bool MoveMode { get; set; }
    public bool IsWaitForMove { get; set; }
    public bool IsBattleStart { get; set; } = true;
    public bool IsMainBattleMode => BattleContents == BattleContents.MainStage;
    public bool IsFirstChapter => IsMainBattleMode && BattleLevel == 0;
    public bool IsBattlePause { get; set; }
    public bool IsBattleEnd { get; set; }
    public bool IsChallengeMode { get; set; }
    public bool IsElitePrimaryTarget { get; set; }
    public bool TreatObeliskAsNormal { get; set; }
    public bool IsReasonIsDead { get; set; }
    public bool IsUltimateAutomatic { get; set; }
    public bool IsBerserkMode { get; set; }
    public bool IsBossWaveStage { get; set; }
    public bool IsBossWave { get; set; }
    public bool IsRushWave { get; set; }
    public SkillManager SkillManager { get; } = skills;
    public EnemyFinder EnemyFinder { get; } = new();
    public Player? Player { get; set; }
    public List<Character> PlayerAllies { get; } = [];
    public List<Character> Enemies { get; } = [];
    public List<Character> EnemyProjectiles { get; } = [];
    public List<Character> Chests { get; } = [];
    public List<MonsterSpawner> Spawner { get; } = [];
    public List<Character> ObeliskList { get; } = [];
    public IBattleSound? Sound { get; set; }
    public IBattleCamera? Camera => null;
    public IBattleScreen? Screen => IsShown ? this : null;
    public bool IsShown { get; set; }

    /// <summary>The stats with which every fighter begins.</summary>
    public Dictionary<StatType, BigNumber> DefaultStats { get; } = new()
    {
        [StatType.Hp] = 1000,
        [StatType.Attack] = 10,
        [StatType.MoveSpeed] = 5,
        [StatType.SkillRange] = 5,
    };

    /// <summary>Overrides for single kinds of fighters.</summary>
    public Dictionary<CharacterType, Dictionary<StatType, BigNumber>> StatOverrides { get; } = [];

    public List<(CharacterType Type, Character? Killer)> Kills { get; } = [];

    public bool? WasWon { get; private set; }

    public List<string> Calls { get; } = [];

    /// <summary>The player's hero with the weapon, ready to fight.</summary>
    public Player AddHero(World world, SkillName weapon)
    {
        BattleTemplates.Register();
        var body = world.Create(HeroTemplate.Name);
        HeroTemplate.Build(body);
        Player = body.Get<Player>()!;
        PlayerAllies.Add(Player);
        Player.InitCharacter(CharacterType.Player, 0);
        if (weapon != SkillName.None)
            Player.SetLoadout(new HeroLoadout { Weapon = weapon });
        body.IsActive = true;
        return Player;
    }

    /// <summary>Lets time pass in frames.</summary>
    public void Run(float seconds, float frame = 0.02f, Action? everyFrame = null)
    {
        for (var remaining = seconds; remaining > 0.001f; remaining -= frame)
        {
            Step(frame);
            everyFrame?.Invoke();
        }
    }

    /// <summary>One frame, before which everyone learns where the others are.</summary>
    public void Step(float seconds)
    {
        EnemyFinder.UpdateGrid(Enemies);
        Session.Current.World.Step(seconds);
        BattleElapsedTime += seconds;
    }

    public bool IsBattleStop() => IsBattlePause || IsBattleEnd || !IsBattleStart;
    public List<Character> GetOpponents(Character attacker) => PlayerAllies.Contains(attacker) ? Enemies : PlayerAllies;
    public int GetHiddenLuckyPoint() => 0;
    public BigNumber GetNeedPlayerExp(int level) => 3 * (level + 1);
    public int GetPlayerMaxLevel(int expandLevel) => 30 + expandLevel;
    public IReadOnlyDictionary<StatType, BigNumber> GetBaseStats(CharacterType type, int key) =>
        StatOverrides.GetValueOrDefault(type, DefaultStats);
    public MonsterDataTable? GetMonsterStatTable(MonsterKey key) => Main.Instance.Find<MonsterManager>()?.GetMonsterStatTable(key);
    public Vector3 ClampToBattleArea(Vector3 position) => Flat.MoveTowards(Vector3.Zero, position, 48);
    public Vector3 GetRandomPointInCircle(Vector3 center, float radius) => center;

    public void AddMonsterKillCount(Vector3 deadPos, CharacterType type, int monsterLevel, int count, int point, Character? killer)
    {
        Kills.Add((type, killer));
        Calls.Add($"kill {type} {point}");
    }

    public void DropItem(DropItemType type, Vector3 dropPos, long amount, bool isActivate, bool isAutoGet) =>
        Calls.Add($"drop {type}{(amount == 1 ? "" : $" {amount}")}");
    public void DropExp(Vector3 dropPos, int amount, bool isActivate, bool isAutoGet) => Calls.Add($"exp {amount}");
    public void EndGame(bool isClear, bool isForceEnd, float waitTime)
    {
        WasWon = isClear;
        Calls.Add("end");
    }

    public void UpdateQuest(QuestType type, int progress) => Calls.Add($"quest {type} {progress}");
    public void AddLearnedQuest(QuestType quest) => Calls.Add($"learned {quest}");

    public IEnumerator<Wait> OfferSkillCards(int cardCount)
    {
        Calls.Add($"cards {cardCount}");
        yield break;
    }

    public void RemoveObelisk(Character obelisk, bool isReward) => ObeliskList.Remove(obelisk);
    public void ShowAugmentSelect(bool isFirstPick) => Calls.Add("augment");

    public void ShowDamageText(string text, Vector3 worldPos, float size, SKColor color, SKColor? criticalMark = null) =>
        Calls.Add($"number {text}{(criticalMark is null ? "" : $" ×{size}")}");

    public void ShowDamageTextFont(string textKey, Vector3 worldPos, float size, SKColor color) => Calls.Add(textKey);
    public void SetDamagedVignette() { }
    public void FlashUltimateGauge() { }
    public void AddPlayerCCStateUI(SkillEffectName effect, float duration) { }
    public void SetPlayerStatus() { }
    public void FlashExperience() { }
    public void HideMoveHints() { }
    public void Talk(Character speaker, string textKey) => Calls.Add(textKey);
    public void ShowLuckySkill() { }
}
