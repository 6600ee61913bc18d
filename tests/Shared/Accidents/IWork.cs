namespace Quorvane.Tests;

/// <summary>A game that is played in rounds, each of which changes something in every place that keeps progress.</summary>
internal interface IWork : IDisposable
{
    void Play(int round);

    /// <summary>How many rounds each place knows of.</summary>
    IEnumerable<(string Place, int Round)> Read();
}
