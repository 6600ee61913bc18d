/*
 * Turns gained experience into levels, and levels into a choice of skill cards. AddExp queues a
 * gain, the CountExperience routine moves the queue into the current experience frame by frame,
 * and LevelUp starts LevelUpRoutine, which slows the game to a halt before it offers the cards.
 * While startLevelupAnimation is set, counting rests and the queue keeps its entries.
 */
namespace Quorvane.Combat;

// Experience and levels within a battle.
public sealed partial class Player
{
    private const float SlowDown = 0.5f;
    private const float LuckyCardChance = 0.001f;
    private const int UsualCards = 3;

    /// <summary>Gained, but not yet counted.</summary>
    public readonly List<BigNumber> exp_queue = [];

    /// <summary>A level-up is on its way to its cards; counting waits.</summary>
    public bool startLevelupAnimation { get; private set; }

    public BigNumber GetCurrentEXP() => playerState.currentEXP;

    public BigNumber GetNeedEXP() => Battle!.GetNeedPlayerExp(playerState.level);

    public int GetMaxLevel() => Battle!.GetPlayerMaxLevel(stats.GetStat(StatType.Battle_MaxLevel).ToInt());

    /// <summary>
    /// In co-op the amount is added at once, without the ExpGain bonus, since CountExperience
    /// doesn't run there. Elsewhere it is queued with the bonus: an ExpGain of 0.2 makes 120 of
    /// 100.
    /// </summary>
    public void AddExp(BigNumber amount)
    {
        switch (Battle?.battleContents)
        {
            case null or BattleContents.IdleStage:
                return;
            case BattleContents.CoOp:
                playerState.currentEXP += amount;
                return;
            default:
                exp_queue.Add(amount * (1 + stats.GetStat(StatType.ExpGain)));
                return;
        }
    }

    public void LevelUp()
    {
        if (Battle is not { } battle || playerState.level >= GetMaxLevel())
            return;
        playerState.level++;
        // In a boss wave stage the wave level follows the hero's level, one behind it: reaching
        // level 5 sets 4.
        if (battle is IStageBattle { IsBossWaveStage: true })
            battle.battleWaveLevel = playerState.level - 1;
        battle.UpdateQuest(QuestType.ReachCombatLevel, playerState.level);
        StartRoutine(LevelUpRoutine(battle));
        battle.Sound?.PlaySound(SFXType.LevelUp);
    }

    private IEnumerator<Wait> CountExperience()
    {
        if (Battle?.battleContents is null or BattleContents.IdleStage or BattleContents.CoOp)
            yield break;
        while (playerState.level < GetMaxLevel())
        {
            // Stopped time, a dead hero and recording mode put counting off; the queue stays as it
            // is.
            if (World.TimeScale > 0 && !isDead && !Battle!.isRecordingMode)
                CountSome(Battle);
            yield return Wait.Frame;
        }
        // Reached once the level is at its maximum; from here on this routine counts nothing more.
        playerState.currentEXP = 1;
        Battle?.Screen?.SetPlayerStatus();
    }

    /// <summary>Half of what waits, so that a large gain runs in over some frames. A level-up ends the counting.</summary>
    private void CountSome(IBattle battle)
    {
        var need = GetNeedEXP();
        // Rounds up, so that a single entry is still counted: a queue of 5 shrinks to 2, then 1,
        // then 0.
        var count = (exp_queue.Count + 1) / 2;
        var counted = 0;
        while (counted < count && !battle.isBattleEnd && !battle.isBattlePause && !startLevelupAnimation)
        {
            playerState.currentEXP += exp_queue[counted++];
            battle.Screen?.FlashExperience();
            if (playerState.currentEXP < need)
                continue;
            // What is left over counts towards the next level: 130 with a need of 100 leaves 30.
            playerState.currentEXP -= need;
            LevelUp();
            battle.Screen?.SetPlayerStatus();
        }
        // Drops just the entries that were added; if the loop stopped early, the others wait for a
        // later frame.
        exp_queue.RemoveRange(0, counted);
    }

    private IEnumerator<Wait> LevelUpRoutine(IBattle battle)
    {
        startLevelupAnimation = true;
        battle.StopResumeRamp();
        ShowSkillEffect("fx_Levelup");
        var isFirstChapter = battle.battleContents == BattleContents.MainStage && battle.GetConvertBattleLevel() == 0;
        // The push is left out in one case, a rush wave of the first chapter.
        if (!isFirstChapter || battle is not IStageBattle { IsRushWave: true })
            KnockbackNearEnemies(0.6f, true);
        var (began, from) = (World.RealTime, World.TimeScale);
        while (World.TimeScale > 0)
        {
            // The game must not stay slowed after the battle, so time runs normally again and no
            // cards are offered.
            if (battle.isBattleEnd)
            {
                World.TimeScale = 1;
                yield break;
            }
            // Measured in real time, because game time is what is being slowed. From a scale of 1
            // it is 0.5 after 0.25 seconds and 0 after 0.5. While the hero is dead the scale stays
            // where it is.
            if (!isDead)
                World.TimeScale = from * Math.Max(0, 1 - (float)(World.RealTime - began) / SlowDown);
            if (World.TimeScale > 0)
                yield return Wait.Frame;
        }
        if (battle.battleContents == BattleContents.MainStage && playerState.level is 10 or 20)
            (battle as IStageBattle)?.ShowAugmentSelect(false);
        startLevelupAnimation = false;
        battle.OfferSkillCards(CountCards(battle));
    }

    /// <summary>Lucky coins may bring one card more.</summary>
    private int CountCards(IBattle battle)
    {
        // Each coin, hidden ones included, adds 0.001 to the chance, so 50 coins give 0.05.
        // Outside the main stage there is no roll.
        if (battle.battleContents != BattleContents.MainStage || !World.Random.Chance(GetLuckyCoin(true) * LuckyCardChance))
            return UsualCards;
        battle.Screen?.ShowLuckySkill();
        return UsualCards + 1;
    }
}
