namespace Quorvane.Lobby;

/// <summary>The ways to earn the stars of a challenge, and what many stars bring.</summary>
public sealed class ChallengeBattles(
    ChallengeModeManager challenges, StageManager stages, ItemManager items, QuestManager quests, SaveManager saves, Sweeps sweeps)
{
    public ChallengeModeManager Challenges => challenges;

    public int Price => stages.Definitions.GetBattleEnergy();

    /// <summary>Every chapter behind the player, and the next one as a promise.</summary>
    public int Shown => Math.Min(challenges.MaxStage, stages.GetChaptersWon() + 1);

    public bool IsOpen(int stage) => stage < stages.GetChaptersWon();

    public int StarsOf(int stage) => Enumerable.Range(0, ChallengeModeManager.MaxStageStar).Count(star => challenges.IsCompleted(stage, star));

    /// <summary>Asks first whether to fight at all, or with this weapon.</summary>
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

    /// <summary>Takes everything that the stars earned so far are worth.</summary>
    public void ClaimStarRewards()
    {
        var (claimed, stars) = (challenges.GetTotalStarRewardCount(), challenges.GetTotalStarCount());
        var rewards = challenges.StarRewards.Where(row => row.Star > claimed && row.Star <= stars).Select(row => row.Reward.Clone()).ToList();
        if (rewards.Count == 0)
            return;
        var granted = items.Add(rewards, ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.ChallengeModeStarReward, isMerge: true);
        challenges.SetGetTotalStarReward(stars);
        Notices.Current?.Rewards(granted);
        saves.Save();
    }

    private static bool HasWeaponFor(int stage) => ChallengeRules.WeaponFor(stage) is not { } weapon
        || BattleManager.Instance?.Player?.PlayerState.EquipWeaponType == weapon;

    /// <summary>The battle takes its energy when it ends.</summary>
    private static void Enter(int stage) => BattleEntrance.Current?.Enter(BattleContents.ChallengeMainStage, stage);

    /// <summary>Challenges far behind the player that still have stars for him, as many as his energy pays for.</summary>
    public List<int> FindEasy() =>
        [.. Enumerable.Range(0, Shown).Where(stage => challenges.CheckSweepable(stage) && StarsOf(stage) < ChallengeModeManager.MaxStageStar)
            .Take((int)BigInteger.Min(Shown, items.Get(CurrencyType.Energy) / Price))];

    /// <summary>Asks first: nobody can fight for the stars of these challenges afterwards.</summary>
    public void OfferSweep(IReadOnlyList<int> easy) => UIManager.Instance.Pop<PopupNotice>(popup => popup.SetData(
        Lang.K.main_sweep_challenge_title, Lang.K.main_sweep_challenge_all_desc(easy.Count, easy.Count * Price),
        ok: () => Sweep(easy), okLabel: Lang.K.main_sweep_challenge_ok, cancelLabel: Lang.K.main_cancel, canDismiss: true));

    /// <summary>Challenges far behind the player earn all their stars without a fight.</summary>
    public void Sweep(params IReadOnlyList<int> easy)
    {
        if (!items.Use(CurrencyType.Energy, easy.Count * Price, ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.ChallengeStageClear))
            return;
        quests.UpdateProgress(QuestType.PlayMainGame, easy.Count);
        foreach (var stage in easy)
            challenges.SetStar(stage, [0, 1, 2]);
        var rewards = easy.SelectMany(stage => sweeps.GetSweepRewardsList(ContentLevels.OfChallenge(stage), false, 1)).ToLookup(static reward => reward is SkillItem);
        // Many chapters bring the same pages, and only what is counted becomes one by itself.
        var pages = rewards[true].GroupBy(static page => page.Key)
            .Select(static equal => equal.First().Clone(equal.Aggregate(BigInteger.Zero, static (sum, page) => sum + page.Amount)));
        var granted = items.Add([.. rewards[false], .. pages],
            ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.StageFastClear, isMerge: true);
        Notices.Current?.Rewards(granted);
        saves.Save();
        Notices.Current?.Toast(Lang.K.main_popup_challengemode_clear);
    }
}
