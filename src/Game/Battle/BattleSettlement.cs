namespace Quorvane.Battle;

/// <summary>
/// Settles a battle: its price, its rewards and the player's records. Needs no field and no hero, so that an interrupted
/// battle can be settled at the next start.
/// </summary>
public sealed class BattleSettlement(BattleServices services, BattleContents contents, int level, int wavesWon, bool isChallengeMode)
{
    private readonly StageManager _stages = services.Stages;
    private readonly BattleStageDataManager _definitions = services.Stages.Definitions;

    /// <summary>Charges the entry price. Quests count learned skills only now, or they could be farmed by restarting for free.</summary>
    public void PayEntry(List<QuestType> pendingQuests)
    {
        if (contents == BattleContents.MainStage)
        {
            services.Items.Use(CurrencyType.Energy, _definitions.GetBattleEnergy(), ActionLogType.Action, ActionLogDetailType.Use,
                isChallengeMode ? ItemTrace.ChallengeStageClear : ItemTrace.StageClear);
            services.Quests.UpdateProgress(QuestType.PlayMainGame, 1);
        }
        else if (_definitions.StageDatas.TryGetValue(contents, out var levels)
            && levels[Math.Min(level, levels.Length - 1)] is { BattlePrice: > 0 } stage)
        {
            services.Items.Use(stage.BattleCurrency, stage.BattlePrice, ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.DungeonClear);
        }
        pendingQuests.ForEach(quest => services.Quests.UpdateProgress(quest, 1));
    }

    /// <summary>
    /// Grants the rewards of the result and the currencies found; returns what to show. Where only the best run counts, a
    /// worse one pays the same, as a fast battle would.
    /// </summary>
    public List<ItemBase> GrantRewards(bool isClear, IReadOnlyDictionary<CurrencyType, BigInteger> foundCurrencies)
    {
        var rewards = _definitions.GetContentClearRewardData(contents, level, wavesWon, isClear, false, isChallengeMode);
        if (rewards.Count > 0 && Dungeon.Find(contents) is { IsScored: true } dungeon
            && _stages.GetLevelsWon(contents) is var best && best > (dungeon.HasWaves ? wavesWon : level + 1))
            rewards = _stages.GetDungeonFastBattleRewards(contents);
        rewards.AddRange(BattleStageDataManager.ApplyGoldBonus([.. foundCurrencies.Select(static entry => new RewardData(entry.Key, entry.Value))]));
        return rewards.Count == 0
            ? []
            : services.Items.Add(rewards, ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.EndGameReward, true);
    }

    /// <summary>Grants a codex page for each skill the hero had, in main battles only; returns what to show.</summary>
    public List<ItemBase> GrantCodexPages(IEnumerable<string> skills) => contents != BattleContents.MainStage ? [] : services.Items.Add(
        skills.Select(services.Skills.GetSkill).Where(static skill => skill?.IsCodexEligible() == true)
            .Select(static skill => (ItemBase)new SkillItem(skill, null, 1, ItemType.SkillCodex)),
        ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.EndGameReward, true);

    /// <summary>Unlocks what comes next.</summary>
    public void RecordVictory()
    {
        var isLast = level >= _definitions.GetContentMaxLevel(contents) - 1;
        if (contents == BattleContents.MainStage)
        {
            if (isChallengeMode || _stages.Record is not { } record)
                return;
            if (isLast)
                record.ClearAllChapter = true;
            else
                record.TotalDamage = 0;
            _stages.SetHighestStage(contents, isLast ? level : level + 1, isLast ? _definitions.GetChapterWaveCount(level) : 0);
        }
        else if (contents != BattleContents.Rune)
        {
            if (isLast && StageManager.IsClearable(contents))
                _stages.SetDungeonAllClear(contents);
            else
                _stages.SetHighestStage(contents, level + 1, 0);
        }
    }

    /// <summary>Records how far a lost battle got, if that counts.</summary>
    public void RecordDefeat(string reason)
    {
        if (Dungeon.Find(contents) is { HasWaves: true })
            _stages.SetHighestStage(contents, wavesWon, 0);
        if (contents != BattleContents.MainStage)
            return;
        var reachedWave = _definitions.MainStageData[level].BattleWaveType == BattleWaveType.BossWave ? 0 : wavesWon;
        if (!isChallengeMode)
            _stages.SetHighestStage(contents, level, reachedWave);
        EventTracker.StageFail(isChallengeMode ? BattleContents.ChallengeMainStage : contents, level, reachedWave, services.Saves.GetLoginCount(), reason);
    }

    /// <summary>Notes a running battle in the save, so that it can be settled even if the program is killed.</summary>
    /// <param name="foundCurrencies">Won so far. Kept by reference, so it may still grow.</param>
    /// <param name="pendingQuests">Likewise.</param>
    /// <param name="skills">Names of the hero's skills, likewise.</param>
    public void MarkRunning(Dictionary<CurrencyType, BigInteger> foundCurrencies, List<QuestType> pendingQuests, IReadOnlyCollection<string> skills)
    {
        if (_stages.Record is not { } record)
            return;
        (record.PlayingContents, record.PlayingWave, record.PlayingChapter, record.IsPlayingChallenge) = (contents, wavesWon, level, isChallengeMode);
        (record.PlayingCurrencies, record.PlayingQuests, record.PlayingSkills) = (foundCurrencies, pendingQuests, skills);
        services.Saves.LateSaveData();
    }

    public void MarkSettled()
    {
        if (_stages.Record is { } record)
            (record.PlayingWave, record.PlayingCurrencies, record.PlayingQuests, record.PlayingSkills) = (0, null, null, null);
    }

    /// <summary>Settles an interrupted battle as given up; returns its rewards. Call once, when the game starts.</summary>
    public static List<ItemBase> SettleUnfinished(BattleServices services)
    {
        // Older saves mark a running battle by its wave alone.
        if (services.Stages.Record is not { } record || record is { PlayingWave: 0, PlayingQuests: null }
            || (uint)record.PlayingChapter >= services.Stages.Definitions.MainStageData.Count)
            return [];
        var settlement = new BattleSettlement(services, record.PlayingContents, record.PlayingChapter, record.PlayingWave, record.IsPlayingChallenge);
        var (foundCurrencies, pendingQuests, skills) = (record.PlayingCurrencies ?? [], record.PlayingQuests ?? [], record.PlayingSkills ?? []);
        settlement.MarkSettled();
        settlement.PayEntry(pendingQuests);
        // If energy was full before, start its recovery at the last save, which is about when the battle was interrupted.
        var save = services.Saves.GetSaveData();
        if (save.PlayDataExt.Energy is { RecoveryTime: < 1 } energy)
            energy.RecoveryTime = save.PlayData.CheckPoint.time;
        var rewards = settlement.GrantRewards(false, foundCurrencies);
        rewards.AddRange(settlement.GrantCodexPages(skills));
        settlement.RecordDefeat("GiveUp");
        _ = services.Saves.Save();
        return rewards;
    }
}
