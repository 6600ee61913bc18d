namespace Quorvane.Events;

/// <summary>The table where hero and statue play. It replays, step by step, what the game logic has already decided.</summary>
internal sealed class BlackjackScene : Node
{
    public const float SceneHeight = 720;

    private const float PipFlightTime = 0.28f;

    /// <summary>Speed-up while the player skips ahead.</summary>
    private const float HurryFactor = 5;

    private readonly FigureImage _hero = new() { IsMirrored = true };
    private readonly Image _statue = new("blackjack_statue");
    private readonly BlackjackDie[] _dice = [new(), new()];
    private readonly BlackjackCard _playerCard;
    private readonly BlackjackCard _statueCard;
    private readonly Image _clash = new Image("crit").Sized(300, 300).CenterAt(412, 570);
    private readonly Flow _speech;
    private readonly Flow _result;
    private string _line = "";
    private string _headline = "";
    private int _score;

    public BlackjackScene(int limit, CharacterManager heroes)
    {
        (_playerCard, _statueCard) = (new BlackjackCard("blackjack_card_player", limit), new BlackjackCard("blackjack_card_statue", limit));
        _speech = Row(Paragraph("txtTalk", () => _line).Mid().Sized(28).Wide(400)).Padded(30, 18).OnPill().Pinned(1, 0, 24, 20);
        _result = Column(
            Label("txtResult", () => _headline).Styled(TextStyles.Display),
            Label("txtResultScore", () => _score, static score => Lang.K.minigame_dice_result_score(score)).Styled(TextStyles.Title).Colored(Palette.Value))
            .Spaced(0).Centered(0, -60);
        this.Named("scene").Sized(InnerWidth, SceneHeight).With(
            new Image("blackjack_hall").Filling(),
            _hero.At(10, 116, 300, 300)
                .Bound(() => heroes.GetCurrentSelectedCharacter()?.Key, static (figure, hero) => figure.FigureName = hero?.ToString() ?? ""),
            _statue.At(494, 92, 310, 310),
            new Image("blackjack_table").At(0, 390, InnerWidth, 330),
            _dice[0].CenterAt(346, 580), _dice[1].CenterAt(478, 580),
            _playerCard.CenterAt(162, 560), _statueCard.CenterAt(662, 560),
            _clash.Faded(0), _speech.ShownWhile(() => _line.Length > 0), _result.WhenShown(static result => result.Opacity = 0));
    }

    /// <summary>The player wants to skip ahead.</summary>
    public bool IsHurried { get; set; }

    /// <summary>The total shown on the player's card; the game may be ahead.</summary>
    public int PlayerTotal => _playerCard.Total;

    /// <summary>Resets the table, between rounds or during the player's turn.</summary>
    public void Reset(int playerTotal, bool isPlaying)
    {
        _playerCard.Reset(playerTotal, isPlaying);
        _statueCard.Reset(0, isFaceUp: false);
        foreach (var die in _dice)
            die.Reset(1);
        _clash.Opacity = 0;
    }

    public void Say(StatueSituation situation)
    {
        _line = StatueTrialLines.GetRandomLine(situation);
        _speech.Animate(0.18f, Easing.BackOut, progress => _speech.Scale = new Vector2(progress));
        _statue.Animate(0.24f, Easing.Swing, progress => _statue.Shift = new Vector2(0, -10 * progress));
    }

    public IEnumerator<Wait> Deal()
    {
        Reset(0, isPlaying: false);
        Say(StatueSituation.RoundStart);
        yield return Wait.Through(_playerCard.TurnOver());
    }

    public IEnumerator<Wait> TurnStatueCard()
    {
        Say(StatueSituation.StatueTurn);
        yield return Wait.Through(_statueCard.TurnOver());
    }

    /// <summary>Resets both cards for the next round.</summary>
    public IEnumerator<Wait> GatherCards()
    {
        foreach (var card in new[] { _playerCard, _statueCard })
        {
            if (card is { IsFaceUp: true, IsBroken: false })
                card.Start(card.TurnOver());
        }
        yield return Pause(0.25f);
        Reset(0, isPlaying: false);
    }

