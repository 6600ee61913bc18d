namespace Quorvane.Backend;

/// <summary>Takes what the player does, for services that measure it. A session without one reports nothing.</summary>
public interface ITelemetry
{
    /// <param name="name">Lower case, without blanks.</param>
    /// <param name="parameters">In the order in which they were given.</param>
    /// <param name="isMilestone">Also of interest to those who brought the player here.</param>
    void Event(string name, IReadOnlyList<KeyValuePair<string, string>> parameters, bool isMilestone);
}

public static class Telemetry
{
    public static ITelemetry? Current
    {
        get => Session.State<Slot>().Telemetry;
        set => Session.State<Slot>().Telemetry = value;
    }

    private sealed class Slot
    {
        public ITelemetry? Telemetry { get; set; }
    }
}
