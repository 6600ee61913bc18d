namespace Quorvane.Battle;

// How monsters arrive.
public sealed partial class StageBattleManager
{
    private const int MaxSpawnsPerFrame = 3;
    private const int MaxPriests = 5;
    private const float SpawnRingRadius = 1.1f * FieldDiameter;
    private const float EliteRingRadius = 15;
    private const float SuperEliteRingRadius = 20;
    private const float BossEscortInterval = 2;

    /// <summary>Between the hero and a boss who can't move: within a sword's range. At a bow's, his ultimate and half of his skills would miss.</summary>
    private const float DuelDistance = 5.4f;

    /// <summary>Counted from 0.</summary>
    private const int FirstChapterWithSuperElites = 3;

    private Routine? _waveSpawn;
    private Routine? _escortSpawn;

    /// <summary>Monsters the current wave still has to spawn.</summary>
    private int _remainCount;

    private long _lastRefillFrame = -1;

    protected override void SpawnMonsters()
    {
        var wave = GetCurrentWave()!;
        var (mode, goal) = (wave.WaveData.Mode, wave.WaveData.Goal);
        (_completedEventWave, _eventWaveMission) = (null, null);
        if (WaveType == BattleWaveType.EliteWave)
            BattleTime = BattleRemainTime = EliteWaveTime;
        if (mode != BattleMode.Boss)
            Scene?.PlayMusic(this, mode == BattleMode.Normal ? BattleMusic.Fight : BattleMusic.Rush);
        _waveSpawn?.Stop();
        SetBottomLocated(mode == BattleMode.Boss);
        switch (mode)
        {
            case BattleMode.Normal:
                StartSpawning(wave, CharacterType.Monster_Normal, goal);
                if ((BattleWaveLevel + 1) % WavePlan.EventSpacing == 0 && (IsChallengeMode || BattleLevel >= FirstChapterWithSuperElites))
                    SpawnSuperElite(wave);
                break;
            case BattleMode.Boss:
                StartBossWave(wave, goal);
                break;
            case BattleMode.Rush:
                StartRush(wave, goal);
                break;
            case BattleMode.Elite:
                StartEliteWave(wave, goal);
                break;
        }
    }

    /// <summary>Limits the priests alive at once; the rest become other monsters of the stage.</summary>
    protected override MonsterKey ResolveSpawnMonsterKey(MonsterKey key, int monsterLevel, bool includePendingSpawns)
    {
        if (key != MonsterKey.Monster_Priest || CountPriests(includePendingSpawns) < MaxPriests)
            return key;
        var otherMonsters = (StageData?.StageMonsterData ?? []).Where(monster => monster.MonsterName is not (MonsterKey.None or MonsterKey.Monster_Priest)
            && monster.MonsterAppearLevel <= monsterLevel && monster.MonsterAppearWeight > 0).ToList();
        return otherMonsters.Count == 0
            ? MonsterKey.Monster_Footman
            : otherMonsters[Gambler.GetRandomIndex(otherMonsters.ConvertAll(monster => monster.MonsterAppearWeight))].MonsterName;
    }

    private int CountPriests(bool includePendingSpawns)
    {
        var count = Enemies.Count(static enemy => enemy.Key == (int)MonsterKey.Monster_Priest && enemy.IsAlive());
        return includePendingSpawns
            ? count + Spawner.Count(marker => marker.IsSpawnPending && marker.AssetName == nameof(MonsterKey.Monster_Priest))
            : count;
    }

    private void StartBossWave(BattleWave wave, int goal)
    {
        _escortSpawn?.Stop();
        _escortSpawn = StartRoutine(SpawnEscort(wave));
        StartSpawning(wave, CharacterType.Monster_Boss, goal);
        AnnounceBoss();
        if (IsChallengeMode && ChallengeRules.RequiresQuickBossKill(BattleLevel))
            AddBattleMission(BattleMissionType.KillBoss, BattleMissionRewardType.None, goal, ChallengeRules.QuickBossKillTime, true);
    }

    private void StartRush(BattleWave wave, int goal)
    {
        EventWaveGoal = EventWaveRemainCount = GetAliveEnemyCount() + goal;
        Notices.Current?.Toast(IsLastWave ? Lang.K.main_battle_finalrush : Lang.K.main_battle_rush);
        Sound?.PlaySound(SFXType.Summon);
        if (!IsLastWave)
        {
            _eventWaveMission = AddBattleMission(BattleMissionType.KillMonster, BattleMissionRewardType.SkillAugment, EventWaveGoal, 60, true);
            Player!.PlayerTalking(PlayerTalkingType.Rush);
        }
        StartSpawning(wave, CharacterType.Monster_Normal, goal);
    }

    private void StartEliteWave(BattleWave wave, int goal)
    {
        Sound?.PlaySound(SFXType.Summon);
        if (WaveType != BattleWaveType.EliteWave)
        {
            Notices.Current?.Toast(Lang.K.main_battle_eliterush);
            if (!IsLastWave)
                _eventWaveMission = AddBattleMission(BattleMissionType.KillElite, BattleMissionRewardType.SkillAugment, goal, 60, true);
            Player!.PlayerTalking(PlayerTalkingType.Elite);
        }
        else if (BattleWaveLevel > 0 && BattleWaveLevel % 3 == 0)
        {
            SpawnSuperElite(wave);
            wave.WaveData = wave.WaveData with { Goal = goal + 1 };
        }
        EventWaveGoal = EventWaveRemainCount = wave.WaveData.Goal;
        StartSpawning(wave, CharacterType.Monster_Elite, goal);
    }

