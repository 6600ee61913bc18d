namespace Quorvane.Tests.BattleUi;

// Automatic choices.
public sealed partial class ChoiceScreenTests
{
    [Fact]
    public void Auto_play_chooses_after_a_delay()
    {
        Assert.True(Tree.Press("btnAutoBattle"));
        Open(new SkillBookChoice(Tier.B));
        _stage.Step(1);
        Assert.Equal(BattleAutoPlayState.WaitingSkillBookOpen, Battle.AutoPlayState);
        _stage.Step(6);
        Assert.Null(Battle.Choices.Current);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_click_of_the_player_restarts_the_delay(bool isMerchant)
    {
        Hero.PlayerState.CurrentLuckyCoin = 500;
        Assert.True(Tree.Press("btnAutoBattle"));
        Open<BattleChoice>(isMerchant ? new SkillShopChoice() : new AugmentChoice(false));
        _stage.Step(1.2f);
        Assert.True(Tree.Press(isMerchant ? "offer1" : "augment0/btnRefreshSkill"));
        _stage.Step(1.2f);
        Assert.NotNull(Battle.Choices.Current);
        _stage.Step(1);
        Assert.IsNotType<AugmentChoice>(Battle.Choices.Current);
        Assert.IsNotType<SkillShopChoice>(Battle.Choices.Current);
    }

    [Fact]
    public void Return_never_turns_auto_play_off()
    {
        Assert.True(Tree.Press("btnAutoBattle"));
        UIManager.Instance.Confirm();
        Assert.True(Battle.IsAutoPlayMode);
        Open(new RouletteChoice());
        _stage.Step(0.5f);
        UIManager.Instance.Confirm();
        _stage.Step(0.1f);
        Assert.Equal((BattleAutoPlayState.SpinningRoulette, true), (Battle.AutoPlayState, Battle.IsAutoPlayMode));
    }

    [Fact]
    public void Auto_play_takes_what_the_player_has_marked()
    {
        Assert.True(Tree.Press("btnAutoBattle"));
        var choice = Open(new BossSkillChoice());
        _stage.Step(1);
        var wanted = choice.Cards.First(card => card != SkillManager.PickAutoNormalSkillFromCurrentCards(choice.Cards));
        Assert.True(Tree.Root.All().OfType<SkillCard>().First(card => card.Skill == wanted).Press());
        _stage.Step(4);
        Assert.True(Hero.Stats.SkillLevels.ContainsKey(wanted.GetSkillKey()));
    }

    [Fact]
    public void Auto_play_gives_time_to_see_each_new_skill()
    {
        Assert.True(Tree.Press("btnAutoBattle"));
        Open(new GainedSkillsChoice(Battle.SkillManager.GetSkillCards(Hero, new SkillCardRequest(Hero, 3))));
        _stage.Step(3 * BattleManager.AutoSkillSelectDelay);
        Assert.IsType<GainedSkillsChoice>(Battle.Choices.Current);
        _stage.Step(1);
        Assert.IsNotType<GainedSkillsChoice>(Battle.Choices.Current);
    }

    [Fact]
    public void Auto_play_and_choices_wait_while_a_dialogue_is_open()
    {
        Assert.True(Tree.Press("btnAutoBattle"));
        var choice = Open(new AugmentChoice(false));
        UIManager.Instance.Pop<PopupDialogue>(static words => words.SetDialogue([new DialogueData("Tuskel", static () => "", static () => "Look!", default)]));
        _stage.Step(4);
        Assert.Same(choice, Battle.Choices.Current);
        choice.Close();
        Battle.Choices.Add(new AugmentChoice(false));
        _stage.Step(1);
        Assert.Null(Battle.Choices.Current);

        UIManager.Instance.CloseAllPopup();
        _stage.Step(0.1f);
        Assert.NotNull(Battle.Choices.Current);
        _stage.Step(4);
        Assert.Null(Battle.Choices.Current);
    }

    [Fact]
    public void Auto_play_wins_a_battle_by_itself()
    {
        Hero.Stats.SetBaseStat(StatType.Attack, 900);
        Assert.True(Tree.Press("btnAutoBattle"));
        for (var minute = 0; minute < 15 && Battle.Result is null; minute++)
            _stage.Step(60);
        Assert.True(Battle.Result?.IsClear);
        Assert.True(MagneticField.Instance!.IsInactive, "The ring is still there after the victory.");
    }
}
