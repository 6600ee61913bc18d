namespace Quorvane.Tests.Core;

public class MasteryDataTests
{
    [Fact]
    public void A_row_is_read_and_priced()
    {
        var node = DataConvertManager.JsonToObject<MasteryData>("""
            { "Key": 4, "Stat": { "StatType": "Attack", "SkillName": "None" }, "BaseStat": 0.5, "MaxLevel": 5, "Price": 10,
              "CalcType": "Multiplier", "Tag": "Core", "ParentsIndex": [1, 2] }
            """)!;
        node.SetSaveData(new() { Level = 3 });

        Assert.Equal((4, MasteryStatType.Stat, MasteryTag.Core), (node.Index, node.Stat.Type, node.Tag));
        Assert.Equal([1, 2], node.ParentsIndex);
        Assert.Equal((1.5f, 40, 60, 150), (node.GetStat(), node.GetPrice(), node.GetTotalPrice(3), node.GetTotalPrice(9)));
        Assert.Equal((60, 3), (node.Reset(resetLevel: false), node.GetLevel()));
        Assert.Equal((60, 0), (node.Reset(resetLevel: true), node.GetLevel()));
    }

    [Theory]
    [InlineData(MasteryTag.Normal, 5, MasteryTag.Core, 4, false)]
    [InlineData(MasteryTag.Core, 5, MasteryTag.Normal, 1, true)]
    [InlineData(MasteryTag.Normal, 1, MasteryTag.Core, 5, false)]
    [InlineData(MasteryTag.Normal, 5, MasteryTag.Normal, 5, true)]
    public void A_normal_node_opens_by_the_first_parent_that_decides(MasteryTag first, int firstLevel, MasteryTag second, int secondLevel, bool isOpen)
    {
        var node = Node(3, MasteryTag.Normal, 0);
        node.AddParent(Node(1, first, firstLevel));
        node.AddParent(Node(2, second, secondLevel));

        Assert.Equal(isOpen, node.CheckAvailable());
    }

    [Theory]
    [InlineData(12, true)]
    [InlineData(13, false)]
    public void Levels_above_count_once_however_they_are_reached(int needed, bool isOpen)
    {
        var (root, left, right, node) = (Node(1, default, 4), Node(2, default, 3), Node(3, default, 5), Node(4, default, 0, needed));
        left.AddParent(root);
        right.AddParent(root);
        node.AddParent(left);
        node.AddParent(right);

        Assert.Equal(isOpen, node.CheckAvailable());
    }

    [Fact]
    public void An_upgrade_tier_counts_the_steps_below_it()
    {
        var limits = new Dictionary<UpgradeTierType, int> { [UpgradeTierType.Bronze] = 5, [UpgradeTierType.Silver] = 5, [UpgradeTierType.Gold] = 10 };

        Assert.Equal(13, new UpgradeTierInfo(UpgradeTierType.Gold, 3).GetTotalMinorTier(limits));
        Assert.Equal(1, new UpgradeTierInfo().GetTotalMinorTier(limits));
    }

    private static MasteryData Node(int index, MasteryTag tag, int level, int minUnlockLevel = 0)
    {
        var node = new MasteryData(index, new(StatType.Attack, SkillName.None), 1f, 0, minUnlockLevel, 5, 10, CalcType.Fixed, tag, null);
        node.SetSaveData(new() { Level = level });
        return node;
    }
}
