namespace Quorvane.Tests.Battle;

/// <summary>What lucky coins buy in the middle of a battle.</summary>
public sealed class LuckyCoinTests : IDisposable
{
    private readonly HeadlessGame _game = new(1);
    private readonly StageBattleManager _battle;

    public LuckyCoinTests()
    {
        _battle = _game.Start<StageBattleManager>(BattleContents.MainStage, 3);
        _game.Run(2);
    }

    private Player Hero => _game.Hero;

    [Fact]
    public void A_stat_rises_by_the_level_and_each_level_costs_more()
    {
        var attack = BattleUpgradeManager.UpgradeBaseStatData[0];
        var before = Hero.Stats.GetStat(StatType.Attack).ToDouble();
        Hero.PlayerState.CurrentLuckyCoin = 3 + 4 + 4;
        foreach (var expected in new[] { 1.02, 1.04 })
        {
            Assert.True(Hero.UpgradeStat(attack));
            Assert.Equal(expected, Hero.Stats.GetStat(StatType.Attack).ToDouble() / before, 4);
        }
        Assert.False(Hero.UpgradeStat(attack));
        Assert.Equal((4, 2), (Hero.GetLuckyCoin(false), Hero.GetUpgradeLevel(attack)));

        var multistrike = BattleUpgradeManager.UpgradeBaseStatData[^1];
        Hero.PlayerState.CurrentLuckyCoin = 100_000;
        while (Hero.UpgradeStat(multistrike))
        {
        }
        Assert.Equal(20, Hero.GetUpgradeLevel(multistrike));
        Assert.Equal(100_000 - 20 * 10 - 5 * 190, Hero.GetLuckyCoin(false));
    }

    [Fact]
    public void A_machine_runs_alone_and_failures_raise_the_chance()
    {
        var gacha = new SkillGacha(_battle);
        var (sure, rare) = (gacha.Machines[0], gacha.Machines[2]);
        Hero.PlayerState.CurrentLuckyCoin = 19;
        Assert.False(sure.RollSkill());

        Hero.PlayerState.CurrentLuckyCoin = 1000;
        Assert.True(sure.RollSkill());
        Assert.False(rare.RollSkill());
        var won = sure.WonSkill!;
        var known = Hero.Stats.SkillLevels.GetValueOrDefault(won.GetSkillKey());
        sure.Finish();
        sure.Finish();
        Assert.Equal(known + 1, Hero.Stats.SkillLevels[won.GetSkillKey()]);
        Assert.Equal((30, 19, 980), (sure.Price, sure.Remaining, Hero.GetLuckyCoin(false)));

        var fails = 0;
        while (rare.RollSkill())
        {
            fails += rare.WonSkill is null ? 1 : 0;
            rare.Finish();
        }
        Assert.Equal(0, rare.Remaining);
        Assert.Equal(0.005f * fails, rare.BonusChance, 0.0001f);

        // After ten failures the next roll always wins.
        var (even, lost) = (new SkillGachaMachine(gacha, Tier.D, 60, 0.5f), 0);
        Hero.PlayerState.CurrentLuckyCoin = 1_000_000;
        while (even.RollSkill())
        {
            even.Finish();
            if (even.WonSkill is { } skill)
                Hero.RemoveSkill(skill.GetSkillKey());
            else
                lost++;
        }
        Assert.InRange(lost, 0, 10);
    }

    [Fact]
    public void The_merchant_sells_no_potion_that_does_next_to_nothing()
    {
        var battle = _game.Start<StageBattleManager>(BattleContents.MainStage, 3);
        var (merchant, potion) = (new BattlePotionManager(battle), new PotionData(PotionData.PotionType.Stat_Penetration, 0.03f, 0));
        Assert.True(Hero.Stats.GetStat(StatType.Penetration) > 0);
        Assert.False(merchant.IsUseful(potion));
        Hero.Stats.SetBaseStat(StatType.Penetration, 0.2f);
        Assert.True(merchant.IsUseful(potion));

        var (healing, rage) = (new PotionData(PotionData.PotionType.Heal, 0.3f, 1), new PotionData(PotionData.PotionType.Rage, 0.25f, 0));
        Hero.Stats.CurrentHp = Hero.Stats.GetStat(StatType.Hp) / 2;
        Assert.True(merchant.IsUseful(healing) && merchant.IsUseful(rage));
        Hero.Stats.CurrentHp = Hero.Stats.GetStat(StatType.Hp);
        Hero.AddRageSeconds(500, false);
        Assert.False(merchant.IsUseful(healing) || merchant.IsUseful(rage));
    }

