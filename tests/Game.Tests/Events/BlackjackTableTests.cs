using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Events;

public sealed class BlackjackTableTests : IDisposable
{
    private readonly GameStage _stage = new();
    private readonly DiceBlackjackContent _content =
        Main.Instance.Get<EventManager>().GetEventData(MainEventType.MinigameDiceBlackjack)!.GetContent<DiceBlackjackContent>()!;

    public BlackjackTableTests()
    {
        SampleEvents.Run();
        // Two high throws would end a round too early.
        _content.Parent.Record!.DiceBlackjack!.Seed = 7;
        _content.CreateSaveData(_content.Parent.Record);
        _stage.EnterLobby();
        _stage.Screens.Pop<PopupBlackjack>();
        _stage.Step(0.5f);
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void The_table_shows_a_round_step_by_step_and_can_be_left_at_any_time()
    {
        Assert.DoesNotContain(_stage.Tree.Root.All().OfType<Image>(), static image => image is { Sprite: "ui_check", IsShown: true });
        Assert.True(_stage.Tree.Press("btnBetPlus"));
        Assert.True(_stage.Tree.Press("btnStart"));
        _stage.Step(0.3f);
        Assert.False(_stage.Tree.Shows("btnRoll") || _stage.Tree.Shows("btnStart"));
        var total = _content.Game.PlayerTotal;
        Assert.NotEqual(total, _stage.Tree.Find<BlackjackScene>("scene").PlayerTotal);
        _stage.Step(2);
        Assert.Equal(total, _stage.Tree.Find<BlackjackScene>("scene").PlayerTotal);

        // A round left mid-throw resumes at the game's total, not at the one last shown.
        Assert.True(_stage.Tree.Press("btnRoll"));
        _stage.Step(0.1f);
        _stage.ClosePopup();
        _stage.Step(0.5f);
        _stage.Screens.Pop<PopupBlackjack>();
        _stage.Step(0.5f);
        Assert.Equal(_content.Game.CanRoll ? _content.Game.PlayerTotal : 0, _stage.Tree.Find<BlackjackScene>("scene").PlayerTotal);

        while (_content.Game is { CanRoll: true, PlayerTotal: < 10 })
        {
            _stage.Tree.Press("btnRoll");
            _stage.Step(3);
        }
        _stage.Tree.Press("btnStand");
        _stage.Step(15);
        Assert.True(_stage.Tree.Shows("btnStart"));
        Assert.InRange(_content.Track.CurrentSlotIndex * 75 + _content.Track.Progress, 20, 200);
    }

    [Fact]
    public void Rewards_hidden_mid_bounce_return_at_their_normal_size()
    {
        var track = _stage.Tree.Root.All().OfType<RewardTrackView>().Single();
        var sizes = Sizes();
        _content.Track.AddPoints(4 * _content.Track.PointsPerSlot);
        track.Start(track.Play());
        while (Sizes().Max() < 1.2f)
            _stage.Step(0.02f);
        _stage.ClosePopup();
        _stage.Step(0.5f);
        _stage.Screens.Pop<PopupBlackjack>();
        _stage.Step(0.5f);
        Assert.Equal(sizes, Sizes());

        List<float> Sizes() => [.. track.All().Select(static part => part.Scale.X).Distinct().Order()];
    }

    [Fact]
    public void Nothing_reveals_the_result_before_the_table_shows_it()
    {
        do
            Continue(19);
        while (_content.Game.CanRoll);
        _stage.Step(0.2f);
        Assert.False(_stage.Tree.Shows("txtHurry"));
        _stage.Step(2);
        Assert.True(_stage.Tree.Shows("txtHurry"));
        _stage.Step(10);

        _content.Track.AddPoints(_content.Track.PointsPerSlot - 1 - _content.Track.Progress);
        var (owned, shown) = (_stage.Items.Get(CurrencyType.Energy), Energy());
        Continue(10, "btnStand");
        Assert.True(_stage.Items.Get(CurrencyType.Energy) > owned);
        _stage.Step(0.5f);
        Assert.Equal(shown, Energy());
        _stage.Step(15);
        Assert.NotEqual(shown, Energy());

        string Energy() => _stage.Tree.Read("Energy/txtAmount");

        void Continue(int total, string action = "btnRoll")
        {
            Restore(total);
            Assert.Equal(Lang.K.minigame_dice_score_point(2 * _content.Config.LossScore), _stage.Tree.Read("txtPoint"));
            Assert.True(_stage.Tree.Press(action));
        }
    }

    /// <summary>"Play" appears where "Stand" was, and the bet where "Roll" was. The same clicks close a reward.</summary>
    [Theory]
    [InlineData("btnStart")]
    [InlineData("btnBetPlus")]
    public void Repeated_clicks_show_the_end_sooner_and_never_buy_another_round(string next)
    {
        var clickPoint = _stage.Tree.ClickPointOf(_stage.Tree.Find<Button>(next))!.Value;
        var tickets = _content.Tickets;
        _content.Track.AddPoints(_content.Track.PointsPerSlot - 1);
        Restore(19);
        var isHurried = false;
        for (var second = 0; second < 15 && _stage.Tree.Root.FindShown(next) is null; second++)
        {
            Click();
            isHurried |= _stage.Tree.Find<BlackjackScene>("scene").IsHurried;
        }
        Assert.Equal((true, 2), (isHurried, _stage.Screens.GetPopupCount()));
        // No matter how long the player looks at the reward.
        _stage.Step(3);
        Click();
        Assert.Equal(1, _stage.Screens.GetPopupCount());
        Click();
        _stage.Step(1);
        Assert.Equal("x2", _stage.Tree.Read("txtBet"));
        Assert.Equal(tickets, _content.Tickets);

        void Click()
        {
            _stage.Tree.Pointer.Press(clickPoint);
            _stage.Tree.Pointer.Release(clickPoint);
            _stage.Step(1);
        }
    }

    [Fact]
    public void Even_when_skipped_ahead_the_cards_clash_only_after_the_dice_are_counted()
    {
        Restore(19);
        Assert.True(_stage.Tree.Press("btnStand"));
        _stage.Step(0.2f);
        _stage.Tree.Find<BlackjackScene>("scene").IsHurried = true;
        var clash = _stage.Tree.Root.All().OfType<Image>().Single(static image => image.Sprite == "crit");
        for (var frame = 0; frame < 300 && clash.Opacity == 0; frame++)
            _stage.Step(1f / 60);
        Assert.True(clash.Opacity > 0);
        Assert.Equal(_content.Game.StatueTotal, _stage.Tree.Root.All().OfType<BlackjackCard>().Last().Total);
    }

    /// <summary>"Roll" is where the left end of "Play" was.</summary>
    [Theory]
    [InlineData(3, false)]
    [InlineData(3, false, true)]
    [InlineData(8, true)]
    public void Repeated_clicks_during_the_deal_roll_no_dice_until_the_player_insists(int seconds, bool isRolled, bool isByKey = false)
    {
        var start = _stage.Tree.Find<Button>("btnStart").RectOnCanvas();
        int? dealt = null;
        for (var second = 0; second < seconds; second++)
        {
            if (isByKey)
                _stage.Screens.Confirm();
            else
            {
                _stage.Tree.Pointer.Press(new(start.Left + 20, start.MidY));
                _stage.Tree.Pointer.Release(new(start.Left + 20, start.MidY));
            }
            _stage.Step(1);
            dealt ??= _content.Game.PlayerTotal;
        }
        Assert.Equal(isRolled, _content.Game.PlayerTotal != dealt);
    }

    /// <summary>At 21 no roll is allowed.</summary>
    [Theory]
    [InlineData(16, true)]
    [InlineData(17, false)]
    [InlineData(21, false)]
    public void Return_rolls_while_the_risk_is_worth_it_and_then_stands(int total, bool rolls)
    {
        Restore(total);
        _stage.Screens.Confirm();
        Assert.Equal(rolls, _content.Game.PlayerTotal > total);
        Assert.Equal(rolls, _content.Game.StatueTotal == 0);
    }

    [Fact]
    public void A_player_short_of_tickets_gets_some_for_an_ad_once_a_day()
    {
        _stage.Items.Use(DiceBlackjackContent.Ticket, 10, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        _stage.Step(0.1f);
        Assert.True(_stage.Tree.Press("btnAd"));
        Assert.Equal(4, _content.Tickets);
        _stage.ClosePopup();
        for (var plus = 0; plus < 4; plus++)
            _stage.Tree.Press("btnBetPlus");
        _stage.Step(1);
        Assert.False(_stage.Tree.Shows("btnAd"));
        Assert.True(_stage.Tree.Press("btnStart"));
        Assert.False(_content.Game.CanRoll);

        // Tickets are now sold in place of the table.
        _stage.Step(0.1f);
        Assert.True(_stage.Tree.Shows("packagezv_event_blackjack_dicepack_0"));
        Assert.Equal(1, _stage.Screens.GetPopupCount());

        // The statue said why, and it can still be read once the table is back.
        Assert.True(_stage.Tree.Press("tickets"));
        _stage.Step(0.1f);
        Assert.Equal(Vector2.One, _stage.Tree.Find<Label>("txtTalk").Parent!.Scale);
    }

    [Fact]
    public void When_the_event_ends_a_round_may_still_be_finished()
    {
        Assert.True(_stage.Tree.Press("btnStart"));
        _stage.Step(3);
        SampleEvents.Run(days: 0);
        _stage.Step(1);
        Assert.True(_stage.Screens.IsPopupOpen(PopupType.Popup_Blackjack));
        while (_content.Game.CanRoll)
            _content.Game.Roll();
        _stage.Step(15);
        Assert.False(_stage.Screens.IsPopupOpen(PopupType.Popup_Blackjack));
    }

    /// <summary>Resumes in the middle of a round.</summary>
    private void Restore(int total)
    {
        _stage.Screens.CloseAllPopup();
        _content.Game.Restore(new DiceBlackjackSaveData { RoundActive = true, RoundBet = 2, RoundPlayerTotal = total, RollCount = 2 });
        _stage.Screens.Pop<PopupBlackjack>();
        _stage.Step(0.7f);
    }
}
