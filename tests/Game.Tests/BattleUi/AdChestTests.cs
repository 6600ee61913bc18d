using Quorvane.Tests.Ui;

namespace Quorvane.Tests.BattleUi;

public sealed class AdChestTests
{
    [Fact]
    public void A_chest_circles_the_hero_for_a_minute_and_opens_only_while_the_battle_runs()
    {
        using var stage = new Stage();
        var watched = new WatchedBattle(3);
        watched.RunUntil(() => watched.Battle.IsBattleStart && watched.Battle.Choices is { Count: 0, Current: null }, 20);
        watched.Panel.ShowAdChest();
        watched.Run(57);
        stage.Show(watched.Screen);
        Assert.True(stage.Tree.Shows("adChest"));

        watched.IsHeld = true;
        stage.Tree.Press("adChest");
        Assert.True(stage.Tree.Shows("adChest"));
        watched.IsHeld = false;
        stage.Tree.Press("adChest");
        stage.Step(0.2f);
        Assert.False(stage.Tree.Shows("adChest"));
        Assert.True(stage.Tree.Shows("btnAD"));
        Assert.True(watched.Battle.IsBattlePause);
    }

    [Theory]
    [InlineData(AdRewardType.Battle_Heal)]
    [InlineData(AdRewardType.Battle_Luck)]
    [InlineData(AdRewardType.Battle_EXP)]
    [InlineData(AdRewardType.AD_AttackBuff)]
    [InlineData(AdRewardType.AD_SpeedBuff)]
    public void A_chest_gives_what_it_shows(AdRewardType type)
    {
        using var stage = new Stage();
        var watched = new WatchedBattle(3, 1);
        watched.Run(4);
        stage.Show(watched.Screen);
        var hero = watched.Game.Hero;
        hero.Stats.CurrentHp = hero.Stats.GetStat(StatType.Hp) / 2;
        // With a small bonus he lacks a fraction of a point, too.
        hero.Stats.SetBaseStat(StatType.ExpGain, 0.03f);
        hero.PlayerState.CurrentExp = 1.03f;
        var before = Measure();
        stage.Screens.Pop(new PopupBattleShowAd(watched.Battle, type));
        stage.Step(0.5f);
        stage.Tree.Press("btnAD");
        stage.Step(type is AdRewardType.Battle_Luck or AdRewardType.Battle_EXP ? 4 : 0.1f);
        Assert.Equal(1, Measure() - before, type is AdRewardType.Battle_Heal ? 0.05 : 0.001);

        double Measure() => type switch
        {
            AdRewardType.Battle_Heal => hero.Stats.HealthShare / 0.3,
            AdRewardType.Battle_Luck => hero.PlayerState.CurrentLuckyCoin / 30.0,
            AdRewardType.Battle_EXP => hero.PlayerState.Level,
            _ => hero.GetSkillController(Enum.Parse<SkillName>(type.ToString())) is null ? 0 : 1,
        };
    }

    [Theory]
    [InlineData(0.4, true)]
    [InlineData(0.6, false)]
    public void Chests_heal_only_those_who_need_it(float health, bool mayHeal)
    {
        using var stage = new Stage();
        var watched = new WatchedBattle(3);
        watched.RunUntil(() => watched.Battle.IsBattleStart && watched.Battle.Choices is { Count: 0, Current: null }, 20);
        stage.Show(watched.Screen);
        var stats = watched.Game.Hero.Stats;
        stats.CurrentHp = health * stats.GetStat(StatType.Hp);
        var offers = new HashSet<string>();
        for (var chest = 0; chest < 40; chest++)
        {
            watched.Panel.ShowAdChest();
            stage.Step(0.02f);
            stage.Tree.Press("adChest");
            offers.Add(stage.Tree.Read("txtRewardDesc"));
            stage.Screens.CloseAllPopup();
        }
        Assert.Equal((4 + (mayHeal ? 1 : 0), mayHeal), (offers.Count, offers.Contains(Lang.K.main_battle_heal(30))));
    }

    [Fact]
    public void An_ignored_chest_leaves()
    {
        using var stage = new Stage();
        var watched = new WatchedBattle(3);
        watched.RunUntil(() => watched.Battle.IsBattleStart && watched.Battle.Choices is { Count: 0, Current: null }, 20);
        watched.Panel.ShowAdChest();
        watched.Run(100);
        stage.Show(watched.Screen);
        Assert.False(stage.Tree.Shows("adChest"));
    }
}
