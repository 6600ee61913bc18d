namespace Quorvane.Events;

/// <summary>Hands out newly reached milestones one by one, so that a jump over several announces each.</summary>
public sealed class RewardMilestoneCursor
{
    public int Shown { get; private set; }

    public void Reset(int shownCount) => Shown = Math.Max(0, shownCount);

    public bool TryNext(int reached, out int index)
    {
        var hasNext = Shown < reached;
        index = hasNext ? Shown++ : -1;
        return hasNext;
    }
}
