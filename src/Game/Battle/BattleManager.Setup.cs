using Quorvane.Ui;

namespace Quorvane.Battle;

// The way from nothing to a battle that can start.
public abstract partial class BattleManager
{
    private const string RemoveAdProduct = "zv_remove_ad";

    /// <summary>Sets the battle up. Classes of single contents do their own steps around this.</summary>
    public virtual void InitBattleData(BattleContents battleContents, Player hero, int difficult)
    {
        this.battleContents = battleContents;
        Scene?.SetBackground(battleContents, StageManager.GetMainArea(difficult));
        if (battleContents > BattleContents.MainStage)
            CameraManager.Instance?.SetTarget(hero);
        bossLineCount = BattleContentsExtensions.GetBossLineCount(battleContents, difficult);
        ResetAll();
        LoadLevelData(difficult);
        battleTime = battleRemainTime = stageData!.battleTime;
        Panel = Scene?.OpenPanel(this);
        InitPlayer(hero);
        isElitePrimaryTarget = Preferences.GetInt(EliteTargetKey) == 1;
        SetGameSpeed(HasRemoveAd ? 1 : 0, false);
        SpawnDistance = 8;
        isInit = true;
    }

    /// <summary>Puts the player's hero on the field.</summary>
    public void InitPlayer(Player hero)
    {
        player = hero;
        AddHero(hero);
    }

    /// <summary>Lets a hero with the player's growth fight on his side.</summary>
    protected void AddHero(Player hero)
    {
        playerAllies.Add(hero);
        (hero.Object.Position, hero.Object.Yaw) = (Vector3.Zero, 0);
        hero.InitCharacter(CharacterType.Player, 0);
        hero.SetLoadout(HeroLoadouts.OfPlayer());
    }

    /// <summary>Remembers whether elites are aimed at first in battles of this content.</summary>
    public void SetElitePrimaryTarget(bool isOn)
    {
        isElitePrimaryTarget = isOn;
        Preferences.SetInt(EliteTargetKey, isOn ? 1 : 0);
    }

    private string EliteTargetKey => $"{battleContents}_EliteTarget";

    private static bool HasRemoveAd => Saves.GetSaveData().ItemData.ShopData.BuyData.ContainsKey(RemoveAdProduct);

    /// <summary>Takes everything back to the state before a battle; <see cref="isChallengeMode"/> stays.</summary>
    protected void ResetAll()
    {
        StopAutoPlayMode(false);
        (battleElapsedTime, battleWaveLevel, _warmedEffects) = (0, 0, 0);
        (isInit, isBottomLocated, isBattleStart, isBattlePause, isBattleEnd) = (false, false, false, false, false);
        (isReasonIsDead, isBerserkMode, hasShowGameSpeedAd, treatObeliskAsNormal, _isEnding) = (false, false, false, false, false);
        World.TimeScale = 1;
        reviveAdCount = 1;
        CardAllowance = new CardAllowance((int)(abilityManager?.GetAbility(AbilityType.SkillReroll)?.Stat ?? 0));
        missions.Clear();
        KillStreak.Clear();
        Choices.Clear();
        ClearDrops();
        DamageAccumulator.Instance.Clear();
        if (player.Exists())
        {
            player.Object.IsActive = true;
            player.ResetState();
        }
        ObjectPoolManager.Instance.ClearPool(PoolType.IngamePool);
        enemies.Clear();
        enemyProjectiles.Clear();
        playerAllies.Clear();
        chests.Clear();
        spawner.Clear();
        StopAllRoutines();
    }

    protected virtual void LoadLevelData(int difficult)
    {
        battleLevel = difficult;
        stageData = BattleStageDataManager.GetStageData(battleContents, difficult);
        BattleWaves = Array.ConvertAll(stageData.WaveDatas, wave => new BattleWave(wave));
    }

    /// <summary>Starts the current wave after a moment.</summary>
    protected virtual void BattleStart(float waitTime) => StartRoutine(StartBattleRoutine(waitTime));

    private IEnumerator<Wait> StartBattleRoutine(float waitTime)
    {
        yield return Wait.Seconds(waitTime);
        isBattleStart = true;
        SpawnMonsters();
    }
}
