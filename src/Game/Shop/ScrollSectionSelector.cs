namespace Quorvane.Shop;

public static class ScrollSectionSelector
{
    /// <summary>The section whose tab is lit, or -1 if none is active. At either end of the list it is the first or the last.</summary>
    public static int GetActiveSection(
        float scrolled, float maxScroll, IReadOnlyList<float> tops, IReadOnlyList<bool> active, float edgeTolerance = 1)
    {
        if (tops.Count != active.Count)
            return -1;
        var (first, last, current) = (-1, -1, -1);
        var isPassed = false;
        for (var i = 0; i < tops.Count; i++)
        {
            if (!active[i])
                continue;
            if (first < 0)
                first = i;
            last = i;
            isPassed |= scrolled < tops[i];
            if (!isPassed)
                current = i;
        }
        if (maxScroll <= edgeTolerance || scrolled <= edgeTolerance)
            return first;
        return scrolled >= maxScroll - edgeTolerance ? last : Math.Max(first, current);
    }
}
