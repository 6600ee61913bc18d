namespace Quorvane.Battle;

// Waves and missions, and the monsters that they bring.
public abstract partial class BattleManager
{
    private const int MaxWarmedEffects = 50;
    private const string DeathEffect = "Fx_Monster_Dead";

    private static readonly Dictionary<MonsterKey, string> MonsterNames = Enum.GetValues<MonsterKey>().ToDictionary(key => key, key => key.ToString());

    private int _warmedEffects;

    /// <summary>The current wave; null in the idle battle and in the arena.</summary>
    public BattleWave? GetCurrentWave() => GetWave(BattleWaveLevel);

    /// <summary>Clamps to the last wave.</summary>
    public BattleWave? GetWave(int subLevel) => BattleWaves.Length == 0 ? null : BattleWaves[Math.Min(subLevel, BattleWaves.Length - 1)];

    public bool IsBossWave => GetCurrentWave()?.WaveData.Mode == BattleMode.Boss;

    public virtual void NextWave(float waitTime)
    {
        if (IsBattleEnd || BattleWaveLevel >= BattleWaves.Length - 1)
            return;
        BattleWaveLevel++;
        GetBattleMission(BattleMissionType.MainBattle)?.UpdateProgress(BattleWaveLevel, true);
        if (IsFirstChapter)
            EventTracker.TutorialChapterWave(BattleWaveLevel);
        BattleStart(waitTime);
        Player?.ActivateWaveUpEffects();
    }

    public BattleMission AddBattleMission(BattleMissionType type, BattleMissionRewardType reward, int goal, float timer, bool isShow)
    {
        var mission = new BattleMission(this, type, reward, goal, timer, isShow);
        Missions.Add(mission);
        if (reward != BattleMissionRewardType.None && Player is { } hero)
            hero.PlayerState.MissionStartCount++;
        return mission;
    }

    public BattleMission? GetBattleMission(BattleMissionType type) => Missions.Find(mission => mission.Type == type);

    /// <summary>Starts the current wave.</summary>
    protected abstract void SpawnMonsters();

    /// <summary>Called when the goal is reached.</summary>
    protected abstract void BattleClear();

    /// <summary>May replace a monster that is about to appear.</summary>
    protected virtual MonsterKey ResolveSpawnMonsterKey(MonsterKey key, int monsterLevel, bool includePendingSpawns) => key;

    public virtual void AddMonsterKillCount(Vector3 deadPos, CharacterType type, int monsterLevel, int count, int point, Character? killer)
    {
    }

    /// <summary>Marks a spot where a monster spawns after a delay; without a fixed key, the stage picks it. Does nothing after the battle.</summary>
    public void SpawnLogic(int chapter, int level, Vector3 spawnPos, CharacterType spawnType, float spawnDelay, MonsterKey fixedKey = MonsterKey.None)
    {
        if (IsBattleEnd)
            return;
        var key = fixedKey == MonsterKey.None ? BattleStageDataManager.GetMonsterKey(BattleContents, chapter, level, spawnType) : fixedKey;
        key = ResolveSpawnMonsterKey(key, level, true);
        if (key == MonsterKey.None)
        {
            Log.Error($"[Battle] {BattleContents} {chapter} has no {spawnType} for wave {level}.");
            return;
        }
        WarmUpEffect();
        var size = spawnType switch
        {
            CharacterType.Monster_Elite => 1.5f,
            CharacterType.Monster_SuperElite => 2,
            CharacterType.Monster_Boss => key.GetBossSize(),
            _ => 1,
        };
        if (ObjectPoolManager.Instance.GetObject(nameof(MonsterSpawner)) is not { } marker)
            return;
        marker.Position = spawnPos;
        marker.LocalScale = new Vector3(Math.Max(2, size));
        marker.Get<MonsterSpawner>()!.SetSpawnData(spawnType, MonsterNames[key], level, size, spawnDelay);
        marker.IsActive = true;
    }

