using Quorvane.Tests.Economy;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Progression;

public class ArtifactManagerTests
{
    [Fact]
    public void The_first_whole_copy_is_the_artifact_and_all_others_are_fragments()
    {
        using var game = Start(out var artifacts, out _);
        var heart = artifacts.GetArtifact(ArtifactType.FlameHeart)!;

        artifacts.Add(new RewardData(ItemType.ArtifactFragment, "FlameHeart", 5, Tier.None, 0));
        artifacts.Add(new RewardData(ItemType.Artifact, "FlameHeart", 2, Tier.None, 0));

        Assert.Equal((true, 0, 25, 45), (heart.IsActive, ArtifactManager.GetGrade(heart), (int)heart.Amount, (int)heart.SaveData!.get));
        var first = StatCalculator.GetStat(StatType.Fire_AttributeDamage);
        Assert.True(first > 0);
        Assert.False(artifacts.LevelUp(heart));
        Assert.False(artifacts.OnIsBadge.CurrentValue);
        game.Give(CurrencyType.ArtifactUpgradeStone, 20 * (1 + 4 + 8));
        Assert.True(artifacts.OnIsBadge.CurrentValue);
        Assert.True(artifacts.LevelUp(heart) && artifacts.LevelUp(heart) && artifacts.LevelUp(heart));
        Assert.Equal((3, 5), (ArtifactManager.GetGrade(heart), (int)heart.Amount));
        Assert.True(StatCalculator.GetStat(StatType.Fire_AttributeDamage) > first);
        Assert.Equal(0, game.Items.Get(CurrencyType.ArtifactUpgradeStone));
    }

    [Theory]
    [InlineData(ArtifactType.AncientLegendPlate, true)]
    [InlineData(ArtifactType.ThunderStoneCharm, false)]
    public void Sets_are_marked_only_for_artifacts_that_have_one(ArtifactType type, bool hasSet)
    {
        using var game = Start(out var artifacts, out _);
        artifacts.Add(artifacts.GetArtifact(type)!.Clone(1));
        game.Give(CurrencyType.ArtifactUpgradeStone, 1000);
        Assert.Equal((true, hasSet), (artifacts.OnIsBadge.CurrentValue, artifacts.HasBadgeInSets));
    }

    [Fact]
    public void An_artifact_gives_both_stats_of_its_grade()
    {
        using var game = Start(out var artifacts, out _);
        var heart = artifacts.GetArtifact(ArtifactType.FlameHeart)!;
        artifacts.Add(heart.Clone(1));
        heart.SaveData!.Grade = 2;

        using var contents = Main.Instance.Get<StatManager>().CalcStat(game.Save);
        Assert.Equal(0.016 * 3 + 0.0016 * 3, contents.Artifact[StatType.Fire_AttributeDamage].ToDouble(), 0.0001);
        Assert.Equal(160 * 3, contents.Artifact[StatType.Hp].ToDouble(), 0.1);
    }

    [Fact]
    public void A_set_counts_once_complete_at_its_lowest_grade()
    {
        using var game = Start(out var artifacts, out _);
        var set = artifacts.Collections[0];
        foreach (var member in set.Artifacts.SkipLast(1))
            artifacts.Add(member.Clone(1));
        Assert.Equal(-1, ArtifactManager.GetCollectionGrade(set));

        artifacts.Add(set.Artifacts[^1].Clone(1));

        Assert.Equal(0, ArtifactManager.GetCollectionGrade(set));
        using var contents = Main.Instance.Get<StatManager>().CalcStat(game.Save);
        Assert.Equal(set.CollectionStats[0].Stat, Assert.Single(contents.ArtifactCollection).Value.ToFloat(), 0.0001f);

        // Higher grades add to the bonuses of lower ones.
        set.Artifacts.ForEach(static member => member.SaveData!.Grade = member.MaxGrade);
        using var grown = Main.Instance.Get<StatManager>().CalcStat(game.Save);
        Assert.Equal(set.CollectionStats.Sum(static effect => effect.Stat), grown.ArtifactCollection.Values.Sum(static value => value.ToFloat()), 0.0001f);
    }

    [Fact]
    public void Boxes_hold_something_and_fill_the_gauge_for_more_boxes()
    {
        using var game = Start(out var artifacts, out var boxes);
        boxes.Add(new ArtifactBoxItem(ArtifactBoxTier.Diamond, 50));
        Assert.Empty(boxes.OpenArtifactBox(ArtifactBoxTier.Diamond, 51));

        Assert.Equal(50, boxes.OpenArtifactBox(ArtifactBoxTier.Diamond, 50).Count);
        Assert.Contains(artifacts.Artifacts, artifact => artifact.Amount > 0 || artifact.IsActive);
        Assert.Equal(750, boxes.BoxProgress);
        Assert.True(boxes.OnIsBadge.CurrentValue);
        // Five boxes cost 300 points together: two full rounds, and four boxes of the third.
        Assert.Equal(14, boxes.GetAllBonusBoxes().Sum(box => (int)box.Amount));
        Assert.Equal((0, ArtifactBoxTier.Diamond), (boxes.BoxProgress, boxes.CurrentBonus!.Tier));

        foreach (var tier in Enum.GetValues<ArtifactBoxTier>())
            boxes.Use(new ArtifactBoxItem(tier, boxes.GetArtifactBoxCount(tier)));
        Assert.False(boxes.OnIsBadge.CurrentValue);
        game.Save.PlayData!.ArtifactBox!.BoxProgress = boxes.CurrentBonus.Goal;
        boxes.CheckBadge();
        Assert.True(boxes.OnIsBadge.CurrentValue);
    }

