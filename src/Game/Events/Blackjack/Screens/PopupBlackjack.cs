using SkiaSharp;

namespace Quorvane.Events;

/// <summary>
/// Dice blackjack against the statue. Each press resolves at once; the table then animates the outcome, and until it is done there is nothing to press.
/// </summary>
public sealed partial class PopupBlackjack : Popup
{
    private const float ActionHeight = 124;

    /// <summary>Below this no roll can bust, so the player has to roll.</summary>
    private const int MinStandTotal = 10;

    /// <summary>Above this every roll busts, so the player has to stand.</summary>
    private const int MaxRollTotal = 19;

    /// <summary>Above this bust chance, rolling costs more than it can gain.</summary>
    private const float MaxBustChance = 0.75f;

    private readonly EventInstance _instance;
    private readonly DiceBlackjackContent _content;
    private readonly ItemManager _items;
    private readonly BlackjackScene _scene;
    private readonly RewardTrackView _track;
    private int _bet = 1;
    private bool _isShopping;

    public PopupBlackjack(EventInstance instance, ItemManager items, CharacterManager heroes)
    {
        (_instance, _content, _items) = (instance, instance.GetContent<DiceBlackjackContent>()!, items);
        (_scene, _track) = (new BlackjackScene(Config.BustThreshold, heroes), new RewardTrackView(_content.Track));
        Game.OnRolled.Subscribe(roll => Enqueue(Roll(roll)));
        _content.OnRoundRewarded.Subscribe(reward => Enqueue(Settle(reward)));
        _content.Track.OnSlotOpened.Subscribe(slot => _pendingRewards.AddRange(slot.Rewards));
    }

    private DiceBlackjackConfig Config => _content.Config;
    private DiceBlackjackGame Game => _content.Game;
    private bool IsIdle => !_isBusy && !Game.CanRoll;
    private bool ShouldStand => Game.BustChance > MaxBustChance;

    protected override Node Build() => Frame(_instance.GetTitle,
        Row(
            CurrencyPill("tickets", "atlas_main_icon_diceblackjackticket",
                () => StockText(_content.Tickets, Config.TicketRecoveryCap), () => _isShopping = !_isShopping).EnabledWhile(() => IsIdle),
            Label("txtTicketTimer", () => (int)_content.GetNextTicketRemainingSeconds(), DescribeRecovery)
                .Styled(TextStyles.Small).Colored(Palette.Muted).Left().Sharing(),
            Button("btnRewardInfo", ShowRewards, Icon("atlas_main_icon_package", 60)).Neutral().Sized(84, 84),
            Button("btnHelp", ShowHelp, Icon("ui_info", 44)).Neutral().Sized(84, 84)).Spaced(16).Wide(InnerWidth),
        _track,
        Group(
            Touchable("btnScene", HurryUp, _scene).Sized(InnerWidth, BlackjackScene.SceneHeight).EnabledWhile(() => CanHurry).ShownWhile(() => !_isShopping),
            TicketShop().ShownWhile(() => _isShopping))
            .Sized(InnerWidth, BlackjackScene.SceneHeight),
        ScoreTable(),
        Actions().Sized(InnerWidth, 176),
        CloseButton(Close)).Spaced(18).EachFrame((_, _) => CloseWhenEnded());

    protected override void OnOpening()
    {
        _animations.Clear();
        _pendingRewards.Clear();
        (_isBusy, _isDecided, _isShopping, _scene.IsHurried) = (false, false, false, false);
        _bet = Config.ClampBet(Game.CanRoll ? Game.Bet : _bet);
        _scene.Reset(Game.CanRoll ? Game.PlayerTotal : 0, Game.CanRoll);
        _track.Snap();
        if (!Game.CanRoll)
            _scene.Say(StatueSituation.Greeting);
    }

    /// <summary>Replaces the table between rounds.</summary>
    private Node TicketShop()
    {
        var shop = _instance.GetContent<EventPackageShop>()!;
        return new PanelPackages(() => shop).Padded(24, 24).OnWell().Filling();
    }

