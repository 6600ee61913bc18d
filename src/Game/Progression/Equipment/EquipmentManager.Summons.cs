namespace Quorvane.Progression;

public sealed partial class EquipmentManager
{
    /// <summary>The kinds that a summon may bring; all types for EquipmentType.None.</summary>
    public static IEnumerable<EquipmentKey> GetSummonPoolKeys(EquipmentType equipmentType, bool isSuperior) => equipmentType is EquipmentType.None
        ? Enum.GetValues<EquipmentType>().Where(type => type is not EquipmentType.None).SelectMany(type => GetSummonPoolKeys(type, isSuperior))
        : EquipmentKeyHelper.GetEquipKeysByEquipmentType(equipmentType, isSuperior);

    public List<EquipmentItem> GetSummonCandidates(EquipmentType equipmentType, Tier tier, bool isSuperior) =>
        [.. GetSummonPoolKeys(equipmentType, isSuperior).Select(key => GenerateEquipment(key, tier, 0)).OfType<EquipmentItem>()];

    /// <summary>Draws pieces; the caller grants them.</summary>
    public List<ItemBase> SummonRandomEquipment(EquipmentType equipmentType, Tier tier, int count, bool isSuperior)
    {
        var candidates = GetSummonCandidates(equipmentType, tier, isSuperior);
        if (candidates.Count > 0)
            return [.. Enumerable.Range(0, count).Select(_ => candidates[Gambler.Gamble(candidates.Count)].Clone())];
        Log.Error($"[Equipment] No summon candidates for {equipmentType} (superior: {isSuperior})");
        return [];
    }
}
