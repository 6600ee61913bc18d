using Quorvane.Bench;

namespace Quorvane.Tests.Ui;

/// <summary>Presses every button of every screen once, with plenty of everything.</summary>
public sealed class EveryButtonTests
{
    [Theory]
    [MemberData(nameof(GalleryTests.Screens), MemberType = typeof(GalleryTests))]
    public void Does_what_it_says(Type exhibit)
    {
        var pressed = new HashSet<string>();
        var referee = new Referee(() => pressed.Last());
        Button? next;
        do
        {
            using var stage = GalleryTests.Open(exhibit);
            foreach (var currency in Enum.GetValues<CurrencyType>().Where(static type => type is not CurrencyType.None))
                Main.Instance.Get<ItemManager>().Add(currency, 100_000, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
            stage.Step(0.4f);
            var home = stage.Screens.GetTopPopup();
            for (referee.Rules = []; (next = Find(stage, pressed)) is { } button;)
            {
                // What an exhibit itself shows, or is about to reveal, nobody has got.
                if (referee.Rules is [] || home is { Gains.Count: > 0 })
                    referee.Rules = home is { HidesGains: true } ? [new Wallet(), new Bag()] : [new Wallet(), new Bag(), new PaidRewards()];
                referee.Look();
                foreach (var breach in Presses.Judge(button, () => button.Press(), Wait, mustAnswer: true))
                    referee.Report($"{button.Name} {breach}");
                Wait(0.3f);
                if (!Return(stage, home, exhibit))
                    break;
            }

            void Wait(float seconds)
            {
                for (var end = stage.World.RealTime + seconds; stage.World.RealTime < end;)
                {
                    stage.Step(1 / 60f);
                    referee.Look();
                }
            }
        }
        while (next is not null);
        Assert.True(referee.Findings.Count == 0, string.Join('\n', referee.Findings.Keys));
    }

    private static Button? Find(Stage stage, HashSet<string> pressed)
    {
        var screen = (Node?)stage.Screens.GetTopPopup() ?? stage.Screens.Root;
        // What does all at once leaves nothing to the others.
        return screen.All().OfType<Button>().OrderBy(static button => button.Name.EndsWith("All", StringComparison.Ordinal)).FirstOrDefault(button => button is { IsShown: true, IsEnabled: true }
            && button.RectOnCanvas() is var rect && stage.Tree.IsReachable(button, new Vector2(rect.MidX, rect.MidY)) && pressed.Add(button.Name));
    }

    /// <summary>Whatever came up is closed. False when the way back is too long.</summary>
    private static bool Return(Stage stage, Popup? home, Type exhibit)
    {
        if (GameManager.Instance is not { NowPhase: GamePhase.Main } || GameSceneConfig.Instance.IsChanging || home is { IsOpen: false })
            return false;
        while (stage.Screens.GetTopPopup() is { } popup && popup != home)
            popup.CloseQuietly();
        // A panel may have given way to another.
        if (home is null)
            ((IScreenExhibit)Activator.CreateInstance(exhibit)!).Open(stage.Screens);
        stage.Step(0.4f);
        return true;
    }
}