    private Flow ScoreTable() => Row(
        ScoreCell(() => Lang.K.minigame_dice_score_row_low(Config.ScoreMidMin - 1), Config.ScoreLow),
        ScoreCell(() => Lang.K.minigame_dice_score_row_mid(Config.ScoreMidMin, Config.ScoreHighMin - 1), Config.ScoreMid),
        ScoreCell(() => Lang.K.minigame_dice_score_row_high(Config.ScoreHighMin, Config.BustThreshold - 1), Config.ScoreHigh),
        ScoreCell(() => Lang.K.minigame_dice_score_row_perfect(Config.BustThreshold), Config.ScorePerfect),
        ScoreCell(static () => Lang.K.minigame_dice_score_col_lose, Config.LossScore)).Spaced(10).Wide(InnerWidth);

    /// <summary>Payout of a range of totals at the chosen bet, lit while the player is in it.</summary>
    private Node ScoreCell(Func<string> range, int score) => Column(
        Label("txtScore", range).Styled(TextStyles.Small.Outlined()),
        Label("txtPoint", () => _bet, bet => Lang.K.minigame_dice_score_point(bet * score)).Styled(TextStyles.Button))
        .Spaced(0).High(88).Along(Align.Middle).Sharing().With(new Box(Palette.Well, 18) { Border = 4, BorderColor = Palette.Ink }.Filling().Ordered(-1)
            .Bound(() => PointsFor(_scene.PlayerTotal) == score, static (box, isReached) => box.Color = isReached ? Palette.Progress : Palette.Well));

    private int PointsFor(int total) =>
        total < 1 ? 0
        : total > Config.BustThreshold ? Config.LossScore
        : Config.GetWinScore(total);

    private Node Actions()
    {
        var bet = BetAndStart().ShownWhile(() => IsIdle);
        var roll = RollOrStand().ShownWhile(() => !_isBusy && Game.CanRoll);
        return Group(bet.InsteadOf(roll), roll.InsteadOf(bet), HurryHint());
    }

    private Flow BetAndStart() => Row(
        Row(
            Button("btnBetMinus", () => _bet--, Icon("ui_minus", 44)).Neutral().Sized(84, 84).EnabledWhile(() => _bet > Config.MinBet),
            Column(
                Label(static () => Lang.K.minigame_dice_multiple).Styled(TextStyles.Small).Colored(Palette.Muted),
                Label("txtBet", () => _bet, static bet => $"x{bet}").Styled(TextStyles.Name)).Spaced(0).Wide(110),
            Button("btnBetPlus", () => _bet++, Icon("ui_plus", 44)).Neutral().Sized(84, 84).EnabledWhile(() => _bet < Config.MaxBet)).Spaced(10),
        Group(
            Button("btnStart", StartRound,
                Label(static () => Lang.K.minigame_dice_btn_start).Styled(TextStyles.Name),
                Price("txtPrice", static () => DiceBlackjackContent.Ticket, () => Config.GetEntryCost(_bet)))
                .Primary().Guarded().Filling().ShownWhile(() => !OffersAd && !OffersGem),
            Button("btnAd", GetForAd,
                    () => $"{Lang.K.minigame_dice_get_count(Config.AdTicketAmount)} ({_content.AdTicketRemainingToday}/{Config.AdTicketDailyLimit})")
                .WithIcon("ui_gift").Primary().Guarded().Filling().ShownWhile(() => OffersAd),
            Button("btnGem", BuyWithGems,
                Label(() => Lang.K.minigame_dice_get_count(Config.GemTicketAmount)).Styled(TextStyles.Button),
                Price("txtGem", static () => CurrencyType.Gem, () => _content.GemTicketPrice))
                .Guarded().Filling().ShownWhile(() => OffersGem))
            .High(ActionHeight).Sharing()).Spaced(28).Filling();

