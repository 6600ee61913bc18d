namespace Quorvane.Progression;

/// <summary>Tickets for tier A pieces, random or chosen.</summary>
internal sealed class EquipmentTickets(EquipmentManager equipment, ItemManager items) : ITicketPool
{
    public bool Handles(CurrencyType ticket) => ticket.IsEquipmentSummonTicket() || SelectionOf(ticket) is not null;

    public IReadOnlyList<ItemBase> GetCandidates(CurrencyType ticket) => SelectionOf(ticket) is { } keys
        ? [.. keys.Select(key => equipment.GenerateEquipment(key, Tier.A, 0)).OfType<EquipmentItem>()]
        : equipment.GetSummonCandidates(ticket.GetSummonEquipmentType(), Tier.A, ticket.IsSuperiorSummonTicket());

    public List<ItemBase> Draw(CurrencyType ticket, int count) =>
        items.Add(equipment.SummonRandomEquipment(ticket.GetSummonEquipmentType(), Tier.A, count, ticket.IsSuperiorSummonTicket()),
            ActionLogType.Action, ActionLogDetailType.Reward, TraceOf(ticket));

    public ItemTrace TraceOf(CurrencyType ticket) => ticket switch
    {
        CurrencyType.WeaponSelectionTicketA => ItemTrace.WeaponSelectionTicketA_Reward,
        CurrencyType.EquipSelectionTicketA => ItemTrace.EquipSelectionTicketA_Reward,
        CurrencyType.EquipSelectionTicketS => ItemTrace.EquipSelectionTicketS_Reward,
        _ => ItemTrace.EquipSummonTicket_Reward,
    };

    public void ShowInfo(ItemBase candidate, Node cell) => ItemInfo.Show(candidate, cell);

    private static IEnumerable<EquipmentKey>? SelectionOf(CurrencyType ticket) => ticket switch
    {
        CurrencyType.WeaponSelectionTicketA => EquipmentKeyHelper.GetEquipTypes(EquipmentKey.WeaponSlot, isSuperior: false),
        CurrencyType.EquipSelectionTicketA => KeysOfAllSlots(isSuperior: false),
        CurrencyType.EquipSelectionTicketS => KeysOfAllSlots(isSuperior: true),
        _ => null,
    };

    private static IEnumerable<EquipmentKey> KeysOfAllSlots(bool isSuperior) =>
        EquipmentSlotTypeHelper.AllValidTypes.SelectMany(slot => EquipmentKeyHelper.GetEquipTypes(slot.GetEquipmentKey(), isSuperior));
}