    [Fact]
    public void A_bonus_box_can_be_opened_at_once()
    {
        using var game = new GameStage();
        var boxes = Main.Instance.Get<ArtifactBoxManager>();
        foreach (var tier in Enum.GetValues<ArtifactBoxTier>())
            boxes.Use(new ArtifactBoxItem(tier, boxes.GetArtifactBoxCount(tier)));
        Main.Instance.Get<SaveManager>().GetSaveData().PlayData!.ArtifactBox!.BoxProgress = boxes.CurrentBonus!.Goal;
        game.Show(Injector.Create<PanelUpgradeArtifactOpen>());
        game.Tree.Press("btnChest" + Enum.GetValues<ArtifactBoxTier>().First(tier => tier != boxes.CurrentBonus.Tier));
        game.Tree.Press("btnGetBonus");
        game.Step(0.5f);
        Assert.True(game.Tree.Find<UIButton>("btnOpen").IsEnabled);
    }

    [Theory]
    [InlineData(9, 9)]
    [InlineData(10, 10)]
    [InlineData(99, 10)]
    [InlineData(250, 100)]
    public void Many_boxes_open_together(long boxCount, int opened) => Assert.Equal(opened, PanelUpgradeArtifactOpen.GetOpenAmount(boxCount));

    [Fact]
    public void The_next_grade_brings_what_was_promised()
    {
        using var game = new GameStage();
        var artifacts = Main.Instance.Get<ArtifactManager>();
        var artifact = artifacts.Artifacts.First(static artifact => artifact.IsActive && !ArtifactManager.IsMaxLevel(artifact));
        artifacts.Add(artifact.Clone(100));
        game.Items.Add(CurrencyType.ArtifactUpgradeStone, 100_000, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        game.Screens.Pop<PopupArtifactInfo>(popup => popup.SetDataReadOnly(artifact));
        game.Step(0.5f);
        Assert.False(game.Tree.Shows("btnUpgrade"));
        game.ClosePopup();
        game.Screens.Pop<PopupArtifactInfo>(popup => popup.SetData(artifact));
        game.Step(0.5f);
        var promised = game.Tree.Read("txtNextStat");
        Assert.True(game.Tree.Press("btnUpgrade"));
        game.Step(0.5f);
        Assert.Contains(promised, new[] { game.Tree.Read("txtCurrentStat"), game.Tree.Read("txtPassive") });
    }

    [Fact]
    public void Chances_add_up_and_name_every_artifact_of_the_tier()
    {
        using var game = Start(out var artifacts, out var boxes);

        Assert.All(Enum.GetValues<ArtifactBoxTier>(), tier => Assert.Equal(1, boxes.GetArtifactBoxChanceChart(tier).Sum(entry => entry.Chance), 0.0001f));
        var best = boxes.GetArtifactBoxChanceChart(ArtifactBoxTier.Diamond).Where(entry => entry.Item is { Type: ItemType.Artifact, Tier: Tier.SS });
        Assert.Equal(artifacts.GetArtifactList(Tier.SS).Count, best.Count());
    }

    [Theory]
    [InlineData(ArtifactBoxTier.Wood, CurrencyType.ArtifactUpgradeStone, 18)]
    [InlineData(ArtifactBoxTier.Bronze, CurrencyType.UpgradeStone, 20)]
    [InlineData(ArtifactBoxTier.Gold, CurrencyType.UpgradeStone, 64)]
    [InlineData(ArtifactBoxTier.Diamond, CurrencyType.Gem, 80)]
    [InlineData(ArtifactBoxTier.Bronze, CurrencyType.Gem, null)]
    public void Better_boxes_hold_more(ArtifactBoxTier tier, CurrencyType currency, int? amount)
    {
        using var game = Start(out _, out var boxes);
        Assert.Equal(amount, (int?)boxes.GetArtifactBoxChanceChart(tier).Select(static entry => entry.Item).OfType<CurrencyItem>()
            .FirstOrDefault(item => item.SubType == currency)?.Amount);
    }

    private static EconomySession Start(out ArtifactManager artifacts, out ArtifactBoxManager boxes)
    {
        var game = new EconomySession();
        Main.Instance.Register(artifacts = Injector.Create<ArtifactManager>());
        Main.Instance.Register(boxes = new ArtifactBoxManager(game.Items, artifacts));
        return game.Begin();
    }
}