    [Fact]
    public void The_merchant_charges_the_total_once_and_the_next_wave_waits_for_him()
    {
        using var panel = new PanelStub { LeavesChoicesOpen = true };
        var battle = _game.Start<StageBattleManager>(BattleContents.MainStage, 3);
        _game.Run(2);
        Hero.PlayerState.CurrentLuckyCoin = 5000;
        var shop = new SkillShopChoice();
        battle.Choices.Add(shop);
        _game.Run(0.1f);
        Assert.Same(shop, battle.Choices.Current);
        var wave = battle.BattleWaveLevel;
        var price = shop.GetPrice(shop.Offer[0]) + shop.GetPrice(shop.Offer[1]);
        Assert.True(shop.Toggle(shop.Offer[0]) && shop.Toggle(shop.Offer[1]));
        Assert.False(shop.Refresh());
        // Marked skills reserve their coins.
        Hero.PlayerState.CurrentLuckyCoin = price;
        Assert.False(shop.UsePotion(0));
        Hero.PlayerState.CurrentLuckyCoin = price + shop.GetPrice(shop.Offer[2]) - 1;
        Assert.False(shop.Toggle(shop.Offer[2]));
        Hero.PlayerState.CurrentLuckyCoin = 5000;
        shop.BuySkill();
        Assert.Equal(5000 - price, shop.Coins);
        Assert.Equal((0, true), (shop.TotalPrice, shop.IsBought(shop.Offer[1])));

        Assert.Equal(10, shop.PotionShop.GetPotionRefreshPrice());
        price += BattlePotionManager.GetPotionPrice(shop.Potions[0]!.Tier);
        Assert.True(shop.UsePotion(0));
        Assert.False(shop.UsePotion(0));
        Assert.Equal(8, shop.PotionShop.GetPotionRefreshPrice());
        Assert.True(shop.RefreshPotions());
        Assert.Equal(10, shop.PotionShop.GetPotionRefreshPrice());
        Assert.True(shop.Refresh() && shop.Refresh());
        Assert.Equal(5000 - price - 8 - 20 - 30, shop.Coins);

        Hero.PlayerState.CurrentLuckyCoin = 0;
        Assert.False(shop.Toggle(shop.Offer[2]));
        Assert.Equal(wave, battle.BattleWaveLevel);
        shop.Close();
        Assert.Equal(wave + 1, battle.BattleWaveLevel);
    }

    [Theory]
    [InlineData(Tier.D, 20, 29)]
    [InlineData(Tier.B, 40, 59)]
    [InlineData(Tier.A, 80, 118)]
    public void Skills_cost_more_in_later_waves(Tier tier, int first, int later)
    {
        var shop = new SkillShopChoice { Battle = _battle };
        var skill = new SkillData { Tier = (int)tier };
        Assert.Equal(first, shop.GetPrice(skill));
        _battle.BattleWaveLevel = 10;
        Assert.Equal(later, shop.GetPrice(skill));
    }

