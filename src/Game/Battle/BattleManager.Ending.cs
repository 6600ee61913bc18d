namespace Quorvane.Battle;

// The end of a battle: a last chance, the settlement, the result, and the way home.
public abstract partial class BattleManager
{
    private const int FreeExitLevel = 2;

    private bool _isEnding;

    /// <summary>Revivals left.</summary>
    public int reviveAdCount { get; private set; }

    /// <summary>What a lost battle advises the player to do when he is back in the lobby; none as long as nothing has to be advised.</summary>
    public FailGuide? FailGuide { get; private set; }

    /// <summary>Leaving costs nothing and brings nothing: the battle has hardly begun.</summary>
    public bool CheckFreeExit() => battleContents == BattleContents.MainStage && player is { } hero
        && hero.playerState.level < FreeExitLevel
        && hero.ownSkills.Values.All(skill => skill.skillData.skillCategory != SkillCategory.Augment);

    /// <summary>Ends the battle. Of several calls the first counts, so everything is paid and granted once.</summary>
    public virtual void EndGame(bool isClear, bool isForceEnd, float waitTime)
    {
        if (isBattleEnd || _isEnding)
            return;
        _isEnding = true;
        StopAutoPlayMode(false);
        if (battleContents == BattleContents.MainStage && battleLevel == 0 && Scene is { } scene)
            scene.AfterSignIn(() => EndGameInternal(isClear, isForceEnd, waitTime));
        else
            EndGameInternal(isClear, isForceEnd, waitTime);
    }

    /// <summary>The player leaves: for free at the very start, else he gives the battle up.</summary>
    public void Leave()
    {
        if (CheckFreeExit())
            GoHome();
        else
            EndGame(false, true, 0);
    }

    public void GoHome()
    {
        SetGameIsEnd();
        if (Scene is { } scene)
            scene.ReturnHome(this, CleanUp);
        else
            CleanUp();

        void CleanUp()
        {
            ResetAll();
            Object.Destroy();
        }
    }

    /// <summary>The hero rises, the crowd falls, and elites stand stunned.</summary>
    public void ReviveAd()
    {
        if (reviveAdCount < 1 || player is not { } hero)
            return;
        reviveAdCount--;
        (_isEnding, isReasonIsDead) = (false, false);
        hero.GetUp();
        isBattleStart = true;
        ResumeGame(true);
        hero.ShowSkillEffect("fx_AllStun");
        foreach (var enemy in enemies.ToArray())
        {
            if (!enemy.Exists() || enemy.CheckIsFixedObject())
                continue;
            if (!enemy.IsEliteMonster)
            {
                enemy.Dead(null, null, true);
                continue;
            }
            enemy.AddCCState(hero, SkillEffectName.Debuff_Stun, 5, true, false);
            if (enemy is Monster monster)
                monster.moveElapsedTime = 0;
        }
    }

    public void DeclineRevive()
    {
        reviveAdCount = 0;
        _isEnding = false;
        EndGame(false, false, 1);
    }

    /// <summary>Marks the battle as ended; nothing of it runs on.</summary>
    protected void SetGameIsEnd()
    {
        StopAutoPlayMode(false);
        ResumeGame(false);
        (isBattleStart, isBattleEnd) = (false, true);
        Choices.Clear();
        Panel?.CloseAllPopup();
    }

    /// <summary>What only one content does with its result.</summary>
    protected virtual void OnSettled(bool isClear, bool isForceEnd)
    {
    }

    /// <summary>Whether the result takes the entry's price. The main stage always does.</summary>
    protected virtual bool IsEntryDue(bool isClear) => isClear;

    protected virtual BigNumber SubScore => battleWaveLevel;

