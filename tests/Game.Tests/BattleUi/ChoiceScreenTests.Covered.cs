using Quorvane.Tests.Ui;

namespace Quorvane.Tests.BattleUi;

// What the player opens over a battle or over a choice, and what opens by itself: everything below waits for him.
public sealed partial class ChoiceScreenTests
{
    public static TheoryData<string, Action<ChoiceScreenTests>> Windows { get; } = new()
    {
        { "the explanation of a skill", static test => SkillArt.Explain(test.Battle.SkillManager.GetSkill(SkillName.Meteor)!, test.Hero, test._watched.Panel) },
        { "a warning", static _ => Notices.Current!.Unsaved() },
        { "rewards", static _ => Notices.Current!.Rewards([new CurrencyItem(CurrencyType.Gem, 750)]) },
        { "an answer on its way", static _ => UIManager.Instance.PopLoading() },
    };

    [Theory]
    [MemberData(nameof(Windows))]
    public void Every_window_holds_the_battle(string name, Action<ChoiceScreenTests> open)
    {
        open(this);
        var now = _stage.World.Time;
        _stage.Step(1);
        Assert.True(now == _stage.World.Time, $"The battle runs on behind {name}.");
        Battle.Choices.Add(new SkillCardChoice(SelectType.Levelup));
        _stage.Step(0.5f);
        Assert.Null(Battle.Choices.Current);

        UIManager.Instance.CloseAllPopup();
        UIManager.Instance.CloseLoading();
        _stage.Step(0.1f);
        Assert.NotNull(Battle.Choices.Current);
    }

    [Fact]
    public void A_scroll_can_still_be_sold_by_who_has_looked_at_his_skills_first()
    {
        Hero.PlayerState.CurrentLuckyCoin = 50;
        _stage.Step(0.1f);
        Assert.True(Tree.Press("btnBuyScroll"));
        _stage.Step(0.5f);
        Assert.True(Tree.Press("btnOwnSkills"));
        _stage.Step(5);
        UIManager.Instance.GetTopPopup()!.Close();
        _stage.Step(0.2f);
        Assert.True(Tree.Press("btnSell"));
    }

    [Fact]
    public void What_is_said_announced_or_paid_for_waits_for_who_looks_at_something_else()
    {
        Roll(coins: 20);
        Hero.PlayerTalking(PlayerTalkingType.Aim);
        _watched.Panel.ShowBossNotice();
        Assert.True(Tree.Press("btnPause"));
        _stage.Step(8);
        UIManager.Instance.CloseAllPopup();
        _stage.Step(0.5f);
        Assert.Equal((true, true, true), (Tree.Shows("txtTalk"), IsAnnounced(), Battle.Choices.IsHeld));
        _stage.Step(3);
        Assert.Equal((false, true), (IsAnnounced(), Tree.Shows("PopupBattleShowSkill")));

        bool IsAnnounced() => Tree.Find<Node>("txtBoss").Parent!.Parent!.Opacity > 0;
    }

    [Fact]
    public void The_wheel_waits_for_who_reads_about_one_of_its_skills()
    {
        var choice = Open(new RouletteChoice());
        Assert.True(Tree.Press("btnSpin"));
        _stage.Step(0.5f);
        Assert.True(Tree.Press("skill" + choice.Skills[0].Name));
        _stage.Step(0.1f);
        var recorder = new Recorder();
        SFXManager.Instance.Attach(recorder);
        _stage.Step(8);
        Assert.Same(choice, Battle.Choices.Current);
        Assert.Empty(recorder.Cues);
        UIManager.Instance.GetTopPopup()!.Close();
        _stage.Step(2 + 1.1f * choice.Winners.Count + 1);
        Assert.True(Tree.Shows("PopupBattleShowSkill"));
    }

    [Fact]
    public void A_card_that_was_taken_explains_nothing_any_more()
    {
        var boss = Open(new BossSkillChoice());
        _stage.Step(2);
        Assert.True(Tree.Press("card"));
        var others = Tree.Root.All().OfType<Button>().Where(static button => button.IsShown && button.Name.StartsWith("skill") && button.IsIn(UIManager.Instance.GetTopPopup())).ToList();
        Assert.Contains(others, button => Tree.SpotOf(button) is not null);
        Assert.True(Tree.Press("btnConfirm"));
        _stage.Step(0.1f);
        Assert.DoesNotContain(others, button => Tree.SpotOf(button) is not null);
        _stage.Step(1);
        Assert.NotSame(boss, Battle.Choices.Current);
    }
}
