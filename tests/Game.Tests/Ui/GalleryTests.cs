using Engine.Text;
using Xunit.Sdk;
using Xunit.v3;

namespace Quorvane.Tests.Ui;

/// <summary>Something to look at. The gallery shows every implementation for a second and saves its picture.</summary>
public interface IExhibit
{
    Node Build();
}

/// <summary>A screen of the game to look at, opened as the game does, with the sample account.</summary>
public interface IScreenExhibit
{
    void Open(UIManager screens);
}

/// <summary>Opens every exhibit and looks for what a player should never see; pictures go to artifacts/gallery.</summary>
[TestCaseOrderer(typeof(MissingLast))]
public sealed class GalleryTests(ShownScreens shown) : IClassFixture<ShownScreens>
{
    /// <summary>English, unless another language is asked for by its code.</summary>
    private static readonly LanguageCode Language = Enum.Parse<LanguageCode>(Environment.GetEnvironmentVariable("GALLERY_LANGUAGE") ?? nameof(LanguageCode.En));

    public static IEnumerable<object[]> Exhibits => TypesOf<IExhibit>();

    public static IEnumerable<object[]> Screens => TypesOf<IScreenExhibit>();

    [Theory]
    [MemberData(nameof(Exhibits))]
    public void The_gallery_shows_nothing_broken(Type exhibit)
    {
        using var stage = Open(exhibit);
        Check(stage, exhibit);
    }

    [Theory]
    [MemberData(nameof(Screens))]
    public void The_gallery_shows_no_screen_broken(Type exhibit)
    {
        using var stage = Open(exhibit);
        Check(stage, exhibit);
    }

    [Fact]
    public void The_gallery_misses_no_screen()
    {
        foreach (var exhibit in Exhibits.Concat(Screens).Select(static row => (Type)row[0]).Where(exhibit => !shown.Exhibits.Contains(exhibit)))
        {
            using var stage = Open(exhibit);
            stage.Step(1);
            shown.Note(exhibit, stage.Tree.Root);
        }
        var screens = typeof(GameScreen).Assembly.GetTypes().Where(static type => type.IsSubclassOf(typeof(GameScreen)) && !type.IsAbstract);
        Assert.Equal("", string.Join(", ", screens.Except(shown.Screens).Select(static screen => screen.Name)));
    }

    internal static Stage Open(Type exhibit)
    {
        if (Activator.CreateInstance(exhibit) is not IScreenExhibit screen)
        {
            var plainStage = new Stage(Language);
            plainStage.Show(((IExhibit)Activator.CreateInstance(exhibit)!).Build());
            return plainStage;
        }
        var stage = new GameStage(Language);
        stage.EnterLobby();
        screen.Open(stage.Screens);
        return stage;
    }

    private void Check(Stage stage, Type exhibit)
    {
        stage.Step(1);
        shown.Note(exhibit, stage.Tree.Root);
        stage.SavePicture(Language is LanguageCode.En ? exhibit.Name : Path.Combine(Language.ToString(), exhibit.Name));
        ExpectNone(stage.Tree.FindFaults());
        ExpectNone(FindCutTabs(stage.Tree.Root));
        ExpectNone(FindHoles(stage.Tree));
        if (Language is not LanguageCode.En)
            return;
        var clickRule = new ClickAnywhere(stage.Tree);
        ExpectNone(Enumerable.Range(0, 100).SelectMany(_ => clickRule.FindBreaches()).Distinct());
        ExpectNone(FindCostlyKeys(stage.Tree.Root));
        ExpectNone(FindFaintLetters(stage.Tree.Root));
        ExpectNone(FindMovingTabs(stage));
        ExpectNone(FindMovingArrows(stage));
        // Rankings open on the caller's board, and blackjack greets at random.
        if (stage.Screens.GetTopPopup() is { } popup and not (PopupRanking or PopupBlackjack))
        {
            ExpectNone(FindDeadEnds(stage, popup));
            ExpectNone(ReopenedPopups.FindTraces(popup, () => stage.Step(0.5f)));
        }

        // Other languages need more room than English.
        using var wideFonts = new FontSet { WidthFactor = 1.35f };
        stage.Tree.ChangeFonts(wideFonts);
        stage.Step(0.1f);
        if (stage.Tree.FindFaults().ToList() is { Count: > 0 } faults)
        {
            stage.SavePicture(exhibit.Name + "-wide");
            Assert.Fail(string.Join('\n', faults));
        }
    }

    /// <summary>Lists all faults in full, unlike a collection assert.</summary>
    private static void ExpectNone(IEnumerable<string> faults)
    {
        if (faults.ToList() is { Count: > 0 } found)
            Assert.Fail(string.Join('\n', found));
    }

    /// <summary>Tabs that move when another one is selected, so that the next click misses.</summary>
    private static IEnumerable<string> FindMovingTabs(Stage stage)
    {
        foreach (var tabs in stage.Tree.Root.All().OfType<TabButtonGroup>().Where(static tabs => tabs.IsShown).ToList())
        {
            var (chosen, top) = (tabs.Selected.Value, tabs.RectOnCanvas().Top);
            for (var tab = 0; tab < tabs.Content.Children.Count; tab++)
            {
                tabs.Select(tab);
                stage.Step(0.1f);
                if (Math.Abs(tabs.RectOnCanvas().Top - top) > 2)
                    yield return $"Tab {tab} moves the tabs from {top} to {tabs.RectOnCanvas().Top}";
            }
            tabs.Select(chosen);
        }
    }

