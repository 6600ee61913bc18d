using System.Globalization;

namespace Quorvane.Progression;

/// <summary>How many of each codex item a save's logs show as gathered.</summary>
internal sealed class GatheredItems(Dictionary<ItemType, Dictionary<string, LogItem>> logs)
{
    private readonly Dictionary<string, LogItem> _skills = logs.GetValueOrDefault(ItemType.SkillCodex) ?? [];
    private readonly ILookup<string, (Tier Tier, BigInteger Amount)> _equipment = (logs.GetValueOrDefault(ItemType.Equipments) ?? [])
        .Select(static entry => (Kind: ReadKey(entry.Key), entry.Value))
        .Where(static entry => entry is { Kind: not null, Value.all.logget: not null })
        .ToLookup(static entry => entry.Kind!.Value.Name, static entry => (entry.Kind!.Value.Tier, entry.Value.all.RealGet));

    /// <summary>A component without a tier counts every tier.</summary>
    public BigInteger GetAmount(CollectionType type, CodexComponent component) => type switch
    {
        CollectionType.Skill => _skills.GetValueOrDefault(component.Key)?.all.get ?? 0,
        CollectionType.Equipment => _equipment[component.Key].Where(entry => component.Tier is Tier.None || entry.Tier == component.Tier)
            .Aggregate(BigInteger.Zero, static (sum, entry) => sum + entry.Amount),
        _ => 0,
    };

    /// <summary>Reads keys like "A_0_Sword_Normal_0". Higher grades are merged from others, so they don't count.</summary>
    private static (Tier Tier, string Name)? ReadKey(string key) =>
        key.Split('_', 3) is [var tier, var grade, { Length: > 0 } name] && Enum.TryParse<Tier>(tier, out var parsedTier) && Enum.IsDefined(parsedTier)
        && int.TryParse(grade, CultureInfo.InvariantCulture, out var parsedGrade) && parsedGrade == 0 ? (parsedTier, name) : null;
}
