using Quorvane.Tests.Economy;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Progression;

public class MasteryManagerTests
{
    [Fact]
    public void A_tree_unlocks_node_by_node_and_one_core_blocks_the_others_in_its_row()
    {
        using var game = Start(out var mastery);
        var tree = mastery.Trees[0].Nodes;
        Assert.False(mastery.MasteryUp(tree[0]));
        Assert.Equal(CurrencyType.MasteryPotion, game.ShownNotices.All[^1]);
        game.Give(CurrencyType.MasteryPotion, 100);
        Assert.True(mastery.OnIsBadge.CurrentValue);

        Assert.False(mastery.MasteryUp(tree[1]));
        Learn(mastery, tree[0], tree[1]);
        Assert.True(mastery.CanLevelUp(tree[3]) && mastery.CanLevelUp(tree[4]));
        Assert.Equal(tree[3].Grade, mastery.Trees[0].FindAffordable(100)!.Grade);
        Learn(mastery, tree[3]);
        Assert.True(mastery.IsCoreBlocked(tree[4]));
        Assert.False(mastery.MasteryUp(tree[4]));

        Assert.Equal(85, game.Items.Get(CurrencyType.MasteryPotion));
        Assert.Equal(0.3, StatCalculator.GetStat(StatType.Attack_Mult).ToDouble(), 0.0001);
        Assert.Equal([SkillName.Sword_Parrying], HeroLoadouts.OfPlayer().MasterySkills);
    }

    [Fact]
    public void A_reset_includes_the_nodes_it_locks_and_refunds_every_potion()
    {
        using var game = Start(out var mastery);
        var tree = mastery.Trees[2].Nodes;
        game.Give(CurrencyType.MasteryPotion, 100);
        Learn(mastery, tree[0], tree[1], tree[2], tree[4], tree[6]);
        Assert.Equal(30, HeroLoadouts.OfPlayer().MasteryPoints[SkillAttribute.Fire]);

        // The core stays open through the other node of its row.
        Assert.Equal(5, mastery.ResetMastery(tree[1]));
        Assert.Equal(1, tree[4].GetLevel());

        Assert.Equal(25, mastery.ResetMastery(tree[0]));
        Assert.All(tree, node => Assert.Equal(0, node.GetLevel()));
        Assert.Equal(0, StatCalculator.GetStat(StatType.Fire_AttributeDamage).ToFloat());
        Assert.Equal(0, mastery.ResetMastery(tree[0]));
        Assert.Equal(100, game.Items.Get(CurrencyType.MasteryPotion));
    }

    [Fact]
    public void The_last_node_needs_enough_levels_and_its_price_rises()
    {
        using var game = Start(out var mastery);
        var fire = mastery.Trees[2].Nodes;
        game.Give(CurrencyType.MasteryPotion, 100);
        Learn(mastery, fire[0], fire[1], fire[4], fire[2], fire[3]);
        while (fire[6].GetLevel() < fire[6].MaxLevel - 1)
            Assert.True(mastery.MasteryUp(fire[6]));
        Assert.False(mastery.MasteryUp(fire[8]), "Unlocked by 25 levels, though neither parent is full.");
        Learn(mastery, fire[6]);
        mastery.ResetMastery(fire[3]);
        Assert.True(mastery.MasteryUp(fire[3]) && mastery.MasteryUp(fire[3]));
        Assert.False(mastery.CanLevelUp(fire[8]), "Unlocked by 23 of 24 levels.");
        Assert.True(mastery.MasteryUp(fire[3]) && mastery.CanLevelUp(fire[8]));
        Learn(mastery, fire[3]);
        var potions = game.Items.Get(CurrencyType.MasteryPotion);

        Assert.True(mastery.MasteryUp(fire[8]) && mastery.MasteryUp(fire[8]) && mastery.MasteryUp(fire[8]));
        Assert.Equal(potions - 1 - 2 - 3, game.Items.Get(CurrencyType.MasteryPotion));

        // The core between them stays open through the third node of its row.
        Learn(mastery, fire[7]);
        mastery.ResetMastery(fire[1]);
        mastery.ResetMastery(fire[2]);
        Assert.Equal((1, 0), (fire[4].GetLevel(), fire[8].GetLevel()));

        mastery.ResetMastery(fire[0]);
        Assert.Equal(100, game.Items.Get(CurrencyType.MasteryPotion));
    }

    [Fact]
    public void Every_tree_can_be_learned_to_its_last_row_and_drawn()
    {
        using var game = Start(out var mastery);
        game.Give(CurrencyType.MasteryPotion, 10_000);
        foreach (var nodes in mastery.Trees.Select(tree => tree.Nodes))
        {
            Assert.Equal(nodes.Select(node => node.Grade).Distinct(), Enumerable.Range(0, nodes[^1].Grade + 1));
            Assert.All(nodes.GroupBy(node => node.Grade), row => Assert.InRange(row.Count(), 1, 4));
            Assert.All(nodes, node => Assert.Equal(node.ParentsIndex.Count, node.Parents.Count));

            foreach (var node in nodes)
            {
                while (mastery.MasteryUp(node))
                {
                }
            }
            Assert.Equal(nodes[^1].MaxLevel, nodes[^1].GetLevel());
        }
        Assert.False(mastery.OnIsBadge.CurrentValue, "Nodes blocked by another core show a badge.");
    }

    private static void Learn(MasteryManager mastery, params MasteryData[] nodes)
    {
        foreach (var node in nodes)
        {
            while (!node.IsMaxLevel())
                Assert.True(mastery.MasteryUp(node));
        }
    }

    private static EconomySession Start(out MasteryManager mastery)
    {
        var game = new EconomySession();
        mastery = Injector.Create<MasteryManager>();
        Main.Instance.Register(mastery);
        return game.Begin();
    }
}
