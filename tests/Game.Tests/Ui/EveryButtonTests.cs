using Quorvane.Bench;

namespace Quorvane.Tests.Ui;

/// <summary>Presses every button of every screen once.</summary>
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
            for (referee.Rules = []; (next = Find(stage, pressed)) is { } button;)
            {
                // What an exhibit itself shows nobody has got.
                if (referee.Rules is [] || stage.Screens.GetTopPopup() is { Gains.Count: > 0 })
                    referee.Rules = [new Wallet(), new Bag(), new PaidRewards()];
                referee.Look();
                foreach (var breach in Presses.Judge(button, () => button.Press(), Wait, mustAnswer: true))
                    referee.Report($"{button.Name} {breach}");
                Wait(0.3f);
                if (!Return(stage, exhibit))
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
        return screen.All().OfType<Button>().FirstOrDefault(button => button is { IsShown: true, IsEnabled: true }
            && button.RectOnCanvas() is var rect && stage.Tree.IsReachable(button, new Vector2(rect.MidX, rect.MidY)) && pressed.Add(button.Name));
    }

    /// <summary>Whatever came up is closed. False when the player is somewhere else altogether.</summary>
    private static bool Return(Stage stage, Type exhibit)
    {
        if (GameManager.Instance is not { NowPhase: GamePhase.Main } || GameSceneConfig.Instance.IsChanging)
            return false;
        while (stage.Screens.GetTopPopup() is { } popup)
            popup.CloseQuietly();
        ((IScreenExhibit)Activator.CreateInstance(exhibit)!).Open(stage.Screens);
        stage.Step(0.4f);
        return true;
    }
}
