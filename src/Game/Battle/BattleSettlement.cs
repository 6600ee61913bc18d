namespace Quorvane.Battle;

/// <summary>
/// What a battle costs, brings and changes in the player's records. It needs no field and no hero, so that a battle
/// which was cut off can be settled when the game starts again.
/// </summary>
public sealed class BattleSettlement(BattleServices services, BattleContents contents, int level, int wave, bool isChallengeMode)
{
    private readonly StageManager _progress = services.Stages;
    private readonly BattleStageDataManager _definitions = services.Stages.Definitions;

    /// <summary>Takes the entry's price. Only then quests count what was learnt: a free battle could be begun for it again and again.</summary>
    public void PayEntry(List<QuestType> learnt)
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
        learnt.ForEach(quest => services.Quests.UpdateProgress(quest, 1));
    }

    /// <summary>
    /// Grants the rewards of the result and what lay on the field; answers what to show. Where only the best run counts, a worse one
    /// pays like it, as a fast battle would.
    /// </summary>
    public List<ItemBase> GrantRewards(bool isClear, IReadOnlyDictionary<CurrencyType, BigInteger> found)
    {
        var rewards = _definitions.GetContentClearRewardData(contents, level, wave, isClear, false, isChallengeMode);
        if (rewards.Count > 0 && Dungeon.Find(contents) is { IsScored: true } dungeon
            && _progress.GetLevelsWon(contents) is var best && best > (dungeon.HasWaves ? wave : level + 1))
            rewards = _progress.GetFastBattleRewards(contents);
        rewards.AddRange(BattleStageDataManager.RaiseGold([.. found.Select(static entry => new RewardData(entry.Key, entry.Value))]));
        return rewards.Count == 0
            ? []
            : services.Items.Add(rewards, ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.EndGameReward, true);
    }

    /// <summary>Main battles bring a page for the codex of each skill that the hero had; answers what to show.</summary>
    public List<ItemBase> GrantPages(IEnumerable<string> skills) => contents != BattleContents.MainStage ? [] : services.Items.Add(
        skills.Select(services.Skills.GetSkill).Where(static skill => skill?.IsCodexEligible() == true)
            .Select(static skill => (ItemBase)new SkillItem(skill, null, 1, ItemType.SkillCodex)),
        ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.EndGameReward, true);

    /// <summary>Opens what the victory leads to.</summary>
    public void RecordVictory()
    {
        var isLast = level >= _definitions.GetContentMaxLevel(contents) - 1;
        if (contents == BattleContents.MainStage)
        {
            if (isChallengeMode)
                return;
            if (_progress.Record is not { } record)
                return;
            if (isLast)
                record.ClearAllChapter = true;
            else
                record.TotalDamage = 0;
            _progress.SetHighestStage(contents, isLast ? level : level + 1, isLast ? _definitions.GetChapterWaveCount(level) : 0);
        }
        else if (contents != BattleContents.Rune)
        {
            if (isLast && StageManager.IsClearable(contents))
                _progress.SetDungeonAllClear(contents);
            else
                _progress.SetHighestStage(contents, level + 1, 0);
        }
    }

    /// <summary>Notes how far a lost battle came where that counts.</summary>
    public void RecordDefeat(string reason)
    {
        if (Dungeon.Find(contents) is { HasWaves: true })
            _progress.SetHighestStage(contents, wave, 0);
        if (contents != BattleContents.MainStage)
            return;
        var reached = _definitions.MainStageData[level].BattleWaveType == BattleWaveType.BossWave ? 0 : wave;
        if (!isChallengeMode)
            _progress.SetHighestStage(contents, level, reached);
        EventTracker.StageFail(isChallengeMode ? BattleContents.ChallengeMainStage : contents, level, reached, services.Saves.GetLoginCount(), reason);
    }

    /// <summary>Notes a running battle in the save, so that it can be settled even if the program is killed.</summary>
    /// <param name="found">What is won already; it may grow until the battle is settled.</param>
    /// <param name="learnt">So may this.</param>
    /// <param name="skills">And so may the names of all skills that the hero has.</param>
    public void MarkRunning(Dictionary<CurrencyType, BigInteger> found, List<QuestType> learnt, IReadOnlyCollection<string> skills)
    {
        if (_progress.Record is not { } record)
            return;
        (record.PlayingContents, record.PlayingWave, record.PlayingChapter, record.IsPlayingChallenge) = (contents, wave, level, isChallengeMode);
        (record.PlayingFinds, record.PlayingLearnt, record.PlayingSkills) = (found, learnt, skills);
        services.Saves.LateSaveData();
    }

    public void MarkSettled()
    {
        if (_progress.Record is { } record)
            (record.PlayingWave, record.PlayingFinds, record.PlayingLearnt, record.PlayingSkills) = (0, null, null, null);
    }

    /// <summary>Settles a battle that the program's end has cut off as given up; answers what it brought. Call it once, when the game starts.</summary>
    public static List<ItemBase> SettleUnfinished(BattleServices services)
    {
        // Older saves tell by the wave alone that a battle was running.
        if (services.Stages.Record is not { } record || record is { PlayingWave: 0, PlayingLearnt: null }
            || (uint)record.PlayingChapter >= services.Stages.Definitions.MainStageData.Count)
            return [];
        var battle = new BattleSettlement(services, record.PlayingContents, record.PlayingChapter, record.PlayingWave, record.IsPlayingChallenge);
        var (found, learnt, skills) = (record.PlayingFinds ?? [], record.PlayingLearnt ?? [], record.PlayingSkills ?? []);
        battle.MarkSettled();
        battle.PayEntry(learnt);
        // What it cost comes back since it was cut off, which was at about the last save, also where no energy was missing before.
        var save = services.Saves.GetSaveData();
        if (save.PlayDataExt.Energy is { RecoveryTime: < 1 } energy)
            energy.RecoveryTime = save.PlayData.CheckPoint.time;
        var rewards = battle.GrantRewards(false, found);
        rewards.AddRange(battle.GrantPages(skills));
        battle.RecordDefeat("GiveUp");
        _ = services.Saves.Save();
        return rewards;
    }
}
