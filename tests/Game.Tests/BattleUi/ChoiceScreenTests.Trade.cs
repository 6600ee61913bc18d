using Quorvane.Tests.Ui;
using SkiaSharp;

namespace Quorvane.Tests.BattleUi;

// What is bought, sold, exchanged or won.
public sealed partial class ChoiceScreenTests
{
    [Fact]
    public void Rerolls_for_advertisements_run_out()
    {
        var choice = Open(new SkillCardChoice(SelectType.Levelup));
        for (var left = CardAllowance.MaxAdRerolls; left > 0; left--)
        {
            _stage.Step(3);
            var cards = choice.Cards;
            Assert.True(Tree.Press("btnRefreshSkillAD"));
            Assert.NotSame(cards, choice.Cards);
        }
        _stage.Step(3);
        var last = choice.Cards;
        Tree.Press("btnRefreshSkillAD");
        Assert.Same(last, choice.Cards);
    }

    [Theory]
    [InlineData("btnRefreshSkillAD")]
    [InlineData("btnGetAllSkills")]
    public void A_button_that_is_used_up_looks_disabled_and_says_why(string button)
    {
        (Battle.CardAllowance.AdRerolls, Battle.CardAllowance.TakeAlls) = (0, 0);
        Open(new SkillCardChoice(SelectType.Levelup));
        _stage.Step(3);
        Assert.False(Tree.Press(button));
        Assert.Equal((ButtonKind.NotYet, Lang.K.main_soldout_ad), (Tree.Find<UIButton>(button).Kind, Tree.Read("ToastArea/txtMessage")));
    }