    private void EndGameInternal(bool isClear, bool isForceEnd, float waitTime)
    {
        if (!isClear && !isForceEnd && isMainBattleMode && reviveAdCount > 0)
        {
            PauseGame();
            World.TimeScale = 1;
            isBattleStart = false;
            if (Panel is { } panel)
                panel.ShowRevive();
            else
                DeclineRevive();
            return;
        }
        StopAllRoutines();
        SetGameIsEnd();
        (World.TimeScale, World.FixedStepLength) = (1, BaseFixedDeltaTime);
        StartRoutine(EndGameRoutine(isClear, waitTime, Settle(isClear, isForceEnd)));
    }

    private List<ItemBase> Settle(bool isClear, bool isForceEnd)
    {
        var isFree = !isClear && CheckFreeExit();
        var settlement = new BattleSettlement(battleContents, battleLevel, battleWaveLevel, isChallengeMode);
        List<ItemBase> rewards = [];
        if (!isFree)
        {
            settlement.PayEntry(IsEntryDue(isClear));
            rewards = settlement.GrantRewards(isClear, dropRewards);
            if (battleContents == BattleContents.MainStage)
                rewards.AddRange(GrantCodexPages());
        }
        if (isClear)
            RecordVictory(settlement);
        else
            RecordDefeat(settlement, isForceEnd);
        OnSettled(isClear, isForceEnd);
        settlement.MarkSettled();
        _ = Saves.Save();
        return rewards;
    }

    private List<ItemBase> GrantCodexPages() => Main.Instance.Get<ItemManager>()!.Add(
        player!.ownSkills.Values.Select(skill => skill.skillData).Where(skill => skill.IsCodexEligible()).Select(skill => (ItemBase)new SkillItem(skill, null, 1, ItemType.SkillCodex)),
        ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.EndGameReward, true);

    private void RecordVictory(BattleSettlement settlement)
    {
        if (isMainBattleMode)
            battleWaveLevel = BattleWaves.Length;
        settlement.RecordVictory();
        if (isChallengeMode && Main.Instance.Get<ChallengeModeManager>() is { } challenges)
            challenges.SetStar(battleLevel, ChallengeRules.StarsOf(battleLevel, player!));
        var power = (StatCalculator.BattlePower.Value / 100).ToBigInt(true) * 100;
        EventTracker.StageClear(battleContents, battleLevel, power.GetUnitString(0), Saves.GetLoginCount());
        ClearLog.Upload(this);
    }

    private void RecordDefeat(BattleSettlement settlement, bool isForceEnd)
    {
        settlement.RecordDefeat(player is { isDead: true } ? "Dead" : battleRemainTime <= 0 ? "TimeOver" : "GiveUp");
        if (!isMainBattleMode || StageManager.Record is not { } record)
            return;
        if (!isChallengeMode)
        {
            if (isReasonIsDead)
                record.FailCount++;
            record.TotalDamage = BigNumber.Max(record.TotalDamage, player!.skillDamageMeter.totalDamage);
        }
        if (!isForceEnd && battleLevel > 2)
            FailGuide = new FailGuide(player!.playerState.weaponTier < Tier.A ? player.playerState.equipWeaponType : SkillName.None);
    }

    private IEnumerator<Wait> EndGameRoutine(bool isClear, float waitTime, List<ItemBase> rewards)
    {
        yield return Wait.Seconds(waitTime);
        if (isClear && battleContents == BattleContents.MainStage && battleLevel + 1 == BattleStageDataManager.equipstoneUnlockLevel
            && Saves.GetSaveData().ItemData.SpiritStone is null or { Total: 0 } && Scene is { } scene)
            yield return Wait.Through(scene.Speak(new DialogueLine("Player", "main_tutorial_makeequipstone_0")));
        ResumeGame(false);
        Result = new BattleResult(battleContents, isChallengeMode, isClear, battleLevel + 1, SubScore, rewards);
        Sound?.PlaySound(isClear ? SFXType.StageClear : SFXType.Fail);
        Panel?.ShowResult(Result);
    }

    /// <summary>None before the result is shown.</summary>
    public BattleResult? Result { get; protected set; }
}

/// <param name="Weapon">A weapon that had better be exchanged; none when it is good enough.</param>
public sealed record FailGuide(SkillName Weapon);