    [Fact]
    public void No_merchant_comes_to_a_hero_without_coins()
    {
        var wave = _battle.BattleWaveLevel;
        Hero.PlayerState.CurrentLuckyCoin = 0;
        _battle.Choices.Add(new SkillShopChoice());
        _game.Run(0.05f);
        Assert.Equal(wave + 1, _battle.BattleWaveLevel);
    }

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(1, 0, 27)]
    [InlineData(9, 0, 30)]
    [InlineData(0, 255, 25)]
    [InlineData(9, 9999, 60)]
    public void Defeats_and_purchases_bring_luck_with_cards(int fails, int points, int luck)
    {
        _game.Stages.Record!.FailCount = fails;
        _game.Items.Add(CurrencyType.InAppPoint, points, ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.EndGameReward);
        Assert.Equal(luck, _battle.SkillManager.CreateSkillCardPickContext(Hero).LuckyPoint - Hero.GetLuckyCoin(false));
        // Without luck, a beginner gets only tier 1 cards.
        Assert.Equal(luck == 0, Enumerable.Range(0, 1000).All(_ => SkillManager.GetRandomTier(0, luck) == 1));
    }

    [Fact]
    public void The_wheel_gives_the_best_skills_least_often()
    {
        using var panel = new PanelStub { LeavesChoicesOpen = true };
        var battle = _game.Start<StageBattleManager>(BattleContents.MainStage, 3);
        _game.Run(2);
        List<int> won = [];
        for (var turn = 0; turn < 300; turn++)
        {
            var wheel = new RouletteChoice();
            battle.Choices.Add(wheel);
            _game.Run(0.02f);
            Assert.Equal(wheel.WinnerIndices.Distinct(), wheel.WinnerIndices);
            Assert.InRange(wheel.WinnerIndices.Count, 1, 3);
            won.AddRange(wheel.WinnerIndices.Select(winner => wheel.Skills[winner].Tier));
            wheel.Close();
        }

        Assert.True(won.Count(static tier => tier == (int)Tier.D) > 4 * won.Count(static tier => tier >= (int)Tier.SS));
        // This many coins guarantee luck.
        Hero.PlayerState.CurrentLuckyCoin = 100_000_000;
        Assert.All(Enumerable.Range(0, 9), _ =>
        {
            var wheel = new RouletteChoice { Battle = battle };
            Assert.True(wheel.Prepare() && wheel.WinnerIndices.Count > 1);
        });
    }

    [Fact]
    public void Rare_potions_are_rare()
    {
        var tiers = Enumerable.Range(0, 1000).CountBy(static _ => BattlePotionManager.CreatePotion().Tier).ToDictionary();
        Assert.InRange(tiers[0], 640, 760);
        Assert.InRange(tiers[2], 60, 140);
    }

    [Theory]
    [InlineData(PotionData.PotionType.Stat_Attack)]
    [InlineData(PotionData.PotionType.Stat_Hp)]
    [InlineData(PotionData.PotionType.Rage)]
    [InlineData(PotionData.PotionType.Heal)]
    [InlineData(PotionData.PotionType.AllStun)]
    [InlineData(PotionData.PotionType.Random)]
    public void A_potion_does_what_it_says(PotionData.PotionType type)
    {
        Hero.Stats.CurrentHp = Hero.Stats.GetStat(StatType.Hp) / 2;
        _game.Run(3);
        double Measure() => type switch
        {
            PotionData.PotionType.Stat_Attack => Hero.Stats.GetStat(StatType.Attack).ToDouble(),
            PotionData.PotionType.Stat_Hp => Hero.Stats.GetStat(StatType.Hp).ToDouble(),
            PotionData.PotionType.Rage => Hero.GetRageShare(),
            PotionData.PotionType.Heal => Hero.Stats.CurrentHp.ToDouble(),
            PotionData.PotionType.AllStun => _battle.Enemies.Count(static enemy => enemy.HasCC(SkillEffectName.Debuff_Stun)),
            _ => Hero.Stats.SkillLevels.Values.Sum(),
        };
        var before = Measure();
        new BattlePotionManager(_battle).Drink(new PotionData(type, 0.3f, 0));
        Assert.True(Measure() > before, $"{before} became {Measure()}");
        if (type is PotionData.PotionType.Stat_Attack or PotionData.PotionType.Stat_Hp)
            Assert.Equal(1.3, Measure() / before, 0.01);
    }

    [Fact]
    public void A_random_skill_is_none_the_merchant_sells()
    {
        var onSale = _battle.SkillManager.GetSkillCards(Hero, new SkillCardRequest(Hero, 30) { IgnoresLevel = true });
        var known = Hero.OwnSkills.Keys.ToList();
        new BattlePotionManager(_battle).Drink(new PotionData(PotionData.PotionType.Random, 0, 2), onSale);
        Assert.DoesNotContain(Assert.Single(Hero.OwnSkills.Keys.Except(known)), onSale.Select(static skill => skill.GetSkillKey()));
    }

    [Fact]
    public void A_stun_potion_drunk_on_an_empty_field_hits_the_next_enemies()
    {
        _battle.KillAllMonster(false);
        new BattlePotionManager(_battle).Drink(new PotionData(PotionData.PotionType.AllStun, 5, 1));
        _game.Run(20, () => _battle.GetAliveEnemyCount() > 2);
        _game.Run(0.05f);
        Assert.All(_battle.Enemies, static enemy => Assert.True(enemy.HasCC(SkillEffectName.Debuff_Stun)));
    }

    public void Dispose() => _game.Dispose();
}