    /// <summary>Throws the dice, and lets every pip fly to its owner's card.</summary>
    public IEnumerator<Wait> Roll(DiceRoll roll)
    {
        if (roll.IsPlayer)
            _hero.Play(Motion.Cast);
        SFXManager.Instance.PlaySound(SFXType.slotmachine_start);
        var (side, flightTime) = (roll.IsPlayer ? -1 : 1, Hurried(BlackjackDie.FlightTime));
        _dice[0].Throw(roll.Die1, side, flightTime);
        _dice[1].Throw(roll.Die2, side, flightTime);
        yield return Pause(BlackjackDie.FlightTime + 0.15f);
        var card = roll.IsPlayer ? _playerCard : _statueCard;
        // The same for all pips, even if the player skips ahead meanwhile, so that the last one lands last.
        var pipFlightTime = Hurried(PipFlightTime);
        for (var pip = 0; pip < roll.Sum; pip++)
        {
            LaunchPip(_dice[pip < roll.Die1 ? 0 : 1], card, roll.IsPlayer ? "Spirit_Ice" : "Spirit_Fire", pipFlightTime);
            yield return Pause(0.04f);
        }
        yield return Wait.RealSeconds(pipFlightTime + Hurried(0.1f));
    }

    public IEnumerator<Wait> Break(bool isPlayerCard)
    {
        SFXManager.Instance.PlaySound(isPlayerCard ? SFXType.Fail : SFXType.UI_Success);
        yield return Wait.Through((isPlayerCard ? _playerCard : _statueCard).Break());
    }

    public IEnumerator<Wait> Clash()
    {
        _hero.Play(Motion.Strike);
        MoveCards(0, -50, 0.16f, Easing.SineOut);
        yield return Pause(0.16f);
        MoveCards(-50, 160, 0.11f, Easing.QuadIn);
        yield return Pause(0.11f);
        SFXManager.Instance.PlaySound(SFXType.skill_shield_bash_01);
        _playerCard.Flash(0.15f);
        _statueCard.Flash(0.15f);
        _clash.Animate(0.4f, Easing.CubicOut, progress => (_clash.Scale, _clash.Opacity) = (new Vector2(0.5f + progress), 1 - progress));
        this.Animate(0.18f, Easing.Linear, progress => Shift = new Vector2(MathF.Sin(progress * 30), MathF.Cos(progress * 23)) * 10 * (1 - progress));
        yield return Pause(0.3f);
        MoveCards(160, 0, 0.2f, Easing.SineOut);
        yield return Pause(0.2f);
    }

    /// <summary>Fades out by itself without blocking.</summary>
    public void ShowResult(string headline, int score)
    {
        (_headline, _score) = (headline, score);
        _result.Animate(0.26f, Easing.Pop, progress => _result.Scale = new Vector2(progress));
        _result.Animate(1.6f, Easing.Linear, progress => _result.Opacity = Math.Min(1, 5 * (1 - progress)));
    }

    /// <summary>What was hidden mid-animation would reappear moved or shrunk.</summary>
    protected override void OnHidden() => (Shift, _statue.Shift, _speech.Scale) = (Vector2.Zero, Vector2.Zero, Vector2.One);

    private Wait Pause(float seconds) => Wait.RealSeconds(Hurried(seconds));

    private float Hurried(float seconds) => IsHurried ? seconds / HurryFactor : seconds;

    private void MoveCards(float from, float to, float seconds, Easing easing) => _playerCard.Animate(Hurried(seconds), easing, progress =>
    {
        var inwards = new Vector2(float.Lerp(from, to, progress), 0);
        (_playerCard.Shift, _statueCard.Shift) = (inwards, -inwards);
    });

    private void LaunchPip(BlackjackDie die, BlackjackCard card, string spirit, float flightTime)
    {
        var (from, to) = (die.Position, card.Position);
        var random = Tree!.World.Random;
        var controlPoint = (from + to) / 2 + new Vector2(0, (random.Chance(0.5f) ? 1 : -1) * random.Range(40f, 150f));
        var pip = Icon(spirit, 52).CenterAt(from.X, from.Y).RemovedWhenHidden();
        Add(pip);
        pip.Animate(flightTime, Easing.SmoothStep, progress =>
            pip.Shift = Vector2.Lerp(Vector2.Lerp(from, controlPoint, progress), Vector2.Lerp(controlPoint, to, progress), progress) - from).Then(() =>
            {
                Remove(pip);
                card.AddPip();
            });
    }
}
