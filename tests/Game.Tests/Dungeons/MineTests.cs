using Quorvane.Tests.Economy;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Dungeons;

public sealed class MineTests : IDisposable
{
    private readonly EconomySession _game = new();
    private readonly MineManager _mine;

    public MineTests()
    {
        var timers = new TimerManager();
        Main.Instance.Register(timers);
        var stages = Injector.Create<StageManager>();
        Main.Instance.Register(stages);
        Main.Instance.Register(_mine = new MineManager(
            _game.Items, Main.Instance.Get<QuestManager>(), stages, Main.Instance.Get<AbilityManager>(), timers, Main.Instance.Get<SaveManager>()));
        _game.Begin();
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_first_tile_hides_a_chest_and_the_chest_a_portal()
    {
        Assert.Equal((36, 30), (_mine.GetMap().Count, (int)_game.Items.Get(CurrencyType.MinePickaxe)));
        var tile = _mine.GetMap()[7];

        Assert.Equal(MineManager.BlowKind.FoundBox, _mine.Strike(tile).Kind);
        Assert.Equal(tile, _mine.GetNextTarget());
        var box = _mine.Strike(tile);
        Assert.Equal((MineManager.BlowKind.OpenedBox, "Gem 40, UpgradeStone 8"),
            (box.Kind, string.Join(", ", box.Rewards.Select(static item => $"{item.Key} {item.Amount}"))));
        (tile.Reward, _mine.GetMap()[8].Reward, _mine.GetMap()[8].Hp) = (CurrencyType.None, CurrencyType.StatueStone, 0);
        var portal = _mine.Strike(tile);
        Assert.Equal((MineManager.BlowKind.NextBoard, "StatueStone"), (portal.Kind, Assert.Single(portal.Rewards).Key));

        Assert.Equal((0, 1, 29), (_mine.GetOpenTileCount(), _mine.GetBoxOpenCount(), (int)_game.Items.Get(CurrencyType.MinePickaxe)));
        Assert.InRange(_game.Save.PlayData!.Mine!.Goal, 5, 35);
        Assert.Equal([QuestType.UsePickAxe, QuestType.OpenMineTile, QuestType.GetMineTreasureBox, QuestType.UseMinePortal],
            _game.Quests.Counted.Select(static quest => quest.Type).Where(static type => type is not QuestType.RushMine));
    }

    [Fact]
    public void Auto_mining_takes_soft_ground_first()
    {
        foreach (var tile in _mine.GetMap().Skip(1))
            tile.Type = MineTileType.Rock;
        Assert.All(Enumerable.Range(0, 20), _ => Assert.Same(_mine.GetMap()[0], _mine.GetNextTarget()));
        _mine.GetMap()[0].Hp = 0;
        Assert.Equal(MineTileType.Rock, _mine.GetNextTarget()!.Type);
    }

    [Fact]
    public void Open_tiles_are_emptied_together_and_once()
    {
        foreach (var (tile, reward) in _mine.GetMap().Skip(10).Zip([CurrencyType.Gem, CurrencyType.None, CurrencyType.Gem]))
            (tile.Type, tile.Hp, tile.Reward) = (MineTileType.Obsidian, 0, reward);
        var gems = _game.Items.Get(CurrencyType.Gem);

        Assert.Equal(MineManager.BlowKind.Collected, _mine.Strike(_mine.GetMap()[12]).Kind);
        Assert.Equal(MineManager.BlowKind.None, _mine.Strike(_mine.GetMap()[10]).Kind);
        Assert.Equal(gems + 60, _game.Items.Get(CurrencyType.Gem));
    }

    [Fact]
    public void An_ability_lets_tiles_pay_more()
    {
        _game.Items.Add(new ItemAbility(AbilityType.MineTileReward, 0.5f), ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        var tile = _mine.GetMap()[3];
        (tile.Type, tile.Hp, tile.Reward) = (MineTileType.Obsidian, 0, CurrencyType.Gem);
        var promised = _mine.GetTileRewards(tile.Type, _mine.GetMineLevel()).Single(static reward => reward.SubType == nameof(CurrencyType.Gem));
        Assert.Equal((45, 45), (_mine.Strike(tile).Rewards.Single().Amount, promised.Amount.ToInt()));
    }

    [Fact]
    public void Every_tile_holds_what_it_shows()
    {
        var tile = _mine.GetMap()[3];
        (tile.Hp, tile.Reward) = (0, CurrencyType.StatueStone);
        Assert.Equal(1, _mine.Strike(tile).Rewards.Single().Amount);
    }

    [Fact]
    public void A_spent_pickaxe_comes_back()
    {
        AdvanceTime(0);
        _game.Take(CurrencyType.MinePickaxe, 1);
        AdvanceTime(MineManager.BasePickaxeRecoveryTime - 1);
        Assert.Equal(29, _game.Items.Get(CurrencyType.MinePickaxe));
        AdvanceTime(1);
        Assert.Equal(30, _game.Items.Get(CurrencyType.MinePickaxe));

        void AdvanceTime(float seconds)
        {
            _game.World.Step(seconds);
            Main.Instance.Get<TimerManager>().UpdateTimers();
        }
    }

    [Fact]
    public void A_stat_brings_pickaxes_sooner()
    {
        StatCalculator.GetPlayerStat()![StatType.PickaxeRecovery] = 0.1f;
        Assert.Equal(810, _mine.GetPickaxRecoveryTime());
    }

    [Fact]
    public void Better_chests_hold_more_and_count_for_more_in_a_race()
    {
        _mine.Strike(_mine.GetMap()[7]);
        _game.Save.PlayData!.Mine!.BoxGrade = Tier.S;
        var chest = _mine.Strike(_mine.GetMap()[7]);
        Assert.Equal(("Gem 200, UpgradeStone 80", 300), (
            string.Join(", ", chest.Rewards.Select(static item => $"{item.Key} {item.Amount}")),
            (int)_game.Quests.Counted.Last(static quest => quest.Type is QuestType.RushMine).Progress));
    }

    /// <summary>After the first levels, they grow half as fast.</summary>
    [Theory]
    [InlineData(5, 100)]
    [InlineData(60, 640)]
    public void Chests_further_down_hold_more_statue_stones(int level, int stones) => Assert.Equal(
        stones, (int)MineRewards.GetBoxRewards(Tier.S, level, Main.Instance.Get<StageManager>().Definitions)
            .Single(static item => item.Key == nameof(CurrencyType.StatueStone)).Amount);

    [Fact]
    public void Without_pickaxes_nothing_breaks()
    {
        _game.Take(CurrencyType.MinePickaxe, 30);
        Assert.Equal(MineManager.BlowKind.None, _mine.Strike(_mine.GetMap()[0]).Kind);
        Assert.Contains(CurrencyType.MinePickaxe, _game.ShownNotices.All);
    }
}

public sealed class MineWithOpenTiles : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        Main.Instance.Get<INavigationManager>().NavigateTo(ViewLocale.Dungeon);
        var map = Main.Instance.Get<MineManager>().GetMap();
        for (var index = 0; index < 36; index++)
        {
            var type = (MineTileType)(index * 7 % 4);
            (map[index].Type, map[index].Hp, map[index].Reward) =
                (type, index % 3 == 0 ? 0 : 1 + index % type.GetHp(), index % 2 == 0 ? CurrencyType.Gem : CurrencyType.StatueStone);
        }
        (map[14].Type, map[14].Hp) = (MineTileType.GiftBox, 0);
        screens.Root.Tree!.Press("tabMine");
    }
}

public sealed class MineGift : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        screens.PopToastMessage(Lang.K.main_mine_findchest);
        screens.Pop(new MineGiftPopup(Tier.B, []));
        screens.Root.Tree!.Press("btnOpen");
        screens.Root.Tree!.Press("btnOpen");
    }
}

public sealed class MineTiles : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_MineInfo);
}

public sealed class MinePassWanted : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_BuyMinePass);
}
