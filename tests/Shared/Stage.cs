namespace Quorvane.Tests;

/// <summary>A session with a canvas but no window, for tests of screens.</summary>
public class Stage : IDisposable
{
    private static readonly Lazy<SpriteStore> LoadedSprites = new(SpriteStore.Load);

    private readonly IDisposable _language;

    public Stage(LanguageCode language = LanguageCode.En, SpriteStore? sprites = null)
    {
        World = new World();
        Session = new Session(World);
        Lang.SetLanguage(language);
        Tree = new NodeTree(World, sprites ?? LoadedSprites.Value, TextStyles.FontsFor(language));
        _language = Lang.OnLanguageChange.Skip(1).Subscribe(language => Tree.ChangeFonts(TextStyles.FontsFor(language)));
        Screens.Attach(Tree);
    }

    public static SpriteStore Sprites => LoadedSprites.Value;

    public World World { get; }
    public Session Session { get; }
    public NodeTree Tree { get; }

    public UIManager Screens => UIManager.Instance;

    public T Show<T>(T node) where T : Node
    {
        Tree.Root.Add(node);
        Tree.Refresh();
        return node;
    }

    /// <summary>Lets real time pass in frames of a sixtieth of a second.</summary>
    public void Step(float seconds)
    {
        for (var frames = (int)MathF.Ceiling(seconds * 60 - 0.01f); frames > 0; frames--)
        {
            World.Step(1f / 60);
            Tree.Step();
        }
    }

    public void ClosePopup() => Screens.ClosePopup(Screens.GetTopPopup()!);

    /// <summary>Writes the canvas to artifacts/gallery.</summary>
    public void SavePicture(string name) => Tree.WritePicture(Path.Combine(TestEnvironment.Root, "artifacts", "gallery", name + ".png"));

    public virtual void Dispose()
    {
        GC.SuppressFinalize(this);
        _language.Dispose();
        Tree.Dispose();
        World.Dispose();
        Session.Dispose();
    }
}
