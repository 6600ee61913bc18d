using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;
using Quorvane.Tests.Startup;

namespace Quorvane.Bench;

/// <summary>
/// A player who presses whatever can be pressed, in random order and at random speed. He finds what no plan would: errors,
/// covers that stay, popups that can't be closed, and wallets that change without a word in the log.
/// </summary>
internal sealed partial class Monkey : IDisposable
{
    private const float PatienceWithPopups = 20;
    private const float PatienceWithCovers = 60;
    private const int MostTries = 200;
    private const int RememberedActs = 12;

    private static readonly BattleContents[] Battles =
    [
        BattleContents.MainStage, BattleContents.ChallengeMainStage, BattleContents.Catacomb, BattleContents.GoldTemple, BattleContents.Arsenal,
        BattleContents.Mine, BattleContents.TrainingIsland, BattleContents.CoOp, BattleContents.Rune,
    ];

    private static readonly ViewLocale[] Events = [ViewLocale.MainEventChuseok2026, ViewLocale.MainEventDiceBlackjack, ViewLocale.MainEventRush];

    private readonly string _folder = Directory.CreateTempSubdirectory("quorvane-monkey-").FullName;
    private readonly MonkeyPlace _place;
    private readonly RandomSource _random;
    private readonly int _seed;
    private readonly Referee _referee;
    private StartedGame _game;
    private readonly Queue<string> _acts = [];
    private readonly Stopwatch _covered = new();
    private double _coveredSince;
    private double _popupsDue = PatienceWithPopups;
    private double _placeDue;

    public Monkey(MonkeyPlace place, int seed)
    {
        (_place, _random, _seed) = (place, new RandomSource(seed), seed);
        _referee = new Referee(() => string.Join(", ", _acts));
        Log.SendTo(Listen);
        Start(null);
        if (place is MonkeyPlace.Landing)
            return;
        _game.AgreeToTerms();
        _game.Enter();
        if (place is not MonkeyPlace.FirstHour)
            OpenEverything();
    }

    /// <summary>What should never happen, each thing once, with what he did before.</summary>
    public Dictionary<string, string> Findings => _referee.Findings;

    /// <summary>Whether he tells of buttons that sound and do nothing. Some have a reason, such as a hero who is just falling, so that a test can't.</summary>
    public bool WantsAnswers { get; init; }

    /// <summary>Every button that he has pressed, with its screen.</summary>
    public HashSet<string> Pressed { get; } = [];

    private ViewTree Tree => _game.Tree;

    private static double Now => Session.Current.World.RealTime;

    [MemberNotNull(nameof(_game))]
    private void Start(DateTimeOffset? now)
    {
        _game = new StartedGame(_folder, _seed, now);
        _referee.Rules = [new Wallet(), new HeldFights(Tree), new SteadySkills()];
    }

    public void Play(float seconds)
    {
        for (var end = Now + seconds; Now < end;)
        {
            Try(Act);
            Wait(_random.Chance(0.5f) ? _random.Range(0, 0.15f) : _random.Range(0, 1.5f));
            Try(StayInPlace);
            if (Now > _popupsDue)
            {
                CloseEverything();
                _popupsDue = Now + PatienceWithPopups;
            }
        }
    }

    public void Dispose()
    {
        _game.Dispose();
        Log.SendTo(null);
        // A last file may still be on its way to the disk.
        for (var tries = 20; tries > 0; tries--)
        {
            try
            {
                Directory.Delete(_folder, recursive: true);
                return;
            }
            catch (IOException)
            {
                Thread.Sleep(100);
            }
        }
    }

