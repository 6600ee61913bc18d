namespace Quorvane.Tests.Ui;

/// <summary>Weapon tickets that turn into currencies, for tests that don't care what comes out.</summary>
internal sealed class SampleTickets : ITicketPool
{
    private static readonly CurrencyType[] Contents = [CurrencyType.Gold, CurrencyType.Gem, CurrencyType.EquipStone, CurrencyType.UpgradeStone];

    public bool CanGrant { get; set; } = true;

    public bool Handles(CurrencyType ticket) => ticket is CurrencyType.WeaponSelectionTicketA or CurrencyType.EquipSummonTicketA;

    public IReadOnlyList<ItemBase> GetCandidates(CurrencyType ticket) => [.. Contents.Select(static type => new CurrencyItem(type, 1))];

    public List<ItemBase> Draw(CurrencyType ticket, int count) => CanGrant
        ? Main.Instance.Get<ItemManager>().Add(new CurrencyItem(CurrencyType.Gem, count), ActionLogType.UnitTest, ActionLogDetailType.UnitTest, TraceOf(ticket))
        : [];

    public ItemTrace TraceOf(CurrencyType ticket) => ItemTrace.UnitTest;

    public void ShowInfo(ItemBase candidate, Node cell) { }
}
