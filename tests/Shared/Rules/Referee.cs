namespace Quorvane.Tests;

/// <summary>Watches a game that plays itself, and keeps what breaks a rule, each thing once, with the way that led there.</summary>
internal sealed class Referee(Func<string> way)
{
    public Dictionary<string, string> Findings { get; } = [];

    /// <summary>Those of the game that runs now.</summary>
    public IRule[] Rules { get; set; } = [];

    /// <summary>After each frame.</summary>
    public void Look()
    {
        foreach (var rule in Rules)
        {
            foreach (var breach in rule.FindBreaches())
                Report(breach);
        }
    }

    public void Report(string finding)
    {
        lock (Findings)
            Findings.TryAdd(finding, way());
    }
}
