namespace Quorvane.Tests.Ui;

/// <summary>Something to look at. The gallery finds every class of this kind, shows it for a second and keeps its picture.</summary>
public interface IExhibit
{
    Node Build();
}

/// <summary>Opens every exhibit and looks for what a player should never see; pictures go to artifacts/gallery.</summary>
public sealed class GalleryTests
{
    public static IEnumerable<object[]> Exhibits =>
        typeof(IExhibit).Assembly.GetTypes().Where(type => type.IsClass && type.IsAssignableTo(typeof(IExhibit))).Select(type => new object[] { type });

    [Theory]
    [MemberData(nameof(Exhibits))]
    public void ShowsNothingBroken(Type exhibit)
    {
        using var stage = new Stage();
        stage.Show(((IExhibit)Activator.CreateInstance(exhibit)!).Build());
        stage.Step(1);
        stage.Keep(exhibit.Name);
        Assert.Empty(stage.Tree.FindFaults());
    }
}
