using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;

namespace Quorvane.Tests;

/// <summary>
/// A player who presses whatever can be pressed, in random order and at random speed. He finds what no planned test would: errors,
/// loading screens that stay, popups that can't be closed, and wallets that change without a log entry.
/// </summary>
internal sealed partial class Monkey : IDisposable
{
    private const float PopupCloseInterval = 20;
    private const float LoadingTimeout = 60;

    /// <summary>Choosing from ten cards, two at a time, can take 300 random keys.</summary>
    private const int MaxKeyPresses = 400;

    private const int RememberedActs = 12;

    /// <summary>The chance that a slow backend's answer waits another frame.</summary>
    private const float DelayChance = 0.97f;

    private readonly string _folder = Directory.CreateTempSubdirectory("quorvane-monkey-").FullName;
    private readonly MonkeyPlace _place;
    private readonly RandomSource _random;
    private readonly int _seed;
    private readonly RandomSource? _backendRandom;
    private readonly Referee _referee;
    private StartedGame _game;
    private readonly Queue<string> _acts = [];
    private readonly Stopwatch _coveredWatch = new();
    private double _coveredSince;
    private double _popupsDue = PopupCloseInterval;
    private double _placeDue;

    /// <summary>Log lines during shutdown don't count as findings, as work may be cut short.</summary>
    private bool _isEnding;

    /// <param name="place">Where he plays.</param>
    /// <param name="seed">His random seed.</param>
    /// <param name="isBackendSlow">Whether its answers come some frames late, and in another order.</param>
    public Monkey(MonkeyPlace place, int seed, bool isBackendSlow = false)
    {
        (_place, _random, _seed, _backendRandom) = (place, new RandomSource(seed), seed, isBackendSlow ? new RandomSource(seed) : null);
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

    /// <summary>Each fault once, with the acts that led to it.</summary>
    public Dictionary<string, string> Findings => _referee.Findings;

    /// <summary>Whether to report buttons that sound but do nothing. Tests can't, as some have a reason, such as a hero who is just falling.</summary>
    public bool ReportsDeadButtons { get; init; }

    /// <summary>Every button that he has pressed, with its screen.</summary>
    public HashSet<string> Pressed { get; } = [];

    private NodeTree Tree => _game.Tree;

    private static double Now => Session.Current.World.RealTime;

    [MemberNotNull(nameof(_game))]
    private void Start(DateTimeOffset? now)
    {
        _game = new StartedGame(_folder, _seed, now);
        _game.Faults.Delays = _ => _backendRandom?.Chance(DelayChance) is true;
        _referee.Rules = [new Wallet(), new Bag(), new PaidRewards(), new Results(), new ClickAnywhere(Tree), new CompleteScreens(Tree)];
        // Accidents break these rules without a bug.
        if (_place is not MonkeyPlace.Accidents)
            _referee.Rules = [.. _referee.Rules, new PausedFights(Tree), new SteadySkills()];
    }

    public void Play(float seconds)
    {
        double before;
        // A restart resets the clock.
        for (double remaining = seconds; remaining > 0; remaining -= Math.Max(0, Now - before))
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
                _popupsDue = Now + PopupCloseInterval;
            }
        }
    }

    public void Dispose()
    {
        _game.Dispose();
        Log.SendTo(null);
        // The last file may still be open for writing.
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

    /// <summary>Every popup must close after enough tries.</summary>
    private void CloseEverything()
    {
        var (tries, usesKeys) = (new Dictionary<Popup, int>(), _place is not MonkeyPlace.Landing && _random.Chance(0.5f));
        while (UIManager.Instance.GetTopPopup() is { } popup)
        {
            // If it reopens, it was closed.
            if (tries.TryAdd(popup, 0))
                popup.Hidden += () => tries[popup] = 0;
            if (++tries[popup] > MaxKeyPresses)
            {
                Report($"{popup.Name} can't be closed by {(usesKeys ? "keyboard" : "mouse")}");
                return;
            }
            Try(() =>
            {
                if (usesKeys)
                    Perform("key", PressKey);
                else if (_random.Chance(0.7f) && Tree.Shows(popup.Name + "/btnClose"))
                    Perform(popup.Name + "/btnClose", () => Tree.Press(popup.Name + "/btnClose"));
                // Pressing primary buttons ends long choices sooner.
                else if ((FindButton(popup, onlyPrimary: _random.Chance(0.5f)) ?? FindButton(popup)) is var (button, position))
                    Click(button, position, times: 1);
            });
            Wait(0.7f);
        }
    }

    private void PressKey()
    {
        var ui = UIManager.Instance;
        if (_random.Chance(0.5f))
            ui.GoBack();
        else if (_random.Chance(0.5f))
            ui.Confirm();
        else
            ui.Choose(_random.Range(0, 3));
    }

    private void Wait(float seconds)
    {
        for (var end = Now + seconds; Now < end;)
        {
            Try(_game.Step);
            Try(_referee.CheckRules);
        }
        Try(CheckLoadingScreen);
    }

    private void CheckLoadingScreen()
    {
        var isCovered = GameSceneConfig.Instance.IsChanging || UIManager.Instance.Root.Children.Any(static screen => screen is PopupLoading { IsOpen: true });
        if (!isCovered)
        {
            _coveredWatch.Reset();
            return;
        }
        if (!_coveredWatch.IsRunning)
        {
            _coveredWatch.Restart();
            _coveredSince = Now;
        }
        // The backend runs in real time.
        if (Now - _coveredSince > LoadingTimeout && _coveredWatch.Elapsed.TotalSeconds > 10)
            Report("The loading screen stays");
    }

    private void Perform(string act, Action action)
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
