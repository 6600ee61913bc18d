namespace Quorvane.Tests;

/// <summary>Watches a game that plays itself and records each broken rule once, with the acts that led there.</summary>
internal sealed class Referee(Func<string> steps)
{
    public Dictionary<string, string> Findings { get; } = [];

    /// <summary>The current game's rules.</summary>
    public IRule[] Rules { get; set; } = [];

    /// <summary>After each frame.</summary>
    public void CheckRules()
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
            Findings.TryAdd(finding, steps());
    }
}
