namespace Quorvane.Shop;

/// <summary>A box's possible contents of one tier, with their chances. Currencies have no tier.</summary>
public sealed record SummonChances(Tier Tier, bool IsSuperior, float Total, IReadOnlyList<KeyValuePair<ItemBase, float>> Entries)
{
    /// <summary>The best first, currencies last.</summary>
    public static List<SummonChances> Of(BoxType box, EquipmentManager equipment)
    {
        var table = EquipmentShopManager.GetTable(box);
        var chances = table.OfType<SummonEquipmentData>().OrderByDescending(row => row.IsSuperior).ThenByDescending(row => row.Tier)
            .Select(row => OfPieces(row, equipment.GetSummonCandidates(EquipmentType.None, row.Tier, row.IsSuperior))).ToList();
        if (table.OfType<SummonCurrencyData>().ToList() is { Count: > 0 } currencies)
            chances.Add(new(Tier.None, false, currencies.Sum(row => row.Rate),
                [.. currencies.Select(row => KeyValuePair.Create<ItemBase, float>(new CurrencyItem(row.Type, row.Amount), row.Rate))]));
        return chances;
    }

    private static SummonChances OfPieces(SummonEquipmentData row, List<EquipmentItem> pieces) =>
        new(row.Tier, row.IsSuperior, row.Rate, [.. pieces.Select(piece => KeyValuePair.Create<ItemBase, float>(piece, row.Rate / pieces.Count))]);
}
