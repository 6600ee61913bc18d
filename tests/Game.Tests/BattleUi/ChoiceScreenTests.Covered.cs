using Quorvane.Tests.Ui;

namespace Quorvane.Tests.BattleUi;

// Windows over a battle or a choice, opened by the player or by the game: everything below waits.
public sealed partial class ChoiceScreenTests
{
    public static TheoryData<string, Action<ChoiceScreenTests>> Windows { get; } = new()
    {
        { "the explanation of a skill", static test => SkillArt.Explain(test.Battle.SkillManager.GetSkill(SkillName.Meteor)!, test.Hero, test._watched.Panel) },
        { "a warning", static _ => Notices.Current!.ShowUnsaved() },
        { "rewards", static _ => Notices.Current!.ShowRewards([new CurrencyItem(CurrencyType.Gem, 750)]) },
        { "a pending request", static _ => UIManager.Instance.PopLoading() },
    };

    [Theory]
    [MemberData(nameof(Windows))]
    public void Every_window_holds_the_battle(string name, Action<ChoiceScreenTests> open)
    {
        open(this);
        var now = _stage.World.Time;
        _stage.Step(1);
        Assert.True(now == _stage.World.Time, $"The battle keeps running behind {name}.");
        Battle.Choices.Add(new SkillCardChoice(SelectType.Levelup));
        _stage.Step(0.5f);
        Assert.Null(Battle.Choices.Current);

        UIManager.Instance.CloseAllPopup();
        UIManager.Instance.CloseLoading();
        _stage.Step(0.1f);
        Assert.NotNull(Battle.Choices.Current);
    }

    [Fact]
    public void A_scroll_can_still_be_sold_after_a_look_at_the_skills()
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
    public void Speech_announcements_and_paid_rolls_wait_while_a_window_is_open()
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
    public void The_wheel_waits_while_one_of_its_skills_is_explained()
    {
        var choice = Open(new RouletteChoice());
        Assert.True(Tree.Press("btnSpin"));
        _stage.Step(0.5f);
        Assert.True(Tree.Press("skill" + choice.Skills[0].GetSkillKey()));
        _stage.Step(0.1f);
        var recorder = new SoundRecorder();
        SFXManager.Instance.Attach(recorder);
        _stage.Step(8);
        Assert.Same(choice, Battle.Choices.Current);
        Assert.Empty(recorder.Cues);
        UIManager.Instance.GetTopPopup()!.Close();
        _stage.Step(2 + 1.1f * choice.WinnerIndices.Count + 1);
        Assert.True(Tree.Shows("PopupBattleShowSkill"));
    }

    [Fact]
    public void Once_a_card_is_taken_skills_on_the_others_can_not_be_pressed()
    {
        var boss = Open(new BossSkillChoice());
        _stage.Step(2);
        Assert.True(Tree.Press("card"));
        var others = Tree.Root.All().OfType<Button>()
            .Where(static button => button.IsShown && button.Name.StartsWith("skill") && button.IsIn(UIManager.Instance.GetTopPopup())).ToList();
        Assert.Contains(others, button => Tree.ClickPointOf(button) is not null);
        Assert.True(Tree.Press("btnConfirm"));
        _stage.Step(0.1f);
        Assert.DoesNotContain(others, button => Tree.ClickPointOf(button) is not null);
        _stage.Step(1);
        Assert.NotSame(boss, Battle.Choices.Current);
    }
}
