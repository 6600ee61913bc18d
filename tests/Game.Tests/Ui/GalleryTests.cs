using Engine.Text;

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
public sealed class GalleryTests
{
    /// <summary>English, unless another language is asked for by its code.</summary>
    private static readonly LanguageCode Language = Enum.TryParse<LanguageCode>(Environment.GetEnvironmentVariable("GALLERY_LANGUAGE"), out var asked) ? asked : LanguageCode.En;

    public static IEnumerable<object[]> Exhibits => TypesOf<IExhibit>();

    public static IEnumerable<object[]> Screens => TypesOf<IScreenExhibit>();

    [Theory]
    [MemberData(nameof(Exhibits))]
    public void ShowsNothingBroken(Type exhibit)
    {
        using var stage = new Stage(Language);
        stage.Show(((IExhibit)Activator.CreateInstance(exhibit)!).Build());
        Check(stage, exhibit);
    }

    [Theory]
    [MemberData(nameof(Screens))]
    public void ShowsNoScreenBroken(Type exhibit)
    {
        using var stage = new GameStage(Language);
        stage.EnterLobby();
        ((IScreenExhibit)Activator.CreateInstance(exhibit)!).Open(stage.Screens);
        Check(stage, exhibit);
    }

    private static void Check(Stage stage, Type exhibit)
    {
        stage.Step(1);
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
