using Engine.Text;
using Xunit.Abstractions;
using Xunit.Sdk;

namespace Quorvane.Tests.Ui;

/// <summary>Something to look at. The gallery finds every class of this kind, shows it for a second and keeps its picture.</summary>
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
[TestCaseOrderer("Quorvane.Tests.Ui.MissingLast", "Game.Tests")]
public sealed class GalleryTests(ShownScreens shown) : IClassFixture<ShownScreens>
{
    /// <summary>English, unless another language is asked for by its code.</summary>
    private static readonly LanguageCode Language = Enum.TryParse<LanguageCode>(Environment.GetEnvironmentVariable("GALLERY_LANGUAGE"), out var asked) ? asked : LanguageCode.En;

    public static IEnumerable<object[]> Exhibits => TypesOf<IExhibit>();

    public static IEnumerable<object[]> Screens => TypesOf<IScreenExhibit>();

    [Theory]
    [MemberData(nameof(Exhibits))]
    public void ShowsNothingBroken(Type exhibit)
    {
        using var stage = Open(exhibit);
        Check(stage, exhibit);
    }

    [Theory]
    [MemberData(nameof(Screens))]
    public void ShowsNoScreenBroken(Type exhibit)
    {
        using var stage = Open(exhibit);
        Check(stage, exhibit);
    }

    [Fact]
    public void MissesNoScreen()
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

    private static Stage Open(Type exhibit)
    {
        if (Activator.CreateInstance(exhibit) is not IScreenExhibit screen)
        {
            var canvas = new Stage(Language);
            canvas.Show(((IExhibit)Activator.CreateInstance(exhibit)!).Build());
            return canvas;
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
        stage.Keep(Language is LanguageCode.En ? exhibit.Name : Path.Combine(Language.ToString(), exhibit.Name));
        Assert.Empty(stage.Tree.FindFaults());
        if (Language is not LanguageCode.En)
            return;

        // Other languages need more room than English.
        using var wordy = new FontSet { Spread = 1.35f };
        stage.Tree.ChangeFonts(wordy);
        stage.Step(0.1f);
        if (stage.Tree.FindFaults().ToList() is { Count: > 0 } faults)
        {
            stage.Keep(exhibit.Name + "-wordy");
            Assert.Fail(string.Join('\n', faults));
        }
    }

    private static IEnumerable<object[]> TypesOf<T>() =>
        typeof(T).Assembly.GetTypes().Where(static type => type.IsClass && !type.IsAbstract && type.IsAssignableTo(typeof(T))).Select(static type => new object[] { type });
}

/// <summary>The screens that the gallery has shown so far.</summary>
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
    public IEnumerable<TTestCase> OrderTestCases<TTestCase>(IEnumerable<TTestCase> testCases) where TTestCase : ITestCase =>
        testCases.OrderBy(static test => test.TestMethod.Method.Name == nameof(GalleryTests.MissesNoScreen));
}