    /// <summary>An old account, for whom no door is shut, in a week with a festival.</summary>
    private void OpenEverything()
    {
        Session.Current.World.Clock.Advance(TimeSpan.FromDays(7));
        var save = Main.Instance.Get<SaveManager>().GetSaveData();
        (save.PlayData.Stage!.Chapter, save.PlayData.Stage.Wave) = (29, 4);
        save.PlayDataExt.Tutorial!.Progress = TutorialManager.Lessons;
        foreach (var currency in Enum.GetValues<CurrencyType>().Where(static type => type is not CurrencyType.None))
            Main.Instance.Get<ItemManager>().Add(currency, 100_000, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        var before = GameManager.Instance!;
        _game.Wait(before.GoToBackground());
        before.GoLandingScene(ExitType.ServerChange);
        _game.Until(() => GameManager.Instance is { } driver && driver != before);
    }

    /// <summary>As when the power fails.</summary>
    private void Kill()
    {
        if (GameManager.Instance is null || GameSceneConfig.Instance.IsChanging || Main.Instance.Get<SaveManager>().GetSaveData().IsTemp)
            return;
        var (won, now) = (Victories.Count(), Session.Current.World.Clock.GetUtcNow());
        _game.EndsUnsaved = true;
        _game.Dispose();
        Start(now);
        _game.Enter();
        foreach (var loss in Victories.FindLosses(won))
            Report(loss);
    }

    /// <summary>He goes where he likes, but comes back.</summary>
    private void StayInPlace()
    {
        if (Now < _placeDue || GameSceneConfig.Instance.IsChanging)
            return;
        _placeDue = Now + 40;
        if (_random.Chance(0.2f))
            Note("kill", Kill);
        if (GameManager.Instance is not { } game)
            return;
        if (_place is MonkeyPlace.Landing)
            Note("leave", () => game.GoLandingScene(_random.Chance(0.5f) ? ExitType.ChangeAccount : ExitType.TimeOut));
        else if (_place is MonkeyPlace.Battle && game.NowPhase is GamePhase.Main)
        {
            var battle = Battles[_random.Range(0, Battles.Length)];
            var level = battle is BattleContents.Rune ? 0 : _random.Range(0, 4);
            Note($"{battle} {level}", () => GameSceneConfig.Instance.StartBattle(() => game.SetGame(battle, level)));
        }
        else if (_place is MonkeyPlace.Lobby && game.NowPhase is GamePhase.Battle)
            Note("home", static () => BattleManager.Instance!.GoHome());
        else if (_place is MonkeyPlace.Lobby)
        {
            // Their cards lie where he seldom scrolls.
            var visited = Events[_random.Range(0, Events.Length)];
            Note($"{visited}", () => Main.Instance.Get<INavigationManager>().NavigateTo(visited));
        }
    }

    /// <summary>Whatever lies on top must go when one tries for a while.</summary>
    private void CloseEverything()
    {
        var (tries, usesKeys) = (new Dictionary<Popup, int>(), _place is not MonkeyPlace.Landing && _random.Chance(0.5f));
        while (UIManager.Instance.GetTopPopup() is { } top)
        {
            // One that comes back has been closed.
            if (tries.TryAdd(top, 0))
                top.Hidden += () => tries[top] = 0;
            if (++tries[top] > MostTries)
            {
                Report($"{top.Name} can't be left by {(usesKeys ? "key" : "mouse")}");
                return;
            }
            Try(() =>
            {
                if (usesKeys)
                    Note("key", PressKey);
                else if (_random.Chance(0.7f) && Tree.Shows(top.Name + "/btnClose"))
                    Note(top.Name + "/btnClose", () => Tree.Press(top.Name + "/btnClose"));
                // Long choices end sooner for who looks at the colours.
                else if ((FindButton(top, isOrange: _random.Chance(0.5f)) ?? FindButton(top)) is var (button, place))
                    Click(button, place, times: 1);
            });
            Wait(0.7f);
        }
    }

    private void PressKey()
    {
        var keys = UIManager.Instance;
        if (_random.Chance(0.5f))
            keys.GoBack();
        else if (_random.Chance(0.5f))
            keys.Confirm();
        else
            keys.Choose(_random.Range(0, 3));
    }

    private void Wait(float seconds)
    {
        for (var end = Now + seconds; Now < end;)
        {
            Try(_game.Step);
            Try(_referee.Look);
        }
        Try(LookAround);
    }

    private void LookAround()
    {
        var isCovered = GameSceneConfig.Instance.IsChanging || UIManager.Instance.Root.Children.Any(static screen => screen is PopupLoading { IsOpen: true });
        if (!isCovered)
        {
            _covered.Reset();
            return;
        }
        if (!_covered.IsRunning)
        {
            _covered.Restart();
            _coveredSince = Now;
        }
        // The backend lives in real time.
        if (Now - _coveredSince > PatienceWithCovers && _covered.Elapsed.TotalSeconds > 10)
            Report("A cover stays");
    }

    private void Note(string act, Action action)
    {
        _acts.Enqueue(act);
        if (_acts.Count > RememberedActs)
            _acts.Dequeue();
        action();
    }

    private void Try(Action action)
    {
        try
        {
            action();
        }
        catch (Exception exception)
        {
            Report(exception.ToString());
        }
    }

    private void Listen(string line)
    {
        if (line.Contains("Exception", StringComparison.Ordinal) || line.StartsWith("[Data]", StringComparison.Ordinal))
            Report(line);
    }

    private void Report(string finding) => _referee.Report(finding);
}

internal enum MonkeyPlace { Landing, FirstHour, Lobby, Battle }
