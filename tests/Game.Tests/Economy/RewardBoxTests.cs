namespace Quorvane.Tests.Economy;

public class RewardBoxTests
{
    private const int GoldPerHour = 1_000;
    private static readonly RewardGate[] All = Enum.GetValues<RewardGate>();

    [Fact]
    public void Boxes_opened_together_list_each_kind_once()
    {
        using var game = new EconomySession().Begin();

        var found = Roller(All).Open(200);

        Assert.Equal(found.Count, found.Select(item => (item.Type, item.GetKey())).Distinct().Count());
        Assert.Equal(10, found.Count);
        Assert.Equal("Gold", found[0].GetKey());
        Assert.InRange(found[0].Amount, 200 * GoldPerHour, 200 * 2 * GoldPerHour);
        Assert.Empty(Roller(All).Open(0));
    }

    [Fact]
    public void A_box_holds_nothing_locked_and_lists_certain_drops_first()
    {
        using var game = new EconomySession().Begin();

        string[] Shown(params RewardGate[] unlocked) => [.. Roller(unlocked).Preview().Select(item =>
            $"{item.GetKey()} {((ItemRewardPreview)item).PreviewMin}-{((ItemRewardPreview)item).PreviewMax}")];

        Assert.Equal(["Gold 1000-2000", "Gem 5-20", "Gem 100-1000", "Energy 1-5", "Unknown 1-1"], Shown());
        Assert.Equal(["EquipStone 20-40"], Shown(RewardGate.Workshop).Except(Shown()));
        Assert.Equal(["Gold 1000-2000", "Gem 5-20", "UpgradeStone 30-60", "EquipStone 20-40"], Shown(All).Take(4));
        Assert.Equal(11, Shown(All).Length);
    }

    [Theory]
    [InlineData(CurrencyType.Energy, 1, 5)]
    [InlineData(CurrencyType.EquipStone, 20, 40)]
    public void A_box_can_drop_every_amount_in_its_range(CurrencyType kind, int min, int max)
    {
        using var game = new EconomySession().Begin();
        var amounts = Enumerable.Range(0, 1_000).SelectMany(static _ => Roller(All).Open(1))
            .Where(item => item.GetKey() == kind.ToString()).Select(static item => (int)item.Amount);
        Assert.Equal(Enumerable.Range(min, max - min + 1), amounts.Distinct().Order());
    }

    [Theory]
    [InlineData("Gold", 3 * GoldPerHour)]
    [InlineData("EquipStone", 20)]
    [InlineData("UpgradeStone", 30)]
    public void A_pouch_holds_its_hours_of_the_chapters_income(string kind, int perHour)
    {
        var save = new SaveData { PlayData = { Stage = new StageSaveData { Chapter = 2 } } };
        using var game = new EconomySession(save).Begin();
        var currencies = Main.Instance.Get<CurrencyManager>();
        currencies.BindManagers(new Income());

        foreach (var hours in new[] { 2, 8, 24 })
        {
            var yielded = Assert.Single(currencies.GetUsableReward(Enum.Parse<CurrencyType>($"{kind}_{hours}Hour")));
            Assert.Equal((kind, hours * perHour), (yielded.GetKey(), yielded.Amount));
        }
    }

    private static RewardBoxRoller Roller(params RewardGate[] unlocked) => new(() => 0, new Income(), new Locks(unlocked));

    private sealed class Income : IIdleIncome
    {
        public int GetIdleRewardGoldPerHour(int chapter, float hour, bool isClearBattle) => (int)((chapter + 1) * hour * GoldPerHour);

        public int GetIdleRewardEquipStonePerHour(int chapter, float hour, bool isClearBattle) => (int)(20 * hour);

        public int GetIdleRewardUpgradeStonePerHour(int chapter, float hour, bool isClearBattle) => (int)(30 * hour);
    }

    private sealed class Locks(RewardGate[] unlocked) : IRewardBoxUnlockChecker
    {
        public bool IsEquipmentUnlocked() => unlocked.Contains(RewardGate.Equipment);

        public bool IsWorkshopUnlocked() => unlocked.Contains(RewardGate.Workshop);

        public bool IsShopUnlocked() => unlocked.Contains(RewardGate.Shop);
    }
}
