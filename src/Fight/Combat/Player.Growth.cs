namespace Quorvane.Combat;

// Experience and levels within a battle.
public sealed partial class Player
{
    public const int DefaultCardCount = 3;

    private const float SlowDownTime = 0.5f;
    private const float LuckyCardChance = 0.001f;

    /// <summary>Gained, but not yet counted.</summary>
    public readonly List<BigNumber> ExpQueue = [];

    /// <summary>From a level-up until its cards are shown; counting waits.</summary>
    public bool StartLevelUpAnimation { get; private set; }

    public BigNumber GetCurrentExp() => PlayerState.CurrentExp;

    public BigNumber GetNeedExp() => Battle!.GetNeedPlayerExp(PlayerState.Level);

    public int GetMaxLevel() => Battle!.GetPlayerMaxLevel(Stats.GetStat(StatType.Battle_MaxLevel).ToInt());

    public void AddExp(BigNumber amount)
    {
        switch (Battle?.BattleContents)
        {
            case null or BattleContents.IdleStage:
                return;
            case BattleContents.CoOp:
                PlayerState.CurrentExp += amount;
                return;
            default:
                ExpQueue.Add(amount * (1 + Stats.GetStat(StatType.ExpGain)));
                return;
        }
    }

    public void LevelUp()
    {
        if (Battle is not { } battle || PlayerState.Level >= GetMaxLevel())
            return;
        PlayerState.Level++;
        if (battle is IStageBattle { IsBossWaveStage: true })
            battle.BattleWaveLevel = PlayerState.Level - 1;
        // As shown: the first level is 1.
        battle.UpdateQuest(QuestType.ReachCombatLevel, PlayerState.Level + 1);
        StartRoutine(LevelUpRoutine(battle));
        battle.Sound?.PlaySound(SFXType.LevelUp);
    }

    private IEnumerator<Wait> CountExperience()
    {
        if (Battle?.BattleContents is null or BattleContents.IdleStage or BattleContents.CoOp)
            yield break;
        while (PlayerState.Level < GetMaxLevel())
        {
            if (World.TimeScale > 0 && !IsDead)
                CountHalfOfQueue(Battle);
            yield return Wait.Frame;
        }
        PlayerState.CurrentExp = 1;
        Battle?.Screen?.SetPlayerStatus();
    }

    /// <summary>Counts half the queue, so that a large gain is spread over frames. Stops at a level-up.</summary>
    private void CountHalfOfQueue(IBattle battle)
    {
        var neededExp = GetNeedExp();
        var maxCount = (ExpQueue.Count + 1) / 2;
        var counted = 0;
        while (counted < maxCount && !battle.IsBattleEnd && !battle.IsBattlePause && !StartLevelUpAnimation)
        {
            PlayerState.CurrentExp += ExpQueue[counted++];
            battle.Screen?.FlashExperience();
            if (PlayerState.CurrentExp < neededExp)
                continue;
            PlayerState.CurrentExp -= neededExp;
            LevelUp();
            battle.Screen?.SetPlayerStatus();
        }
        ExpQueue.RemoveRange(0, counted);
    }

    private IEnumerator<Wait> LevelUpRoutine(IBattle battle)
    {
        var level = PlayerState.Level;
        StartLevelUpAnimation = true;
        ShowSkillEffect("fx_Levelup");
        if (!battle.IsFirstChapter || battle is not IStageBattle { IsRushWave: true })
            KnockbackNearEnemies(0.6f, true);
        var (startScale, elapsed) = (World.TimeScale, 0f);
        // A dying hero must fall at full speed.
        using var hold = World.HoldTime(() => IsDead ? 1 : startScale * Math.Max(0, 1 - elapsed / SlowDownTime));
        while (elapsed < SlowDownTime || IsDead)
        {
            yield return Wait.Frame;
            if (battle.IsBattleEnd)
                yield break;
            if (!battle.IsBattlePause)
                elapsed += World.RealDeltaTime;
        }
        if (battle.BattleContents == BattleContents.MainStage && PlayerState.Level is 10 or 20)
            (battle as IStageBattle)?.ShowAugmentSelect(false);
        yield return Wait.Through(battle.OfferSkillCards(RollCardCount(battle)));
        // The next level-up may have begun: on the training island, levels don't wait for the cards.
        StartLevelUpAnimation = PlayerState.Level > level;
    }

    /// <summary>Lucky coins may add one card.</summary>
    private int RollCardCount(IBattle battle) =>
        battle.BattleContents == BattleContents.MainStage && World.Random.Chance(GetLuckyCoin(true) * LuckyCardChance)
            ? DefaultCardCount + 1
            : DefaultCardCount;
}
