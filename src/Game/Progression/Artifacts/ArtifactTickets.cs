namespace Quorvane.Progression;

/// <summary>Boxes with one artifact of their tier, random or chosen.</summary>
internal sealed class ArtifactTickets(ArtifactManager artifacts, ItemManager items) : ITicketPool
{
    public bool Handles(CurrencyType ticket) => ticket is CurrencyType.Artifact_SelectBoxSS or CurrencyType.Artifact_RandomBoxSS;

    public IReadOnlyList<ItemBase> GetCandidates(CurrencyType ticket) =>
        [.. artifacts.GetArtifactList(ticket.GetTier()).Select(static artifact => ArtifactManager.CreateItem(artifact, isFragment: false, 1))];

    public List<ItemBase> Draw(CurrencyType ticket, int count) =>
        items.Add(new RewardData(ItemType.Artifact, nameof(ArtifactType.None), count, ticket.GetTier(), 0),
            ActionLogType.Action, ActionLogDetailType.Reward, TraceOf(ticket));

    public ItemTrace TraceOf(CurrencyType ticket) =>
        ticket is CurrencyType.Artifact_SelectBoxSS ? ItemTrace.ArtifactSelectBox : ItemTrace.ArtifactRandomBox;

    public void ShowInfo(ItemBase candidate, Node cell) => ItemInfo.Show(candidate, cell);
}
