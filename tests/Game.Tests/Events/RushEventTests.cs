using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Events;

public sealed class RushEventTests : IDisposable
{
    private readonly EventSession _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Unclaimed_steps_are_mailed_once_the_mailbox_can_be_reached()
    {
        var quest = _game.GetRushContent<EventStepQuestHandler>();
        _game.Quests.UpdateProgress(QuestType.RushEnergy, 4999);
        Assert.Equal(100, EventSession.Sum(quest.ClaimReward(2), CurrencyType.Gem));
        Assert.Empty(quest.ClaimReward(2));
        Assert.Empty(quest.ClaimReward(9));
        _game.Quests.UpdateProgress(QuestType.RushEnergy, 1);

        _game.Mails.IsDown = true;
        SampleEvents.Run(version: 2);
        Assert.Equal((0, false), ((int)quest.TotalPoint, quest.IsStepClaimed(2)));
        _game.Mails.IsDown = false;
        SampleEvents.Run(version: 2);
        SampleEvents.Run(version: 2);

        // All steps but the claimed third, plus the reward for reaching them all.
        Assert.Equal(3800 - 100 + 4000, _game.Mailed(CurrencyType.Gem));
        var mail = Assert.Single(_game.Mails.Stored).Value;
        mail = DataConvertManager.DictionaryToObject<MailData>(mail)!;
        foreach (var language in new[] { LanguageCode.De, LanguageCode.En })
        {
            Lang.SetLanguage(language);
            Assert.Equal(Lang.K.main_rushevent_quest_reward_title(Lang.K.MainEventType_RushEnergy), mail.GetTitle());
        }
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 4000)]
    public void Claiming_every_step_pays_a_bonus(bool isClaimed, int mailed)
    {
        var quest = _game.GetRushContent<EventStepQuestHandler>();
        _game.Quests.UpdateProgress(QuestType.RushEnergy, 5000);
        Assert.Empty(quest.ClaimCompleteReward());
        Assert.Equal(3800, EventSession.Sum(quest.ClaimAllCompleted(), CurrencyType.Gem));
        if (isClaimed)
        {
            Assert.Equal(4000, EventSession.Sum(quest.ClaimCompleteReward(), CurrencyType.Gem));
            Assert.Empty(quest.ClaimCompleteReward());
        }
        SampleEvents.Run(version: 2);
        Assert.Equal(mailed, _game.Mailed(CurrencyType.Gem));
    }

    [Fact]
    public void A_rush_event_is_marked_while_a_step_waits_to_be_claimed()
    {
        var quest = _game.GetRushContent<EventStepQuestHandler>();
        _game.Quests.UpdateProgress(QuestType.RushEnergy, 100);
        Assert.True(quest.OnIsBadge.CurrentValue);
        quest.ClaimReward(0);
        Assert.False(quest.OnIsBadge.CurrentValue);
    }

    [Fact]
    public void A_rush_event_is_locked_until_its_place_is_unlocked()
    {
        using var stage = new GameStage();
        var rush = Main.Instance.Get<RushEventManager>();
        var progress = Main.Instance.Get<StageManager>().Record!;
        progress.Chapter = 5;
        SubscribeData.EventMap.Value = new() { ["RushMine"] = new() { Name = "RushMine", On = true, Start = 1, End = TimeUtils.MaxTime, Ver = 1 } };
        Assert.Equal((true, false), (Assert.Single(rush.GetBannerEvents()).IsUpcoming, rush.OnIsBadge.CurrentValue));
        Assert.False(rush.FinalizePurchase("zv_rush_mine_package_free", 1, PurchaseSource.Purchase));

        progress.Chapter = 20;
        rush.CheckActive();
        Assert.Equal((false, true), (Assert.Single(rush.GetBannerEvents()).IsUpcoming, rush.OnIsBadge.CurrentValue));
    }

    [Theory]
    [InlineData(0, null)]
    [InlineData(1, 6000)]
    [InlineData(5, 3200)]
    [InlineData(6, 2500)]
    [InlineData(100, 700)]
    [InlineData(101, 300)]
    public void Ranks_in_a_rush_event_are_rewarded_by_range(int rank, int? gems) =>
        Assert.Equal(gems, (int?)_game.GetRushContent<EventRankRewardHandler>().GetRankReward(rank)?.Reward
            .Single(static reward => reward.GetSubType() == nameof(CurrencyType.Gem)).Amount);

    /// <summary>The board keeps only the last rush event's ranks.</summary>
    [Theory]
    [InlineData(2, 2)]
    [InlineData(3, 0)]
    public void Only_the_rush_event_that_has_just_ended_pays_rank_rewards(int version, int owed)
    {
        var record = _game.Rush.GetEventData(MainEventType.RushEnergy)!.Record!;
        record.PendingRankRewardVersion = 0;
        SampleEvents.Run(version);
        Assert.Equal(owed, record.PendingRankRewardVersion);
    }

    [Theory]
    [InlineData(14, MainEventType.RushEnergy, QuestType.RushEnergy, RankType.RushEnergy, false)]
    [InlineData(21, MainEventType.RushMine, QuestType.RushMine, RankType.RushMine, true)]
    [InlineData(21, MainEventType.RushMine, QuestType.RushMine, RankType.RushMine, false, 5)]
    public void The_board_gets_energy_points_before_the_save_and_mine_points_with_it_unless_the_event_is_about_to_end(
        int day, MainEventType rushEvent, QuestType counted, RankType board, bool isSaved, int? secondsLeft = null)
    {
        using var game = StartedGame.Begin(now: new DateTimeOffset(2026, 1, day, 12, 0, 0, TimeSpan.Zero));
        Main.Instance.Get<StageManager>().SetHighestStage(BattleContents.MainStage, 21, 0);
        var instance = Main.Instance.Get<RushEventManager>().GetEventData(rushEvent)!;
        game.Until(instance.IsActive);
        if (secondsLeft is { } seconds)
            Session.Current.World.Clock.Advance(TimeSpan.FromSeconds(instance.Period.GetRemainSeconds() - seconds));
        Main.Instance.Get<QuestManager>().UpdateProgress(counted, 4321);
        // No time passes in which the game could save by itself.
        if (isSaved)
            Assert.True(game.Wait(Main.Instance.Get<SaveManager>().Save()));
        Assert.Equal(4321, game.Wait(Main.Instance.Get<NetworkManager>().DbManager!.GetRank(board))!.score);
    }

    [Fact]
    public void Each_rush_events_description_fits_its_banner_in_every_language()
    {
        using var stage = new GameStage();
        stage.EnterLobby();
        SampleEvents.Run();
        var misfits = new List<string>();
        foreach (var rushEvent in Main.Instance.Get<RushEventManager>().GetBannerEvents())
        {
            var popup = stage.Screens.Pop<PopupRushEvent>(popup => popup.SetEventData(rushEvent));
            foreach (var language in Enum.GetValues<LanguageCode>())
            {
                Lang.SetLanguage(language);
                stage.Step(0.1f);
                var words = popup.All().OfType<Label>().Single(static label => label.Name == "txtDescription").Parent!;
                if (words.Height > words.Parent!.Height)
                    misfits.Add($"{language}: {rushEvent.GetDescription()}");
            }
            popup.Close();
        }
        Assert.True(misfits.Count == 0, string.Join('\n', misfits));
    }

    [Fact]
    public void Upcoming_rush_events_are_listed_below_running_ones() =>
        Assert.Equal([false, false, true], _game.Rush.GetBannerEvents().Select(static rushEvent => rushEvent.IsUpcoming));
}
