namespace Quorvane.Lobby;

/// <summary>Earns challenge stars by battles or sweeps, and pays star rewards.</summary>
public sealed class ChallengeBattles(
    ChallengeModeManager challenges, StageManager stages, ItemManager items, QuestManager quests, SaveManager saves, FastBattleRewards fastBattleRewards)
{
    public ChallengeModeManager Challenges => challenges;

    public int Price => stages.Definitions.GetBattleEnergy();

    /// <summary>Every cleared chapter, and the next one as a preview.</summary>
    public int ShownCount => Math.Min(challenges.MaxStage, stages.GetChaptersWon() + 1);

    public bool IsUnlocked(int stage) => stage < stages.GetChaptersWon();

    public int CountStars(int stage) => Enumerable.Range(0, ChallengeModeManager.MaxStageStar).Count(star => challenges.IsCompleted(stage, star));

    /// <summary>Confirms first when sweepable or with the wrong weapon.</summary>
    public void Start(int stage)
    {
        if (!BattleEntryGuard.CanStartEnergyBattle(items, Price, false))
            return;
        if (challenges.CheckSweepable(stage))
        {
            UIManager.Instance.Pop<PopupNotice>(popup => popup.SetData(Lang.K.main_sweep_challenge_title, Lang.K.main_sweep_challenge_desc,
                ok: () => Sweep(stage), cancel: () => Enter(stage), Lang.K.main_sweep_challenge_ok, Lang.K.main_sweep_challenge_no, canDismiss: true));
        }
        else if (!HasWeaponFor(stage))
        {
            UIManager.Instance.Pop<PopupNotice>(popup => popup.SetData(Lang.K.main_notice, Lang.K.main_popup_challengemode_notmatch_weapon,
                ok: () => Enter(stage), cancelLabel: Lang.K.main_cancel));
        }
        else
            Enter(stage);
    }

    /// <summary>Claims every reward that the stars so far allow.</summary>
    public void ClaimStarRewards()
    {
        var (claimed, stars) = (challenges.GetTotalStarRewardCount(), challenges.GetTotalStarCount());
        var rewards = challenges.StarRewards.Where(row => row.Star > claimed && row.Star <= stars).Select(row => row.Reward.Clone()).ToList();
        if (rewards.Count == 0)
            return;
        var granted = items.Add(rewards, ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.ChallengeModeStarReward, isMerge: true);
        challenges.SetGetTotalStarReward(stars);
        Notices.Current?.ShowRewards(granted);
        saves.Save();
    }

    private static bool HasWeaponFor(int stage) => ChallengeRules.WeaponFor(stage) is not { } weapon
        || BattleManager.Instance?.Player?.PlayerState.EquipWeaponType == weapon;

    /// <summary>Energy is paid when the battle ends.</summary>
    private static void Enter(int stage) => BattleEntrance.Current?.Enter(BattleContents.ChallengeMainStage, stage);

    /// <summary>Sweepable challenges with stars left to earn, as many as the energy pays for.</summary>
    public List<int> FindSweepable() =>
        [.. Enumerable.Range(0, ShownCount).Where(stage => challenges.CheckSweepable(stage) && CountStars(stage) < ChallengeModeManager.MaxStageStar)
            .Take((int)BigInteger.Min(ShownCount, items.Get(CurrencyType.Energy) / Price))];

    /// <summary>Asks first: a swept challenge has no stars left to fight for.</summary>
    public void OfferSweep(IReadOnlyList<int> sweepable) => UIManager.Instance.Pop<PopupNotice>(popup => popup.SetData(
        Lang.K.main_sweep_challenge_title, Lang.K.main_sweep_challenge_all_desc(sweepable.Count, sweepable.Count * Price),
        ok: () => Sweep(sweepable), okLabel: Lang.K.main_sweep_challenge_ok, cancelLabel: Lang.K.main_cancel, canDismiss: true));

    /// <summary>Earns all stars of these challenges without a battle.</summary>
    public void Sweep(params IReadOnlyList<int> sweepable)
    {
        if (!items.Use(CurrencyType.Energy, sweepable.Count * Price, ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.ChallengeStageClear))
            return;
        quests.UpdateProgress(QuestType.PlayMainGame, sweepable.Count);
        foreach (var stage in sweepable)
            challenges.SetStar(stage, [0, 1, 2]);
        var rewards = sweepable.SelectMany(stage => fastBattleRewards.GetSweepRewardsList(ContentLevels.OfChallenge(stage), false, 1))
            .ToLookup(static reward => reward is SkillItem);
        // Chapters share codex pages, and isMerge only combines countable items.
        var pages = rewards[true].GroupBy(static page => page.Key)
            .Select(static samePages => samePages.First().Clone(samePages.Aggregate(BigInteger.Zero, static (sum, page) => sum + page.Amount)));
        var granted = items.Add([.. rewards[false], .. pages],
            ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.StageFastClear, isMerge: true);
        Notices.Current?.ShowRewards(granted);
        saves.Save();
        Notices.Current?.Toast(Lang.K.main_popup_challengemode_clear);
    }
}
