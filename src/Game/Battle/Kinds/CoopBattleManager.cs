namespace Quorvane.Battle;

/// <summary>
/// Two heroes hold a field that monsters run around. Every tenth wave is a boss; the battle is lost when it outlives its
/// wave, or when there are too many monsters for too long.
/// </summary>
public sealed class CoopBattleManager(BattleServices services) : BattleManager(services), ICoopBattle
{
    /// <summary>The limit of living monsters.</summary>
    public const int CapCount = 80;

    /// <summary>Seconds to get below the limit again.</summary>
    public const float CapTime = 10;

    private const int MonstersPerWave = 30;
    private const float WaveTime = 20;
    private const float BossTime = 60;
    private const float CameraZoom = 8.5f;
    private const int BossExperience = 10;
    private const int BossCoins = 3;
    private const float BossSize = 2;

    private SceneObject? _lane;

    public CoopPlayer MyPlayer { get; private set; } = null!;

    public CoopPlayer OtherPlayer { get; private set; } = null!;

    /// <summary>Seconds left to get below <see cref="CapCount"/>.</summary>
    public float CapRemainTime { get; private set; } = CapTime;

    public bool IsOverCap => GetAliveEnemyCount() >= CapCount;

    private bool IsLastWave => BattleWaveLevel >= CoopWaves.Count - 1;

    public Vector3 ClampToLane(Vector3 position) => CoopLanePath.Clamp(position);

    public override void InitBattleData(BattleContents battleContents, Player hero, int difficult)
    {
        (MyPlayer, OtherPlayer) = (new CoopPlayer(hero), new CoopPlayer(HeroTemplate.Create(World)));
        base.InitBattleData(battleContents, hero, difficult);
        MoveMode = true;
        _lane = CoopLanePath.Create(World);
        AddPartner(hero, OtherPlayer.Player);
        if (CameraManager.Instance is { } camera)
        {
            camera.SetTarget(null);
            camera.Object.Position = CoopLanePath.AreaCenter;
            camera.SetCameraZoom(CameraZoom, true);
        }
        IsBattleStart = true;
        SpawnMonsters();
        StartRoutine(RunUp(hero, CoopLanePath.HeroStartPosition));
        StartRoutine(TeachWalking());
    }

    public override void AddMonsterKillCount(Vector3 deadPos, CharacterType type, int monsterLevel, int count, int point, Character? killer)
    {
        if (IsBattleEnd || GetCurrentWave() is not { } wave)
            return;
        var isBoss = type == CharacterType.Monster_SuperElite;
        // Leftovers of earlier waves don't decide a boss wave.
        if (isBoss || !IsBossWave)
            wave.AddKillPoint(1);
        RewardKill(deadPos, isBoss);
        if (!IsLastWave && IsBossWave && wave.IsClear)
            StartNextWave();
        else if (IsLastWave && wave.IsFinishSpawn && GetAliveEnemyCount() == 0)
            BattleClear();
    }

    protected override void LoadLevelData(int difficult)
    {
        base.LoadLevelData(difficult);
        BattleWaves = [.. Enumerable.Range(0, CoopWaves.Count).Select(static wave => new BattleWave((wave + 1) % CoopWaves.PerBoss == 0
            ? new BattleWaveData { Level = wave, Mode = BattleMode.Boss, Goal = 1 }
            : new BattleWaveData { Level = wave, Goal = MonstersPerWave }))];
    }

    /// <summary>Spawns one kind, spread over the wave.</summary>
    protected override void SpawnMonsters()
    {
        BattleTime = BattleRemainTime = IsBossWave ? BossTime : WaveTime;
        var kinds = IsBossWave ? CoopWaves.Bosses : CoopWaves.NormalMonsters;
        StartRoutine(SpawnWave(GetCurrentWave()!, kinds[World.Random.Range(0, kinds.Length)], BattleWaveLevel));
        if (IsBossWave)
            AnnounceBoss();
        else
            Scene?.PlayMusic(this, BattleMusic.Fight);
    }

    protected override void FrameStep()
    {
        base.FrameStep();
        if (!IsInit || IsBattleStop())
            return;
        CapRemainTime = IsOverCap ? CapRemainTime - World.DeltaTime : CapTime;
        if (CapRemainTime <= 0 || BattleRemainTime <= 0 && IsBossWave)
            EndGame(false, false, 1);
        else if (BattleRemainTime <= 0)
            StartNextWave();
    }

    protected override void BattleClear()
    {
        if (!IsBattleStart)
            return;
        KillAllMonster(false);
        Win();
    }

    /// <summary>Waves survived are rewarded even in defeat, so they cost the entry.</summary>
    protected override bool IsEntryDue(bool isClear) => isClear || BattleWaveLevel > 0;

    protected override void OnSettled(bool isClear, bool isForceEnd)
    {
        if (!isClear)
            return;
        BattleWaveLevel = CoopWaves.Count;
        StageManager.SetHighestStage(BattleContents, BattleWaveLevel, 0);
    }

    protected override void Destroyed()
    {
        _lane?.Destroy();
        if (OtherPlayer.Player.Exists())
            OtherPlayer.Player.Object.Destroy();
        base.Destroyed();
    }

    /// <summary>The partner has the player's stats but other looks.</summary>
    private void AddPartner(Player hero, Player partner)
    {
        AddHero(partner);
        partner.Animator.FigureName = (hero.Animator.FigureName == nameof(CharacterKey.Tuskel) ? CharacterKey.LesserPanda : CharacterKey.Tuskel).ToString();
        partner.Object.Add(new CoopAIController(this, OtherPlayer));
    }

    private void StartNextWave()
    {
        BattleWaveLevel++;
        MarkRunning();
        SpawnMonsters();
        foreach (var hero in PlayerAllies)
            hero.ActivateWaveUpEffects();
    }

    private IEnumerator<Wait> SpawnWave(BattleWave wave, MonsterKey kind, int level)
    {
        var (type, size) = wave.WaveData.Mode == BattleMode.Boss ? (CharacterType.Monster_SuperElite, BossSize) : (CharacterType.Monster_Normal, 1);
        for (var spawned = 1; ; spawned++)
        {
            if (Spawn(kind.ToString(), type, level, CoopLanePath.Corners[0], size, true) is { } monster)
                CoopMonster.Lead(monster);
            if (spawned >= wave.WaveData.Goal)
                break;
            yield return Wait.Seconds(WaveTime / wave.WaveData.Goal);
        }
        wave.IsFinishSpawn = true;
    }

    private void RewardKill(Vector3 position, bool isBoss)
    {
        var experience = isBoss ? BossExperience : 1;
        MyPlayer.Player.AddExp(experience);
        OtherPlayer.Player.AddExp(experience);
        Screen?.ShowDamageText($"+{experience}", position, 1, Ui.Palette.Experience);
        if (isBoss)
            DropItem(DropItemType.LuckyCoin, GetRandomPointInCircle(position, 2), BossCoins, true, true);
    }
}