    /// <summary>Without the animation, the button is back before the second click.</summary>
    [Theory]
    [InlineData("btnRefreshSkill", 3)]
    [InlineData("btnRefreshSkillAD", 0)]
    public void A_double_click_uses_one_reroll(string button, int freeRerolls)
    {
        Battle.CardAllowance.Rerolls = freeRerolls;
        Open(new SkillCardChoice(SelectType.Levelup));
        Assert.True(Tree.Press("toggleSkip"));
        _stage.Step(0.5f);
        Assert.True(Tree.Press(button));
        _stage.Step(0.2f);
        Tree.Press(button);
        Assert.Equal(freeRerolls + CardAllowance.MaxAdRerolls - 1, Battle.CardAllowance.Rerolls + Battle.CardAllowance.AdRerolls);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_scroll_is_kept_unless_it_is_sold_in_time(bool isSold)
    {
        Hero.PlayerState.CurrentLuckyCoin = 50;
        _stage.Step(0.1f);
        Assert.True(Tree.Press("btnBuyScroll"));
        _stage.Step(0.2f);
        var choice = (SkillCardChoice)Battle.Choices.Current!;
        var (skill, price) = (choice.Cards[0], choice.SellPrice);
        var known = Hero.Stats.SkillLevels.GetValueOrDefault(skill.GetSkillKey());
        if (isSold)
            Tree.Press("btnSell");
        _stage.Step(3);

        Assert.Equal(30 + (isSold ? price : 0), Hero.GetLuckyCoin(false));
        Assert.Equal(known + (isSold ? 0 : 1), Hero.Stats.SkillLevels.GetValueOrDefault(skill.GetSkillKey()));
        Assert.Equal("30", Tree.Read("txtBuyScrollPrice"));
        Assert.Equal(!isSold, Tree.Shows("PopupBattleShowSkill"));
    }

    [Fact]
    public void There_is_time_to_sell_a_scroll()
    {
        Hero.PlayerState.CurrentLuckyCoin = 50;
        _stage.Step(0.1f);
        Assert.True(Tree.Press("btnBuyScroll"));
        _stage.Step(0.1f);
        var frames = 0;
        for (; Battle.Choices.Current is SkillCardChoice; _stage.Step(1 / 60f))
            frames += Tree.ClickPointOf(Tree.Find<Button>("btnSell")) is null ? 0 : 1;
        Assert.InRange(frames, 60, 300);
    }

    [Fact]
    public void Each_scroll_costs_more_even_while_earlier_ones_wait()
    {
        Roll(coins: 90);
        Assert.True(Tree.Press("btnBuyScroll"));
        Assert.True(Tree.Press("btnBuyScroll"));
        Assert.Equal(90 - 20 - 20 - 30, Hero.GetLuckyCoin(false));
    }

    [Fact]
    public void Toasts_in_a_battle_cover_nothing_for_sale()
    {
        Tree.Press("luckyCoin");
        _stage.Step(0.1f);
        UIManager.Instance.PopToastMessage("Too dear.");
        _stage.Step(0.1f);
        Assert.True(Tree.Find<Node>("ToastArea").RectOnCanvas().Bottom < Tree.Find<Node>("coinMarket").RectOnCanvas().Top);
    }

    [Fact]
    public void Coins_raise_a_stat_and_its_price()
    {
        Hero.PlayerState.CurrentLuckyCoin = 20;
        Tree.Press("luckyCoin");
        Tree.Press("tabBaseStats");
        _stage.Step(0.1f);
        var attack = Hero.Stats.GetStat(StatType.Attack);
        Tree.Press("btnUpgradeAttack_Mult");
        Tree.Press("btnUpgradeAttack_Mult");
        _stage.Step(0.1f);
        Assert.Equal((20 - 3 - 4, "5"), (Hero.GetLuckyCoin(false), Tree.Read("btnUpgradeAttack_Mult/txtPrice")));
        Assert.Equal(StatCategory.FormatValue(StatType.Attack_Mult, 0.04f),
            ((Label)Tree.Find<Node>("btnUpgradeAttack_Mult").Parent!.Find("txtStatValue")!).Text);
        Assert.True(Hero.Stats.GetStat(StatType.Attack) > attack);
    }

    [Fact]
    public void An_augment_can_be_rerolled_once()
    {
        var choice = Open(new AugmentChoice(false));
        _stage.Step(1);
        var offer = choice.Offer[0];
        var clickPoint = Tree.ClickPointOf(Tree.Find<Button>("augment0/btnRefreshSkill"))!.Value;
        Assert.True(Tree.Press("augment0/btnRefreshSkill"));
        Assert.NotEqual(offer, choice.Offer[0]);
        _stage.Step(1);
        Assert.False(Tree.Shows("augment0/btnRefreshSkill"));

        // Clicking where the button was doesn't take the augment.
        Tree.Pointer.Press(clickPoint);
        Tree.Pointer.Release(clickPoint);
        _stage.Step(1);
        Assert.Same(choice, Battle.Choices.Current);

        Tree.Press("augment0");
        _stage.Step(1);
        Assert.NotNull(Hero.GetSkillController(choice.Offer[0]));
    }

    [Fact]
    public void A_double_click_rerolls_an_augment_and_takes_none()
    {
        var choice = Open(new AugmentChoice(false));
        _stage.Step(1);
        var clickPoint = Tree.ClickPointOf(Tree.Find<Button>("augment0/btnRefreshSkill"))!.Value;
        for (var click = 0; click < 2; click++)
        {
            Tree.Pointer.Press(clickPoint);
            Tree.Pointer.Release(clickPoint);
            _stage.Step(0.2f);
        }
        _stage.Step(1);
        Assert.Same(choice, Battle.Choices.Current);
    }

    [Fact]
    public void A_double_click_opens_or_marks_like_a_single_one()
    {
        Hero.AddSkill(SkillName.Meteor, 1);
        Hero.Stats.SetBaseStat(StatType.Defence, 0.2f);
        _stage.Step(0.1f);
        DoubleClick("btnAttack");
        Assert.Equal(StatType.Attack.GetStatName(), Tree.Read("PopupTooltip/txtName"));
        DoubleClick("btnDefence");
        Assert.Equal(StatType.Defence.GetStatName(), Tree.Read("PopupTooltip/txtName"));
        UIManager.Instance.GoBack();
        _stage.Step(1);
        DoubleClick("skillSlot");
        Assert.Equal(SkillName.Meteor.GetSkillName(), Tree.Read("PopupTooltip/txtName"));
        UIManager.Instance.GoBack();
        _stage.Step(1);
        DoubleClick("luckyCoin");
        Assert.True(Tree.Shows("coinMarket"));

        Hero.PlayerState.CurrentLuckyCoin = 500;
        var shop = Open(new SkillShopChoice());
        _stage.Step(1);
        DoubleClick("offer1");
        Assert.True(shop.IsMarked(shop.Offer[1]));
    }

    [Fact]
    public void The_wheel_gives_what_it_had_drawn()
    {
        var choice = Open(new RouletteChoice());
        var won = choice.Skills[choice.WinnerIndices[0]].GetSkillKey();
        var known = Hero.Stats.SkillLevels.GetValueOrDefault(won);
        var recorder = new SoundRecorder();
        SFXManager.Instance.Attach(recorder);
        Assert.True(Tree.Press("btnSpin"));
        Assert.False(Tree.Shows("btnRecoveryHp"));
        _stage.Step(2 + choice.WinnerIndices.Count + 0.1f);
        var pointed = Tree.Root.All().OfType<UIButton>()
            .Where(static slot => slot.Name.StartsWith("skill", StringComparison.Ordinal) && slot.IsIn(UIManager.Instance.GetTopPopup()))
            .MinBy(static slot => slot.RectOnCanvas().MidY);
        Assert.Equal("skill" + won, pointed?.Name);
        Assert.Equal(["peg", "success"], recorder.Played.TakeLast(2));
        _stage.Step(1 + 0.1f * choice.WinnerIndices.Count);
        Assert.True(Hero.Stats.SkillLevels[won] > known || known > 0);
        Assert.True(Tree.Shows("PopupBattleShowSkill"));
    }

    /// <summary>More than three flashes a second over a quarter of the view can cause seizures.</summary>
    [Fact]
    public void The_wheel_does_not_flash_while_it_spins()
    {
        const int cells = 32;
        const float change = 0.1f;
        var choice = Open(new RouletteChoice());
        _stage.Step(1);
        var wheel = Tree.Root.All().OfType<CircularObjectLayout>().First().RectOnCanvas();
        var (turningPoints, directions, turns) = (new float[cells * cells], new int[cells * cells], new int[cells * cells]);
        using var picture = new SKBitmap(cells, cells);
        using var canvas = new SKCanvas(picture);
        canvas.Scale(cells / wheel.Width);
        canvas.Translate(-wheel.Left, -wheel.Top);
        Assert.True(Tree.Press("btnSpin"));
        for (var frame = 0; frame < 60 * (2 + choice.WinnerIndices.Count); frame++)
        {
            if (frame % 60 == 0)
                Array.Clear(turns);
            _stage.Step(1 / 60f);
            Tree.Draw(canvas);
            for (var i = 0; i < turns.Length; i++)
            {
                var color = picture.GetPixel(i % cells, i / cells);
                var light = 0.21f * MathF.Pow(color.Red / 255f, 2.2f) + 0.72f * MathF.Pow(color.Green / 255f, 2.2f) + 0.07f * MathF.Pow(color.Blue / 255f, 2.2f);
                var direction = Math.Sign(light - turningPoints[i]);
                if (direction != directions[i] && Math.Abs(light - turningPoints[i]) < change)
                    continue;
                turns[i] += direction != directions[i] ? 1 : 0;
                (turningPoints[i], directions[i]) = (light, direction);
            }
            Assert.InRange(turns.Count(static count => count > 6), 0, turns.Length / 4);
        }
    }

    [Fact]
    public void The_wheel_heals_only_a_hero_who_gains_by_it()
    {
        Hero.Stats.CurrentHp = Hero.Stats.GetStat(StatType.Hp);
        Open(new RouletteChoice());
        Assert.False(Tree.Press("btnRecoveryHp"));
        Hero.AddSkill(SkillName.Overheal, 1);
        Assert.True(Tree.Press("btnRecoveryHp"));
        Assert.True(Hero.Stats.TotalShield > 0);
    }

    [Fact]
    public void The_clear_log_can_not_be_opened_while_a_slot_machine_runs()
    {
        Battle.BattleLevel = 10;
        Roll(coins: 20);
        Assert.False(Tree.Press("btnClearRecord"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_slot_machine_shows_its_skill_even_if_the_player_switches_tabs(bool switchesTab)
    {
        Roll(coins: 45);
        Tree.Press("luckyCoin");
        _stage.Step(0.1f);
        Assert.False(Tree.Press("machineA/btnRoll"));
        Assert.Equal("19/20", Tree.Read("machineD/txtRemain"));
        if (switchesTab)
            Tree.Press("tabBaseStats");
        _stage.Step(3);

        Assert.Equal(25, Hero.GetLuckyCoin(false));
        Assert.True(Tree.Shows("PopupBattleShowSkill"));
    }

    /// <summary>A failed machine shakes just as the market closes.</summary>
    [Fact]
    public void A_market_closed_during_a_roll_reopens_tidy()
    {
        Hero.PlayerState.CurrentLuckyCoin = 20;
        Tree.Press("luckyCoin");
        _stage.Step(0.1f);
        Assert.True(Tree.Press("machineSS/btnRoll"));
        Tree.Press("btnCloseBuyScroll");
        _stage.Step(3);
        Assert.Equal((false, null), (Tree.Shows("coinMarket"), Battle.Choices.Current));

        Tree.Press("luckyCoin");
        _stage.Step(0.1f);
        Assert.Equal(Vector2.Zero, Tree.Find<Node>("machineSS").All().OfType<SlotMachineSlot>().Single().Shift);
    }

    [Fact]
    public void After_learning_a_whole_tier_only_the_others_are_offered()
    {
        while (Battle.SkillManager.GetSkillCards(Hero, new SkillCardRequest(Hero, 1) { IgnoresLevel = true, Tier = (int)Tier.D }) is [var skill])
            Hero.AddSkill(skill, 1);
        Hero.PlayerState.CurrentLuckyCoin = 5000;
        Tree.Press("luckyCoin");
        _stage.Step(0.1f);
        Assert.Equal((false, true), (Tree.Shows("machineD/btnRoll"), Tree.Shows("machineA/btnRoll")));

        var shop = Open(new SkillShopChoice());
        for (var offer = 0; offer < 3; offer++)
        {
            _stage.Step(1);
            Assert.Equal((2, true, false), (shop.Offer.Count, Tree.Shows("offer1"), Tree.Shows("offer2")));
            Tree.Press("btnRefresh");
        }
    }

    [Fact]
    public void At_the_merchant_Escape_clears_the_selection_first_and_a_number_with_Return_buys()
    {
        Hero.PlayerState.CurrentLuckyCoin = 500;
        var shop = Open(new SkillShopChoice());
        _stage.Step(1);
        Assert.True(Tree.Press("offer1"));
        _stage.Step(0.1f);
        Assert.False(Tree.Shows("PopupBattleSkillShop/btnClose"));
        UIManager.Instance.GoBack();
        Assert.Equal((0, 500), (shop.TotalPrice, shop.Coins));
        _stage.Step(1);
        UIManager.Instance.Choose(1);
        _stage.Step(0.1f);
        UIManager.Instance.Confirm();
        _stage.Step(1);
        Assert.True(shop.IsBought(shop.Offer[1]));
        UIManager.Instance.GoBack();
        _stage.Step(1);
        Assert.True(Tree.Shows("PopupBattleShowSkill"));
    }

    [Fact]
    public void A_number_and_Return_for_a_skill_that_is_too_expensive_dont_leave_the_merchant()
    {
        Hero.PlayerState.CurrentLuckyCoin = 500;
        Open(new SkillShopChoice());
        _stage.Step(1);
        Hero.PlayerState.CurrentLuckyCoin = 0;
        _stage.Step(0.1f);
        UIManager.Instance.Choose(1);
        _stage.Step(0.1f);
        UIManager.Instance.Confirm();
        _stage.Step(1);
        Assert.True(Tree.Shows("PopupBattleSkillShop"));
    }

    private void DoubleClick(string name)
    {
        var bounds = Tree.Find<Node>(name).RectOnCanvas();
        for (var click = 0; click < 2; click++)
        {
            Tree.Pointer.Press(new Vector2(bounds.MidX, bounds.MidY));
            Tree.Pointer.Release(new Vector2(bounds.MidX, bounds.MidY));
            _stage.Step(0.1f);
        }
        _stage.Step(0.5f);
    }

    /// <summary>Runs the coin market's cheapest machine.</summary>
    private void Roll(int coins)
    {
        Hero.PlayerState.CurrentLuckyCoin = coins;
        Tree.Press("luckyCoin");
        _stage.Step(0.1f);
        Assert.True(Tree.Press("machineD/btnRoll"));
    }
}
