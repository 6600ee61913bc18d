namespace Quorvane.Tests.Battle;

public class ChoiceTests
{
    [Fact]
    public void Choices_open_one_by_one_and_pause_the_battle()
    {
        using var game = new HeadlessGame(1);
        using var panel = new PanelStub { LeavesChoicesOpen = true };
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, 1);
        game.Run(1);
        var (first, second, urgent, empty) = (new TestChoice(), new TestChoice(), new TestChoice(), new TestChoice { IsEmpty = true });
        battle.Choices.Add(first);
        battle.Choices.Add(second);
        battle.Choices.Add(urgent, isPrimary: true);
        battle.Choices.Add(empty, isPrimary: true);

        List<BattleChoice?> opened = [];
        for (var i = 0; i < 3; i++)
        {
            game.Run(1);
            Assert.True(battle.IsBattleStop());
            var now = game.World.Time;
            game.Run(1);
            Assert.Equal(now, game.World.Time);
            opened.Add(battle.Choices.Current);
            battle.Choices.Current!.Close();
        }

        Assert.Equal([urgent, first, second], opened);
        game.Run(1);
        Assert.Equal(1, game.World.TimeScale);
        Assert.False(battle.IsBattleStop());
    }

    [Theory]
    [InlineData(DropItemType.BossSkillBox_0, typeof(SkillBookChoice), Tier.A)]
    [InlineData(DropItemType.BossSkillBox_1, typeof(SkillBookChoice), Tier.SSS)]
    [InlineData(DropItemType.Roulette, typeof(RouletteChoice), Tier.None)]
    public void A_wheel_turns_and_a_book_offers_skills_of_its_tier(DropItemType find, Type choice, Tier tier)
    {
        using var game = new HeadlessGame(1);
        using var panel = new PanelStub { LeavesChoicesOpen = true };
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, 1);
        battle.DropItem(find, Vector3.Zero, 1, true, true);
        game.Run(5, () => battle.Choices.Current is not null);
        Assert.Equal((choice, tier), (battle.Choices.Current?.GetType(), (battle.Choices.Current as SkillBookChoice)?.Tier ?? Tier.None));
    }

    [Fact]
    public void Permanent_gains_help_in_every_battle()
    {
        using var game = new HeadlessGame(1);
        foreach (var ability in (ItemAbility[])[new(AbilityType.SkillReroll, 2), new(AbilityType.BattleLuckyCoin, 0.5f)])
            game.Items.Add(ability, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, 1);
        Assert.Equal((2, 0.5f), (battle.CardAllowance.Rerolls, battle.LuckyCoinBonus));
    }

    [Fact]
    public void Dealing_new_cards_clears_the_selection()
    {
        using var game = new HeadlessGame(1);
        using var panel = new PanelStub { LeavesChoicesOpen = true };
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, 1);
        var choice = new SkillCardChoice(SelectType.Free) { SelectCount = 2 };
        battle.Choices.Add(choice);
        game.Run(5, () => battle.Choices.Current == choice);
        Assert.True(choice.Toggle(choice.Cards[0]) && choice.Deal());
        Assert.Empty(choice.Selected);
    }

    [Fact]
    public void A_lucky_card_is_announced_with_its_cards_and_not_with_the_augments_before_them()
    {
        using var game = new HeadlessGame(1);
        using var panel = new PanelStub { LeavesChoicesOpen = true };
        game.Items.Add(new ItemAbility(AbilityType.PreSkillSelect, 1), ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, 1);
        battle.Choices.Clear();
        game.Run(0.1f);
        (game.Hero.PlayerState.Level, game.Hero.PlayerState.CurrentLuckyCoin) = (9, 1_000_000);
        game.Hero.LevelUp();
        game.Run(1);
        Assert.IsType<AugmentChoice>(battle.Choices.Current);
        Assert.DoesNotContain("luck", panel.Shown);
        battle.Choices.Current.Close();
        game.Run(1);
        Assert.Equal(4, Assert.IsType<SkillCardChoice>(battle.Choices.Current).Cards.Count);
        Assert.Contains("luck", panel.Shown);
    }

    [Fact]
    public void An_augment_that_was_rerolled_doesnt_come_back()
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, 1);
        for (var turn = 0; turn < 100; turn++)
        {
            var choice = new AugmentChoice(isFirstPick: false) { Battle = battle };
            Assert.True(choice.Prepare());
            var shown = choice.Offer.ToList();
            for (var slot = 0; slot < 3; slot++)
            {
                choice.Reroll(slot);
                shown.Add(choice.Offer[slot]);
            }
            Assert.Equal(6, shown.Distinct().Count());
        }
    }

    [Fact]
    public void Even_the_first_chapter_offers_no_augment_twice()
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, 0);
        for (var offer = 0; offer < 3; offer++)
        {
            var choice = new AugmentChoice(isFirstPick: false) { Battle = battle };
            Assert.True(choice.Prepare());
            Assert.Equal(3, choice.Offer.Count);
            Assert.DoesNotContain(choice.Offer, augment => game.Hero.GetSkillController(augment) is not null);
            choice.Take(choice.Offer[0]);
        }
    }

    /// <summary>Otherwise he could leave for free and come back until he likes them.</summary>
    [Fact]
    public void The_first_augments_stay_the_same_until_the_player_spends_energy()
    {
        using var game = new HeadlessGame(1);
        var first = Offer();
        Assert.Equal(first, Offer());
        game.Items.Use(CurrencyType.Energy, 5, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        Assert.NotEqual(first, Offer());

        List<SkillName> Offer()
        {
            var choice = new AugmentChoice(isFirstPick: true) { Battle = game.Start<StageBattleManager>(BattleContents.MainStage, 1) };
            Assert.True(choice.Prepare());
            return choice.Offer;
        }
    }

    [Fact]
    public void Taking_all_cards_is_taught_once_and_stays_possible()
    {
        using var game = new HeadlessGame(1);
        var first = CreateChoice();
        Assert.Equal((true, false), (first.IsGuidedTakeAll, first.CanTakeAll));
        Assert.Equal([true, true, false], Enumerable.Range(0, 3).Select(_ => first.TakeAll()));
        first.Battle.GoHome();
        game.Run(1);
        var second = CreateChoice();
        Assert.Equal((false, true, true), (second.IsGuidedTakeAll, second.CanTakeAll, second.IsBestOffer));

        // He may also pick one of the best cards, offered once.
        Assert.True(second.Deal() && second.Toggle(second.Cards[0]));
        second.Apply();
        Assert.False(second.IsBestOffer);

        SkillCardChoice CreateChoice()
        {
            var battle = game.Start<StageBattleManager>(BattleContents.MainStage, 1);
            game.Hero.PlayerState.Level = 10;
            return new SkillCardChoice(SelectType.Levelup) { Battle = battle };
        }
    }

    /// <summary>Until then a sign at the edge of the screen points to it.</summary>
    [Fact]
    public void An_augment_on_the_field_can_be_found_until_it_is_taken()
    {
        using var game = new HeadlessGame(1);
        using var panel = new PanelStub { LeavesChoicesOpen = true };
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, 1);
        battle.DropItem(DropItemType.Augment, Vector3.Zero, 1, true, true);
        Assert.Single(battle.AugmentTokens);
        game.Run(5, () => battle.Choices.Current is AugmentChoice);
        Assert.Empty(battle.AugmentTokens);
    }

    private sealed class TestChoice : BattleChoice
    {
        public bool IsEmpty { get; init; }

        public override void Decide()
        {
        }

        protected internal override bool Prepare() => !IsEmpty;
    }
}
