namespace Quorvane.Battle;

// The end of a battle: a last chance, the settlement, the result, and the way home.
public abstract partial class BattleManager
{
    private const int FreeExitLevel = 2;

    private bool _isEnding;
    private bool _endsWithLastBlow;

    /// <summary>Revivals left.</summary>
    public int ReviveAdCount { get; private set; }

    /// <summary>Whether the player gets advice back in the lobby.</summary>
    public bool NeedsAdvice { get; private set; }

    /// <summary>Whether leaving costs and earns nothing, because the battle has hardly begun. Never in co-op and the arena, where each second counts.</summary>
    public bool CheckFreeExit() => BattleContents is not (BattleContents.CoOp or BattleContents.PVP) && Player is { } hero
        && hero.PlayerState.Level < FreeExitLevel
        && hero.OwnSkills.Values.All(skill => skill.SkillData.SkillCategory != SkillCategory.Augment);

    /// <summary>Ends the battle. Only the first call counts, so nothing is paid or granted twice.</summary>
    public virtual void EndGame(bool isClear, bool isForceEnd, float waitTime)
    {
        if (IsBattleEnd || _isEnding)
            return;
        _isEnding = true;
        if (BattleContents == BattleContents.MainStage && BattleLevel == 0 && Scene is { } scene)
            scene.RunAfterSignIn(() => EndGameInternal(isClear, isForceEnd, waitTime));
        else
            EndGameInternal(isClear, isForceEnd, waitTime);
    }

    /// <summary>Leaves for free at the very start; later, gives the battle up.</summary>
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

    /// <summary>Revives the hero, kills the crowd and stuns the elites.</summary>
    public void ReviveAd()
    {
        if (ReviveAdCount < 1 || Player is not { } hero)
            return;
        ReviveAdCount--;
        (_isEnding, IsReasonIsDead) = (false, false);
        hero.Revive();
        IsBattleStart = true;
        hero.ShowSkillEffect("fx_AllStun", isFixedSize: true);
        Sound?.PlaySound(SFXType.UI_Success);
        foreach (var enemy in Enemies.ToArray())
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
                monster.MoveElapsedTime = 0;
        }
    }

    public void DeclineRevive()
    {
        ReviveAdCount = 0;
        _isEnding = false;
        EndGame(false, false, 1);
    }

    /// <summary>Wins the battle; the last blow plays in slow motion. The victory is saved first, so it can't be lost.</summary>
    protected void Win()
    {
        _endsWithLastBlow = true;
        EndGame(true, false, 1);
    }

    /// <summary>Marks the battle as ended and closes its popups.</summary>
    protected void SetGameIsEnd()
    {
        SetAutoPlayMode(false);
        (IsBattleStart, IsBattleEnd) = (false, true);
        Choices.Clear();
        Panel?.CloseAllPopup();
    }

    /// <summary>Lets subclasses react to the result.</summary>
    protected virtual void OnSettled(bool isClear, bool isForceEnd)
    {
    }

    /// <summary>Whether this result costs the entry price. Interrupted battles always do; see <see cref="BattleSettlement.SettleUnfinished"/>.</summary>
    protected virtual bool IsEntryDue(bool isClear) => isClear;

    /// <summary>Whether giving up now costs the ticket.</summary>
    public bool GivingUpTakesTicket => Dungeon.Find(BattleContents) is { NeedsTicket: true } && IsEntryDue(isClear: false);

    protected virtual int WavesWon => BattleWaveLevel;

    protected virtual BigNumber SubScore => WavesWon;

    private void EndGameInternal(bool isClear, bool isForceEnd, float waitTime)
    {
        if (!isClear && !isForceEnd && IsMainBattleMode && ReviveAdCount > 0)
        {
            IsBattleStart = false;
            if (Panel is { } panel)
                panel.ShowRevive();
            else
                DeclineRevive();
            return;
        }
        StopAllRoutines();
        SetGameIsEnd();
        Scene?.PlayMusic(this, BattleMusic.None);
        if (isClear)
            MagneticField.Instance?.PlayReverse();
        var best = BattleContentsManager.GetBest(BattleContents, Services);
        var rewards = Settle(isClear, isForceEnd);
        StartRoutine(EndGameRoutine(waitTime, new BattleResult(BattleContents, IsChallengeMode, isClear, BattleLevel + 1, SubScore, rewards)
        {
            IsBest = BattleContentsManager.GetBest(BattleContents, Services) != best,
            KeepsTicket = Dungeon.Find(BattleContents) is { NeedsTicket: true } && !IsEntryDue(isClear),
            Stars = IsChallengeMode && isClear ? ChallengeRules.EarnedStars(BattleLevel, Player!) : [],
        }));
    }

    private IEnumerator<Wait> EndGameRoutine(float waitTime, BattleResult result)
    {
        if (_endsWithLastBlow)
            yield return Wait.Through(SlowAnimationRoutine(1));
        yield return Wait.Seconds(waitTime);
        if (result.IsClear && BattleContents == BattleContents.MainStage && BattleLevel + 1 == ContentLevels.ShardChapter
            && Services.Saves.GetSaveData().ItemData.SpiritStone is null or { Total: 0 } && Scene is { } scene)
            yield return Wait.Through(scene.ShowDialogue(new DialogueLine("Player", "main_tutorial_makeequipstone_0")));
        ShowResult(result);
    }

    /// <summary>Null until the result is shown.</summary>
    public BattleResult? Result { get; private set; }

    protected void ShowResult(BattleResult result)
    {
        Result = result;
        Sound?.PlaySound(result.IsSuccess ? SFXType.StageClear : SFXType.Defeat);
        Scene?.PlayMusic(this, BattleMusic.Peace);
        Panel?.ShowResult(result);
    }
}
