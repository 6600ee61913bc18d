namespace Quorvane.Progression;

/// <summary>Boxes with one rune of their tier, random or chosen.</summary>
internal sealed class RuneTickets(RuneManager runes, ItemManager items) : ITicketPool
{
    public bool Handles(CurrencyType ticket) => ticket.IsRuneBox();

    public IReadOnlyList<ItemBase> GetCandidates(CurrencyType ticket) => [.. runes.GetRuneList(ticket.GetTier()).Select(static rune =>
    {
        var candidate = rune.Clone(withSaveData: false);
        candidate.Amount = 1;
        return candidate;
    })];

    public List<ItemBase> Draw(CurrencyType ticket, int count) =>
        items.Add(new RewardData(ItemType.Rune, "None", count, ticket.GetTier(), 0), ActionLogType.Action, ActionLogDetailType.Reward, TraceOf(ticket));

    public ItemTrace TraceOf(CurrencyType ticket) => ticket.IsRandomBox() ? ItemTrace.RuneRandomBox : ItemTrace.RuneSelectBox;

    public string GetLevelText(ItemBase candidate) => OwnRuneOf(candidate) is { IsOwned: true } ownRune ? Lang.K.main_level(ownRune.Level) : "";

    public void ShowInfo(ItemBase candidate, Node cell) => ItemInfo.Show(OwnRuneOf(candidate) ?? candidate, cell);

    private RuneItem? OwnRuneOf(ItemBase candidate) => runes.GetRune(((RuneItem)candidate).SubType);
}
