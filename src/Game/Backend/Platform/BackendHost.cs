namespace Quorvane.Backend;

/// <summary>Where the game's clients find the backend that the program, or a test, has given to this session.</summary>
public static class BackendHost
{
    public static IBackend Current
    {
        get => Find() ?? throw new InvalidOperationException("This session has no backend.");
        set => Session.State<Holder<IBackend>>().Value = value;
    }

    /// <summary>The backend, or none in a session that plays without one.</summary>
    public static IBackend? Find() => Session.State<Holder<IBackend>>().Value;
}
