namespace Quorvane.Battle;

// Everything before a battle can start.
public abstract partial class BattleManager
{
    /// <summary>Sets up the battle. Subclasses add their own steps.</summary>
    public virtual void InitBattleData(BattleContents battleContents, Player hero, int difficult)
    {
        BattleContents = battleContents;
        Scene?.SetBackground(battleContents, StageManager.GetMainArea(difficult));
        if (!IsMainBattleMode)
            CameraManager.Instance?.SetTarget(hero);
        BossLineCount = BattleContentsExtensions.GetBossLineCount(battleContents, difficult);
        ResetAll();
        LoadLevelData(difficult);
        BattleTime = BattleRemainTime = StageData!.BattleTime;
        Panel = Scene?.OpenPanel(this);
        InitPlayer(hero);
        IsElitePrimaryTarget = Preferences.IsOn(EliteTargetKey);
        SetGameSpeed(GetInitialSpeed(), false);
        SpawnDistance = 8;
        IsInit = true;
    }

    /// <summary>Puts the player's hero on the field.</summary>
    public void InitPlayer(Player hero)
    {
        Player = hero;
        AddHero(hero);
    }

    /// <summary>Adds a hero with the player's stats and loadout.</summary>
    protected void AddHero(Player hero)
    {
        PlayerAllies.Add(hero);
        (hero.Object.Position, hero.Object.Yaw) = (Vector3.Zero, 0);
        hero.InitCharacter(CharacterType.Player, 0);
        hero.SetLoadout(HeroLoadouts.OfPlayer());
    }

    /// <summary>Sets whether to aim at elites first, and remembers it per content.</summary>
    public void SetElitePrimaryTarget(bool isOn)
    {
        IsElitePrimaryTarget = isOn;
        Preferences.SaveSwitch(EliteTargetKey, isOn);
    }

    private string EliteTargetKey => $"{BattleContents}_EliteTarget";

    /// <summary>Resets everything but <see cref="IsChallengeMode"/> to the state before a battle.</summary>
    protected void ResetAll()
    {
        SetAutoPlayMode(false);
        (BattleElapsedTime, BattleWaveLevel, _warmedEffects) = (0, 0, 0);
        (IsInit, IsBottomLocated, IsBattleStart, IsBattleEnd) = (false, false, false, false);
        (IsReasonIsDead, HasShowGameSpeedAd, TreatObeliskAsNormal, IsBerserkMode, _isEnding) = (false, false, false, false, false);
        ReviveAdCount = 1;
        CardAllowance = new CardAllowance((int)Services.Abilities.ValueOf(AbilityType.SkillReroll));
        Missions.Clear();
        KillStreak.Clear();
        PendingQuests.Clear();
        Choices.Clear();
        ClearDrops();
        DamageAccumulator.Instance.Clear();
        if (Player.Exists())
        {
            Player.Object.IsActive = true;
            Player.ResetState();
        }
        ObjectPoolManager.Instance.ClearPool();
        Enemies.Clear();
        EnemyProjectiles.Clear();
        PlayerAllies.Clear();
        Chests.Clear();
        Spawner.Clear();
        StopAllRoutines();
    }

    protected virtual void LoadLevelData(int difficult)
    {
        BattleLevel = difficult;
        StageData = BattleStageDataManager.GetStageData(BattleContents, difficult);
        BattleWaves = Array.ConvertAll(StageData.WaveDatas, wave => new BattleWave(wave));
    }

    /// <summary>Starts the current wave after a moment.</summary>
    protected virtual void BattleStart(float waitTime) => StartRoutine(StartBattleRoutine(waitTime));

    private IEnumerator<Wait> StartBattleRoutine(float waitTime)
    {
        yield return Wait.Seconds(waitTime);
        IsBattleStart = true;
        SpawnMonsters();
    }
}
