namespace Quorvane.Progression;

/// <summary>Boxes with one rune of their tier, random or chosen.</summary>
internal sealed class RuneTickets(RuneManager runes, ItemManager items) : ITicketPool
{
    public bool Serves(CurrencyType ticket) => ticket.IsRuneBox();

    public IReadOnlyList<ItemBase> GetCandidates(CurrencyType ticket) => [.. runes.GetRuneList(ticket.GetTier()).Select(static rune =>
    {
        var candidate = rune.Clone(withSaveData: false);
        candidate.Amount = 1;
        return candidate;
    })];

    public List<ItemBase> Draw(CurrencyType ticket, int count) =>
        items.Add(new RewardData(ItemType.Rune, "None", count, ticket.GetTier(), 0), ActionLogType.Action, ActionLogDetailType.Reward, TraceOf(ticket));

    public ItemTrace TraceOf(CurrencyType ticket) => ticket.IsRandomBox() ? ItemTrace.RuneRandomBox : ItemTrace.RuneSelectBox;

    public string LevelOf(ItemBase candidate) => OwnOf(candidate) is { IsOwned: true } own ? Lang.K.main_level(own.Level) : "";

    public void ShowInfo(ItemBase candidate, Node cell) => ItemInfo.Show(OwnOf(candidate) ?? candidate, cell);

    private RuneItem? OwnOf(ItemBase candidate) => runes.GetRune(((RuneItem)candidate).SubType);
}
