namespace Quorvane.Backend;

/// <summary>The backend that the program, or a test, has set for this session.</summary>
public static class BackendHost
{
    public static IBackend Current
    {
        get => Find() ?? throw new InvalidOperationException("This session has no backend.");
        set => Session.State<Holder<IBackend>>().Value = value;
    }

    /// <summary>The backend, or null in a session without one.</summary>
    public static IBackend? Find() => Session.State<Holder<IBackend>>().Value;
}