    /// <summary>Return presses the saffron button, so none may spend gems or credit unless the window is a purchase prompt.</summary>
    private static IEnumerable<string> FindCostlyKeys(Node root) =>
        from screen in root.All().OfType<GameScreen>()
        where screen is not (PopupBuy or PopupLinkAccount)
        from button in screen.All().OfType<UIButton>()
        where button is { IsShown: true, Kind: ButtonKind.Primary }
            && button.All().Any(static part => part is Image { IsShown: true, Sprite: "ui_credit" or "atlas_main_icon_gem" })
        select button.Name;

    /// <summary>Letters without an outline, which are lost on a button's teal or saffron. Hidden ones count, too.</summary>
    private static IEnumerable<string> FindFaintLetters(Node root) =>
        from button in root.All().OfType<UIButton>()
        where button.Kind is not (ButtonKind.Bare or ButtonKind.Neutral)
        from label in button.All().OfType<Label>()
        where label.Style.Outline == 0
        select $"The letters of {label.Name} on {button.Name} have no outline";

    /// <summary>Escape eventually closes every window, unless it needs a card, consent or a spin of its wheel.</summary>
    private static IEnumerable<string> FindDeadEnds(Stage stage, Popup popup)
    {
        if (popup is PopupBattleRoulette || popup.All().Any(static part => part is UIButton { Role: KeyRole.Card or KeyRole.Next }))
            yield break;
        for (var presses = 0; popup.IsOpen && presses < 8; presses++)
        {
            stage.Screens.GoBack();
            stage.Step(0.7f);
        }
        if (popup.IsOpen)
            yield return $"Escape doesn't close {popup.Name}: none of its buttons leads back";
    }

    /// <summary>Arrows from one thing to the next that move when pressed, like <see cref="FindMovingTabs"/>.</summary>
    private static IEnumerable<string> FindMovingArrows(Stage stage)
    {
        foreach (var arrow in stage.Tree.Root.All().OfType<UIButton>().Where(static button => button is { Name: "btnNext", IsShown: true }).ToList())
        {
            var top = arrow.RectOnCanvas().Top;
            while (arrow.IsEnabled && Math.Abs(arrow.RectOnCanvas().Top - top) <= 2 && arrow.Press())
                stage.Step(0.1f);
            if (arrow.IsShown && Math.Abs(arrow.RectOnCanvas().Top - top) > 2)
                yield return $"The next arrow has moved from {top} to {arrow.RectOnCanvas().Top}";
        }
    }

    /// <summary>Places where a click on a window's own panel closes it. A ribbon above rewards alone is no window.</summary>
    private static IEnumerable<string> FindHoles(NodeTree tree) =>
        from popup in tree.Root.All().OfType<Popup>()
        where popup is { IsOpen: true, GoesBack: true } && popup.All().Any(static part => part is Image { IsShown: true, Sprite: "panel" })
        let outside = popup.Find("btnBackground")
        from ground in popup.All().OfType<Image>()
        where ground is { IsShown: true, Sprite: "panel" or "ribbon" }
        let bounds = ground.RectOnCanvas()
        from cell in Enumerable.Range(0, 100)
        let point = new Vector2(bounds.Left + bounds.Width * (cell % 10 + 0.5f) / 10, bounds.Top + bounds.Height * (cell / 10 + 0.5f) / 10)
        where tree.IsReachable(outside, point)
        select $"{popup.Name}: {ground.Sprite} at {point}";

    private static IEnumerable<string> FindCutTabs(Node root) => root.All().OfType<TabButtonGroup>().Where(static row => row.IsShown && row.MaxOffset.X > 0)
        .Select(static row => "Some tabs are cut off: " + string.Join(", ", row.Content.All().OfType<Label>().Select(static name => name.Text)));

    private static IEnumerable<object[]> TypesOf<T>() =>
        typeof(T).Assembly.GetTypes().Where(static type => type.IsClass && !type.IsAbstract && type.IsAssignableTo(typeof(T)))
            .Select(static type => new object[] { type });
}

public sealed class ShownScreens
{
    public HashSet<Type> Exhibits { get; } = [];

    public HashSet<Type> Screens { get; } = [];

    public void Note(Type exhibit, Node root)
    {
        Exhibits.Add(exhibit);
        Screens.UnionWith(root.All().OfType<GameScreen>().Where(static screen => screen.IsOpen).Select(static screen => screen.GetType()));
    }
}

/// <summary>Lets the gallery look for missing screens after all others have been shown.</summary>
public sealed class MissingLast : ITestCaseOrderer
{
    public IReadOnlyCollection<TTestCase> OrderTestCases<TTestCase>(IReadOnlyCollection<TTestCase> testCases) where TTestCase : ITestCase =>
        [.. testCases.OrderBy(static test => test.TestMethod?.MethodName == nameof(GalleryTests.The_gallery_misses_no_screen))];
}
