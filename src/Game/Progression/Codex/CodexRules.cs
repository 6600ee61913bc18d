namespace Quorvane.Progression;

public static class CodexRules
{
    public static string GetTitle(this CodexData collection) => Lang.GetStringFromKey($"codex_{collection.CollectionId}");

    /// <summary>The points needed to go from that level to the next.</summary>
    public static int GetRequired(CollectionType type, Tier tier, int level) => (type, tier) switch
    {
        (CollectionType.Equipment, Tier.SS or Tier.SSS) => 1,
        (CollectionType.Equipment, >= Tier.D) => Math.Max(1, (5 - (int)tier) * level),
        _ => level + 1,
    };
}