    /// <summary>No wave uses other patterns; they would spawn nothing.</summary>
    private void StartSpawning(BattleWave wave, CharacterType type, int count) => _waveSpawn = StartRoutine(wave.WaveData.SpawnPattern switch
    {
        SpawnPattern.RandomRing => SpawnStream(wave, type, count),
        SpawnPattern.Ring => SpawnRing(wave, type, count),
        _ => SpawnStream(wave, type, 0),
    });

    /// <summary>Spawns monsters evenly over some seconds, pausing when the field is full.</summary>
    private IEnumerator<Wait> SpawnStream(BattleWave wave, CharacterType type, int count)
    {
        _remainCount = count;
        if (count > 0)
        {
            SpawnForWave(wave, type, type == CharacterType.Monster_Boss
                ? GetBossPosition(Player!)
                : GetMobileAdjustedSpawnPosition(Player!.Position, type, SpawnRingRadius, SpawnRingRadius, true));
            _remainCount--;
        }
        var interval = Math.Min(12, BattleWaveLevel + 10) * 1.3f / Math.Max(1, count);
        var timer = 0f;
        while (_remainCount > 0)
        {
            yield return Wait.Frame;
            if (IsBattleStop() || Enemies.Count >= IBattle.MaxEnemies)
                continue;
            timer += World.DeltaTime;
            var spawnCount = Math.Min(Math.Min((int)(timer / interval), MaxSpawnsPerFrame), Math.Min(_remainCount, IBattle.MaxEnemies - Enemies.Count));
            for (var i = 0; i < spawnCount; i++)
                SpawnForWave(wave, type, GetBattleModeSpawnPosition(Player!.Position, type, SpawnRingRadius, SpawnRingRadius, true));
            _remainCount -= spawnCount;
            timer -= spawnCount * interval;
        }
        FinishSpawn(wave);
    }

    /// <summary>In front of the hero, and near him if the boss can't move.</summary>
    private Vector3 GetBossPosition(Player hero)
    {
        var position = GetBattleModeSpawnPosition(hero.Position, CharacterType.Monster_Boss, 0, 0, true);
        return GetMonsterStatTable(StageData!.BossKey) is { MoveSpeed: 0 }
            ? Flat.MoveTowards(hero.Position, position, DuelDistance)
            : position;
    }

    private IEnumerator<Wait> SpawnRing(BattleWave wave, CharacterType type, int count)
    {
        for (var i = 0; i < count; i++)
            SpawnForWave(wave, type, GetBattleModeRadialSpawnPosition(Player!.Position, EliteRingRadius, count, i));
        _remainCount = 0;
        FinishSpawn(wave);
        yield break;
    }

    private void FinishSpawn(BattleWave wave)
    {
        wave.IsFinishSpawn = true;
        if (wave.WaveData.Mode == BattleMode.Normal && !IsLastWave)
            NextWave(0);
        else if (wave.WaveData.Mode == BattleMode.Boss)
            FinishBossWave(wave);
    }

    /// <summary>Keeps spawning normal monsters while a boss lives.</summary>
    private IEnumerator<Wait> SpawnEscort(BattleWave wave)
    {
        while (!wave.IsClear)
        {
            while (IsBattleStop())
                yield return Wait.Frame;
            SpawnMonster();
            yield return Wait.Seconds(IsBossWaveStage ? BossEscortInterval / 2 : BossEscortInterval);
        }
    }

    private void SpawnMonster()
    {
        if (Enemies.Count < IBattle.MaxEnemies)
            SpawnLogic(BattleLevel, BattleWaveLevel,
                GetBattleModeSpawnPosition(Player!.Position, CharacterType.Monster_Normal, SpawnRingRadius, SpawnRingRadius, true),
                CharacterType.Monster_Normal, 1);
    }

    private void SpawnSuperElite(BattleWave wave)
    {
        var position = GetBattleModeSpawnPosition(Player!.Position, CharacterType.Monster_SuperElite, SuperEliteRingRadius, SuperEliteRingRadius, true);
        SpawnLogic(BattleLevel, wave.WaveData.Level, position, CharacterType.Monster_SuperElite, 1);
        Player.PlayerTalking(PlayerTalkingType.SuperElite);
    }

    private void SpawnForWave(BattleWave wave, CharacterType type, Vector3 position) => SpawnLogic(BattleLevel, wave.WaveData.Level, position, type, 0);

    /// <summary>Spawns the next monster early if the field is empty; one per frame.</summary>
    private void RefillEmptyField()
    {
        if (_remainCount < 1 || _lastRefillFrame == World.Frame || GetAliveEnemyCount() > 0)
            return;
        SpawnMonster();
        _remainCount--;
        _lastRefillFrame = World.Frame;
    }

    private void StopSpawning()
    {
        _waveSpawn?.Stop();
        _escortSpawn?.Stop();
    }
}