    /// <summary>Puts a monster on the field at once.</summary>
    public Monster? Spawn(string assetName, CharacterType type, int monsterLevel, Vector3 spawnPos, float size, bool showSpawnFX)
    {
        if (assetName == MonsterNames[MonsterKey.Monster_Priest])
            assetName = MonsterNames[ResolveSpawnMonsterKey(MonsterKey.Monster_Priest, monsterLevel, false)];
        var monster = MonsterSpawner.Create(this, assetName, type, monsterLevel, spawnPos, size);
        if (monster is null)
            return null;
        IntroduceMonster(assetName);
        if (type == CharacterType.Monster_Boss)
            CameraManager.Instance?.SetLookTarget(monster, 1);
        return monster;
    }

    protected void AnnounceBoss()
    {
        Panel?.ShowBossNotice();
        Sound?.PlaySound(SFXType.BossSpawnStart);
        Scene?.PlayMusic(this, BattleMusic.Boss);
    }

    /// <summary>Adds a monster to the codex and introduces it the first time it is seen. The idle battle doesn't count.</summary>
    protected void IntroduceMonster(string monster)
    {
        if (BattleContents is BattleContents.IdleStage)
            return;
        StageManager.RecordMonster(monster);
        if (StageManager.Record?.UnknownMonsters.Contains(monster) is true)
            Panel?.ShowMonster(Enum.Parse<MonsterKey>(monster));
    }

    /// <summary>Without minions, obelisks and treasure chests.</summary>
    public int GetAliveEnemyCount()
    {
        var count = 0;
        foreach (var enemy in Enemies)
            count += IsCounted(enemy) ? 1 : 0;
        return count;
    }

    public void KillAllMonster(bool isReward)
    {
        foreach (var enemy in Enemies.ToArray())
        {
            if (enemy.IsDead)
                enemy.Object.IsActive = false;
            else
                enemy.Dead(null, null, isReward);
        }
        Enemies.RemoveAll(static enemy => !enemy.IsAlive());
        for (var i = Spawner.Count - 1; i >= 0; i--)
            Spawner[i].Object.IsActive = false;
    }

    public void StunAllEnemies(float seconds)
    {
        foreach (var enemy in Enemies.ToArray())
            enemy.AddCCState(null, SkillEffectName.Debuff_Stun, seconds, false, true);
        Player?.ShowSkillEffect("fx_AllStun", isFixedSize: true);
    }

    /// <summary>Waits until there is an enemy, then stuns all enemies, including new arrivals, for some seconds.</summary>
    public void StunComingEnemies(float seconds) => StartRoutine(StunRoutine(seconds));

    private IEnumerator<Wait> StunRoutine(float seconds)
    {
        while (GetAliveEnemyCount() == 0)
            yield return Wait.Frame;
        Player?.ShowSkillEffect("fx_AllStun", isFixedSize: true);
        for (; seconds > 0; seconds -= World.DeltaTime)
        {
            for (var i = Enemies.Count - 1; i >= 0; i--)
            {
                if (!Enemies[i].HasCC(SkillEffectName.Debuff_Stun))
                    Enemies[i].AddCCState(null, SkillEffectName.Debuff_Stun, seconds, false, true);
            }
            yield return Wait.Frame;
        }
    }

    public void SetBottomLocated(bool isOn)
    {
        IsBottomLocated = isOn;
        Player?.SetRange();
    }

    /// <summary>Takes a mission off the list and tells the player why.</summary>
    internal void EndMission(BattleMission mission, string notice)
    {
        Missions.Remove(mission);
        Notices.Current?.Toast(notice);
        if (IsMainBattleMode && !IsBossWave)
            Scene?.PlayMusic(this, BattleMusic.Fight);
    }

    protected static bool IsCounted(Character enemy) => enemy.IsAlive()
        && enemy.Type is not (CharacterType.Monster_Minion or CharacterType.Obelisk or CharacterType.Object);

    private void TickMissions(float seconds)
    {
        for (var i = Missions.Count - 1; i >= 0; i--)
        {
            if (Missions[i].Tick(seconds))
                continue;
            Sound?.PlaySound(SFXType.Refused);
            EndMission(Missions[i], Lang.K.main_panel_battle_missionfail(Missions[i].Name));
        }
    }

    /// <summary>Fills the pool with death effects before they are needed, one per spawned monster.</summary>
    private void WarmUpEffect()
    {
        if (_warmedEffects >= MaxWarmedEffects)
            return;
        _warmedEffects++;
        ObjectPoolManager.Instance.ReleaseObject(ObjectPoolManager.Instance.GetObject(DeathEffect));
    }
}
