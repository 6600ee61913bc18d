namespace Quorvane.Tests;

/// <summary>A game played in rounds. Each round changes every place that stores progress.</summary>
internal interface IRoundGame : IDisposable
{
    void Play(int round);

    /// <summary>The last round each place has stored.</summary>
    IEnumerable<(string Store, int Round)> Read();
}
