using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;

namespace Quorvane.Tests;

/// <summary>
/// A player who presses whatever can be pressed, in random order and at random speed. He finds what no plan would: errors,
/// covers that stay, popups that can't be closed, and wallets that change without a word in the log.
/// </summary>
internal sealed partial class Monkey : IDisposable
{
    private const float PatienceWithPopups = 20;
    private const float PatienceWithCovers = 60;

    /// <summary>Ten cards, two at a time, can take three hundred keys pressed at random.</summary>
    private const int MaxKeyPresses = 400;

    private const int RememberedActs = 12;

    /// <summary>How likely an answer of a slow backend is to wait for another frame.</summary>
    private const float StaysAway = 0.97f;

    private readonly string _folder = Directory.CreateTempSubdirectory("quorvane-monkey-").FullName;
    private readonly MonkeyPlace _place;
    private readonly RandomSource _random;
    private readonly int _seed;
    private readonly RandomSource? _mood;
    private readonly Referee _referee;
    private StartedGame _game;
    private readonly Queue<string> _acts = [];
    private readonly Stopwatch _covered = new();
    private double _coveredSince;
    private double _popupsDue = PatienceWithPopups;
    private double _placeDue;

    /// <summary>What the game says while it ends is no finding, not even of work that began before.</summary>
    private bool _isEnding;

    /// <param name="place">Where he is at home.</param>
    /// <param name="seed">What he presses.</param>
    /// <param name="isBackendSlow">Whether its answers come some frames late, and in another order.</param>
    public Monkey(MonkeyPlace place, int seed, bool isBackendSlow = false)
    {
        (_place, _random, _seed, _mood) = (place, new RandomSource(seed), seed, isBackendSlow ? new RandomSource(seed) : null);
        _referee = new Referee(() => string.Join(", ", _acts));
        Log.SendTo(Listen);
        Start(null);
        if (place is MonkeyPlace.Landing)
            return;
        if (place is MonkeyPlace.FirstHour && _random.Chance(0.5f))
        {
            PlayFirstSession();
            return;
        }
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
        _game.Mood.Holds = _ => _mood?.Chance(StaysAway) is true;
        _referee.Rules = [new Wallet(), new Bag(), new PaidRewards(), new Results(), new DeafPlaces(Tree), new WholeScreens(Tree)];
        // Accidents hold no fight, and are no skill's fault.
        if (_place is not MonkeyPlace.Accidents)
            _referee.Rules = [.. _referee.Rules, new HeldFights(Tree), new SteadySkills()];
    }

    public void Play(float seconds)
    {
        double before;
        // After a restart the clock begins anew.
        for (double left = seconds; left > 0; left -= Math.Max(0, Now - before))
        {
            before = Now;
            if (_place is MonkeyPlace.Accidents)
            {
                FightThroughAccidents();
                continue;
            }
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

    /// <summary>Whatever lies on top must go when one tries for a while.</summary>
    private void CloseEverything()
    {
        var (tries, usesKeys) = (new Dictionary<Popup, int>(), _place is not MonkeyPlace.Landing && _random.Chance(0.5f));
        while (UIManager.Instance.GetTopPopup() is { } top)
        {
            // One that comes back has been closed.
            if (tries.TryAdd(top, 0))
                top.Hidden += () => tries[top] = 0;
            if (++tries[top] > MaxKeyPresses)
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
        if (!_isEnding && (line.Contains("Exception", StringComparison.Ordinal) || line.StartsWith("[Data]", StringComparison.Ordinal)))
            Report(line);
    }

    private void Report(string finding) => _referee.Report(finding);
}

internal enum MonkeyPlace { Landing, FirstHour, Lobby, Battle, Accidents }