    private Flow RollOrStand() => Column(
        Label("txtBustChance", () => Game.BustChance, DescribeRisk).High(36),
        Row(
            Button("btnRoll", Game.Roll, () => Game.CanStand ? Lang.K.minigame_dice_btn_roll_more : Lang.K.minigame_dice_btn_roll)
                .PrimaryWhile(() => !ShouldStand, ButtonKind.Secondary)
                .Guarded().EnabledWhile(() => Game.PlayerTotal <= MaxRollTotal).High(ActionHeight).Sharing(),
            Button("btnStand", Stand, static () => Lang.K.minigame_dice_btn_stand)
                .PrimaryWhile(() => ShouldStand, ButtonKind.Secondary)
                .Guarded().EnabledWhile(() => Game.PlayerTotal >= MinStandTotal).High(ActionHeight).Sharing())
            .Spaced(24).Wide(InnerWidth))
        .Spaced(12).Filling();

    /// <summary>Takes clicks where the hidden buttons were, but not the second half of a double click on "Stand".</summary>
    private UIButton HurryHint() => Touchable("btnHurry", HurryUp,
            Label("txtHurry", static () => Lang.K.minigame_dice_hurry).Colored(Palette.Muted).ShownWhile(() => CanHurry))
        .EnabledWhile(() => CanHurry).Filling().ShownWhile(() => _isBusy);

    private bool OffersAd => !_content.CanAffordBet(_bet) && _content.CanWatchAdTicket;

    private bool OffersGem => !_content.CanAffordBet(_bet) && !OffersAd && _content.CanBuyTicketWithGem;

    private static string DescribeRecovery(int seconds) =>
        seconds < 1 ? "" : Lang.K.minigame_dice_ticket_recovery(TimeUtils.ConvertTimeString(seconds: seconds));

    private static string DescribeRisk(float chance)
    {
        // Rolling is disabled.
        if (chance >= 1)
            return "";
        SKColor color = chance switch
        {
            < 0.3f => Palette.Good,
            < 0.5f => Palette.Value,
            < 0.7f => Palette.Progress,
            < 0.9f => Palette.Bad,
            _ => Palette.EnemyHp[0],
        };
        return Lang.K.minigame_dice_bust_chance(Percent(MathF.Round(chance * 100)).Colored(color));
    }

    private void StartRound()
    {
        _isShopping = !_content.CanAffordBet(_bet);
        if (_content.TryStartRound(_bet))
        {
            Enqueue(_scene.Deal());
            Game.Roll();
            return;
        }
        SFXManager.Instance.PlaySound(SFXType.Fail);
        _scene.Say(StatueSituation.NoTicket);
    }

    private void Stand()
    {
        _isDecided = true;
        Enqueue(_scene.TurnStatueCard());
        Game.Stand();
    }

    /// <summary>After standing or busting, the player has nothing left to decide.</summary>
    private bool CanHurry => _isDecided && !_scene.IsHurried;

    private void HurryUp() => _scene.IsHurried = true;

    private void GetForAd() => AdManager.Instance.ShowReward(_ =>
    {
        if (_content.GrantAdTicket())
            UIManager.Instance.PopGetReward(new EventCurrencyItem(DiceBlackjackContent.Ticket, Config.AdTicketAmount));
    }, "dice_blackjack_ticket_ad");

    private void BuyWithGems()
    {
        if (_content.TryBuyTicketWithGem())
            UIManager.Instance.PopGetReward(new EventCurrencyItem(DiceBlackjackContent.Ticket, Config.GemTicketAmount));
    }

    private void ShowHelp() => UIManager.Instance.Pop<PopupInfo>(popup => popup.SetInfo(_instance.GetTitle, _instance.GetDescription));

    private void ShowRewards() => UIManager.Instance.Pop<PopupBlackjackRewardInfo>(popup => popup.SetRewardTrack(_content.Track));

    /// <summary>A round in progress may still be finished.</summary>
    private void CloseWhenEnded()
    {
        if (!IsOpen || !IsIdle || _content.IsActive())
            return;
        UIManager.Instance.PopToastMessage(Lang.K.main_event_over(_instance.GetTitle()));
        Close();
    }
}
