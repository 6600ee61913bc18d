namespace Quorvane.Backend;

/// <summary>Where the game's clients find the backend that the program, or a test, has given to this session.</summary>
public static class BackendHost
{
    public static IBackend Current
    {
        get => Session.State<Slot>().Backend ?? throw new InvalidOperationException("This session has no backend.");
        set => Session.State<Slot>().Backend = value;
    }

    private sealed class Slot
    {
        public IBackend? Backend { get; set; }
    }
}
