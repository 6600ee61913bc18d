using System.Collections.Concurrent;

namespace Quorvane.Tests.Ui;

/// <summary>Presses every button of many screens once, with plenty of everything.</summary>
public sealed class EveryButtonTests
{
    private const int PlayerCount = 4;

    /// <summary>All screens take minutes, so only a sample runs by default.</summary>
    private const int SampleInterval = 8;

    private static readonly bool TestsAllScreens = Environment.GetEnvironmentVariable("EVERY_SCREEN") == "1";

    /// <summary>A single test, so that screens run in parallel on dedicated threads.</summary>
    [Fact]
    public async Task Does_what_it_says()
    {
        var exhibits = new ConcurrentQueue<Type>(GalleryTests.Screens.Select(static row => (Type)row[0])
            .Where(static (_, index) => TestsAllScreens || index % SampleInterval == 0));
        var findings = new ConcurrentBag<string>();
        await Task.WhenAll(Enumerable.Range(0, PlayerCount)
            .Select(_ => Task.Factory.StartNew(Play, default, TaskCreationOptions.LongRunning, TaskScheduler.Default)));
        Assert.True(findings.IsEmpty, string.Join('\n', findings));

        void Play()
        {
            while (exhibits.TryDequeue(out var exhibit))
            {
                foreach (var finding in PressAll(exhibit))
                    findings.Add($"{exhibit.Name}: {finding}");
            }
        }
    }

    private static IEnumerable<string> PressAll(Type exhibit)
    {
        var pressed = new HashSet<string>();
        var referee = new Referee(() => pressed.Last());
        List<Button> unpressed;
        do
        {
            using var stage = GalleryTests.Open(exhibit);
            Riches.Give();
            stage.Step(0.4f);
            var (home, panel) = (stage.Screens.GetTopPopup(), stage.Screens.GetTopPanel());
            for (referee.Rules = []; (unpressed = Find(stage, pressed)) is [var button, ..];)
            {
                // Rewards that an exhibit itself shows or reveals were never paid.
                if (referee.Rules is [] || home is { Gains.Count: > 0 })
                    referee.Rules = [new Wallet(), new Bag(), new ClickAnywhere(stage.Tree), new CompleteScreens(stage.Tree),
                        .. home is { HidesGains: true } ? (IRule[])[] : [new PaidRewards()]];
                referee.CheckRules();
                pressed.Add(button.Name);
                foreach (var breach in Presses.Judge(button, () => Click(stage.Tree.Pointer, button), Wait, mustAnswer: true))
                    referee.Report($"{button.Name} {breach}");
                Wait(0.3f);
                if (!Return(stage, home, panel, exhibit))
                    break;
            }

            void Wait(float seconds)
            {
                for (var end = stage.World.RealTime + seconds; stage.World.RealTime < end;)
                {
                    stage.Step(1 / 60f);
                    referee.CheckRules();
                }
            }
        }
        while (unpressed.Count > 1);
        return referee.Findings.Keys;
    }

    /// <summary>As a real click.</summary>
    private static void Click(Pointer pointer, Button button)
    {
        var bounds = button.RectOnCanvas();
        pointer.Press(new Vector2(bounds.MidX, bounds.MidY));
        pointer.Release(pointer.Position);
    }

    /// <summary>Buttons not pressed yet. "All" buttons and the close button come last, as they leave nothing to press.</summary>
    private static List<Button> Find(Stage stage, HashSet<string> pressed)
    {
        var screen = (Node?)stage.Screens.GetTopPopup() ?? stage.Screens.Root;
        return [.. screen.All().OfType<Button>().Where(button => button is { IsShown: true, IsEnabled: true } && !pressed.Contains(button.Name)
            && button.RectOnCanvas() is var rect && stage.Tree.IsReachable(button, new Vector2(rect.MidX, rect.MidY)))
            .DistinctBy(static button => button.Name)
            .OrderBy(static button => button.Name.EndsWith("All", StringComparison.Ordinal) ? 1 : button.Name == "btnClose" ? 2 : 0)];
    }

    /// <summary>Closes whatever opened. False when the way back is too long.</summary>
    private static bool Return(Stage stage, Popup? home, PanelType panel, Type exhibit)
    {
        if (GameManager.Instance is not { NowPhase: GamePhase.Main } || GameSceneConfig.Instance.IsChanging || home is { IsOpen: false })
            return false;
        while (stage.Screens.GetTopPopup() is { } popup && popup != home)
            popup.CloseQuietly();
        if (home is null && stage.Screens.GetTopPanel() != panel)
            ((IScreenExhibit)Activator.CreateInstance(exhibit)!).Open(stage.Screens);
        stage.Step(0.4f);
        return true;
    }
}
