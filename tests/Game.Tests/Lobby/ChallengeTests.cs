using Quorvane.Tests.Economy;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Lobby;

public sealed class ChallengeTests : IDisposable
{
    private readonly GameStage _stage = new();

    public void Dispose() => _stage.Dispose();

    /// <summary>The player is in chapter 18, so the first six challenges can be swept.</summary>
    [Fact]
    public void An_easy_challenge_earns_all_its_stars_without_a_fight_and_stars_bring_gems()
    {
        var challenges = Main.Instance.Get<ChallengeModeManager>();
        var (energy, gems) = (_stage.Items.Get(CurrencyType.Energy), _stage.Items.Get(CurrencyType.Gem));
        _stage.Screens.Pop(PopupType.Popup_ChallengeMode);
        _stage.Step(0.5f);
        Assert.Equal((true, false), (challenges.CheckSweepable(5), challenges.CheckSweepable(6)));

        _stage.Tree.Press("btnStart");
        _stage.Step(0.5f);
        _stage.Tree.Press("PopupNotice/btnOk");
        _stage.Step(0.5f);
        Assert.Equal((3, energy - 5), (challenges.GetTotalStarCount(), _stage.Items.Get(CurrencyType.Energy)));

        _stage.Screens.ClosePopup(_stage.Screens.GetTopPopup()!);
        _stage.Step(0.5f);
        var quests = new QuestRecorder();
        Main.Instance.Get<QuestManager>().Register(quests);
        _stage.Tree.Press("btnClearAll");
        _stage.Step(0.5f);
        Assert.Equal(3, challenges.GetTotalStarCount());
        Assert.Matches("5 .* 25 ", _stage.Tree.Read("PopupNotice/txtDescription"));
        _stage.Tree.Press("PopupNotice/btnOk");
        Assert.Equal((18, energy - 30), (challenges.GetTotalStarCount(), _stage.Items.Get(CurrencyType.Energy)));
        Assert.Contains((QuestType.PlayMainGame, -1, 5), quests.Counted);
        Assert.Contains((QuestType.ChallengeModeGetStar, -1, 18), quests.Counted);

        var battles = Battles();
        gems = _stage.Items.Get(CurrencyType.Gem);
        Assert.True(challenges.OnIsBadge.CurrentValue);
        battles.ClaimStarRewards();
        battles.ClaimStarRewards();
        Assert.False(challenges.OnIsBadge.CurrentValue);
        Assert.Equal((gems + 1900, 18), (_stage.Items.Get(CurrencyType.Gem), challenges.GetTotalStarRewardCount()));
    }

    [Theory]
    [InlineData(14, 2)]
    [InlineData(20_000_000_000, 6)]
    public void As_many_sweeps_are_offered_at_once_as_energy_pays_for(long energy, int challenges)
    {
        _stage.Items.Use(CurrencyType.Energy, _stage.Items.Get(CurrencyType.Energy), ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        _stage.Items.Add(CurrencyType.Energy, energy, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        Assert.Equal(Enumerable.Range(0, challenges), Battles().FindSweepable());
    }

    [Fact]
    public void Returning_from_a_challenge_opens_the_challenge_list()
    {
        _stage.EnterLobby();
        GameManager.Instance!.SetGame(BattleContents.ChallengeMainStage, 0);
        BattleManager.Instance!.GoHome();
        _stage.Step(3);
        Assert.True(_stage.Screens.IsPopupOpen(PopupType.Popup_ChallengeMode));
    }

    [Fact]
    public void An_easy_challenge_pays_like_an_equally_hard_chapter()
    {
        var gold = _stage.Items.Get(CurrencyType.Gold);
        Battles().Sweep(0);
        var reward = Injector.Create<FastBattleRewards>().GetSweepRewardsList(ContentLevels.OfChallenge(0), true, 1)[0];
        Assert.Equal(gold + reward.Amount, _stage.Items.Get(CurrencyType.Gold));
    }

    [Fact]
    public void The_last_chapter_can_be_challenged_once_it_is_won()
    {
        var challenges = Main.Instance.Get<ChallengeModeManager>();
        var last = challenges.MaxStage - 1;
        var services = BattleServices.Gather();
        services.Stages.SetHighestStage(BattleContents.MainStage, last, 0);
        Assert.False(Battles().IsUnlocked(last));
        // Quests and badges react to stage changes.
        var won = 0;
        using var quests = services.Stages.OnStageProgress.Subscribe(_ => won = services.Stages.GetChaptersWon());

        new BattleSettlement(services, BattleContents.MainStage, last, 0, isChallengeMode: false).RecordVictory();

        Assert.True(Battles().IsUnlocked(last));
        Assert.Equal(challenges.MaxStage, won);
    }

    [Fact]
    public void The_next_challenge_says_which_chapter_opens_it()
    {
        Main.Instance.Get<StageManager>().Record!.Chapter = 2;
        _stage.Screens.Pop(PopupType.Popup_ChallengeMode);
        _stage.Step(0.5f);
        Assert.Equal("Clear chapter 3 first", _stage.Tree.Read("txtLockReason"));
    }

    [Fact]
    public void Each_swept_battle_pays_skill_pages()
    {
        var rewards = Injector.Create<FastBattleRewards>();
        List<SkillItem> Pages(int battles) => [.. rewards.GetSweepRewardsList(17, false, battles).OfType<SkillItem>()];
        Assert.InRange(Pages(20).Sum(Count) / (float)Pages(5).Sum(Count), 3, 5);
        Assert.False(HasAugment());
        Main.Instance.Get<AbilityManager>().Add(new ItemAbility(AbilityType.PreSkillSelect, 1));
        Assert.True(HasAugment());

        bool HasAugment() => Pages(20).Exists(static page => page.SkillData is { SkillCategory: SkillCategory.Augment });
        static int Count(SkillItem page) => (int)page.Amount;
    }

    [Fact]
    public void Codex_pages_of_one_skill_from_several_challenges_share_a_cell()
    {
        Battles().Sweep(0, 1, 2, 3, 4, 5);
        Assert.Distinct(_stage.Screens.GetTopPopup()!.Gains.Select(static gain => (gain.Type, gain.GetKey())));
    }

    private static ChallengeBattles Battles() => Injector.Create<ChallengeBattles>(Injector.Create<FastBattleRewards>());
}

public sealed class ChallengeList : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var challenges = Main.Instance.Get<ChallengeModeManager>();
        for (var stage = 0; stage < 9; stage++)
            challenges.SetStar(stage, stage is 5 or 7 or 8 ? [0, 2] : [0, 1, 2]);
        screens.Pop(PopupType.Popup_ChallengeMode);
    }
}

public sealed class ChallengeStars : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        Main.Instance.Get<ChallengeModeManager>().SetStar(0, [0, 1, 2]);
        Main.Instance.Get<ChallengeModeManager>().SetGetTotalStarReward(1);
        screens.Pop(PopupType.Popup_RewardList);
    }
}

public sealed class ManyFastBattles : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        screens.Pop(PopupType.Popup_SweepQuantity);
        ((Button)screens.GetTopPopup()!.Find("btnMax")!).Press();
    }
}
