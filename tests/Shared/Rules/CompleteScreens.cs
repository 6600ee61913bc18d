namespace Quorvane.Tests;

/// <summary>No screen lacks a text, a picture or room for a text.</summary>
internal sealed class CompleteScreens(NodeTree tree) : IRule
{
    /// <summary>In frames. Moving or counting nodes differ the next time.</summary>
    private const int CheckInterval = 20;

    private HashSet<string> _before = [];
    private int _frame;

    public IEnumerable<string> FindBreaches()
    {
        if (++_frame % CheckInterval > 0)
            return [];
        var before = _before;
        _before = [.. tree.FindContentFaults()];
        return _before.Where(before.Contains);
    }
}
