using Quorvane.Tests.Ui;

namespace Quorvane.Tests.BattleUi;

/// <summary>Choices as the player makes them, clicked in a running battle.</summary>
public sealed partial class ChoiceScreenTests : IDisposable
{
    private readonly Stage _stage = new();
    private readonly WatchedBattle _watched;

    public ChoiceScreenTests()
    {
        _watched = new WatchedBattle(3);
        _watched.RunUntil(() => _watched.Battle.IsBattleStart && _watched.Battle.Choices is { Count: 0, Current: null }, 20);
        _stage.Show(_watched.Screen);
    }

    private StageBattleManager Battle => _watched.Battle;
    private Player Hero => _watched.Game.Hero;
    private NodeTree Tree => _stage.Tree;

    [Fact]
    public void One_tap_learns_a_skill_and_the_battle_continues()
    {
        var choice = Open(new SkillCardChoice(SelectType.Levelup));
        Assert.True(Battle.IsBattlePause);
        Assert.False(Tree.Shows("btnGetAllSkills"));
        _stage.Step(0.3f);
        Assert.False(Tree.Press("card"));
        _stage.Step(2.7f);
        var pressedCard = choice.Cards[^1];

        Assert.True(Tree.Press("card"));
        Assert.False(Tree.Press("card"));
        _stage.Step(1.5f);

        Assert.Equal(1, Hero.Stats.SkillLevels[pressedCard.GetSkillKey()]);
        Assert.Equal((false, null), (Battle.IsBattlePause, Battle.Choices.Current));
    }

    [Fact]
    public void A_number_chooses_the_card_at_that_place()
    {
        var choice = Open(new SkillCardChoice(SelectType.Levelup));
        _stage.Step(3);
        var second = choice.Cards[1];
        UIManager.Instance.Choose(1);
        _stage.Step(1.5f);
        Assert.True(Hero.Stats.SkillLevels.ContainsKey(second.GetSkillKey()));
        Assert.False(Battle.IsBattlePause);
    }

    [Fact]
    public void A_number_ticks_no_box_while_no_card_can_be_chosen()
    {
        Open(new SkillCardChoice(SelectType.Levelup));
        _stage.Step(3);
        foreach (var card in Tree.Root.All().OfType<SkillCard>())
            card.IsEnabled = false;
        UIManager.Instance.Choose(0);
        Assert.False(Tree.Find<Toggle>("toggleSkip").IsOn);
    }

    [Fact]
    public void Return_fires_the_ultimate_skill_unless_a_lesson_points_elsewhere()
    {
        Hero.AddRageSeconds(500, false);
        UIManager.Instance.LessonTarget = Tree.Find<Node>("btnGameSpeed");
        UIManager.Instance.Confirm();
        Assert.Equal((true, true), (Tree.Shows("btnAD"), Hero.GetRageShare() >= 1));
        UIManager.Instance.LessonTarget = null;
        UIManager.Instance.GoBack();
        _stage.Step(2);
        UIManager.Instance.Confirm();
        Assert.True(Hero.GetRageShare() < 1);
    }

    [Fact]
    public void The_card_for_mastering_elements_says_which_ones()
    {
        Hero.AddSkill(SkillName.Firebolt, 1);
        Open(new GainedSkillsChoice([Battle.SkillManager.GetSkill(SkillName.ElementalMaster)!]));
        _stage.Step(0.1f);
        Assert.Equal(Lang.K.main_skill_desc_mostattribute, Tree.Read("txtAffected"));
    }

    [Theory]
    [InlineData(SkillName.ProjectileIncrease, SkillName.Shield, 3)]
    [InlineData(SkillName.ProjectilePierceIncrease, SkillName.Shield, 1)]
    [InlineData(SkillName.ProjectilePierceIncrease, SkillName.Dagger, 2)]
    [InlineData(SkillName.ProjectileRicochetIncrease, SkillName.Shield, 6)]
    [InlineData(SkillName.RicochetSkill, SkillName.Shield, 2)]
    [InlineData(SkillName.Fire_Damage, SkillName.Shield, 2)]
    public void An_augment_counts_only_the_skills_that_it_changes(SkillName augment, SkillName weapon, int changed)
    {
        Hero.SetLoadout(new HeroLoadout { Weapon = weapon });
        Assert.Null(AffectedSkills.Row(Battle.SkillManager.GetSkill(augment)!, Hero));
        foreach (var skill in (SkillName[])
            [SkillName.Firebolt, SkillName.IceSpike, SkillName.ChainLightning, SkillName.FlameSpear, SkillName.FlameScar, SkillName.WindBombardment])
            Hero.AddSkill(skill, 1);
        Open(new GainedSkillsChoice([Battle.SkillManager.GetSkill(augment)!]));
        _stage.Step(0.1f);
        Assert.Equal(Lang.K.main_panel_battle_augment_affectskill(changed), Tree.Read("txtAffected"));
    }

    [Fact]
    public void A_skill_link_on_a_card_explains_the_skill_with_the_heros_numbers()
    {
        Hero.Stats.AddBaseStat(StatType.Skill_AttackSpeed, 1);
        Open(new GainedSkillsChoice([Battle.SkillManager.GetSkill(SkillName.Fire_Wind)!]));
        _stage.Step(0.5f);
        var text = Tree.Find<Label>("txtDescription");
        var link = text.RectOf(nameof(SkillName.Hurricane));
        var point = text.ToCanvas(new(link.MidX, link.MidY));
        Tree.Pointer.Press(point);
        Tree.Pointer.Release(point);
        _stage.Step(0.1f);
        Assert.Equal(SkillName.Hurricane.GetSkillName(), Tree.Read("PopupTooltip/txtName"));
        Assert.Equal(Battle.SkillManager.GetSkill(SkillName.Hurricane)!.GetSkillDescription(1, reader: Hero),
            Tree.Find<Label>("PopupTooltip/txtDescript").Text);
    }

    [Fact]
    public void One_click_moves_the_tooltip_to_the_next_cards_skill_and_picks_no_card()
    {
        var choice = Open(new SkillCardChoice(SelectType.Levelup));
        _stage.Step(3);
        foreach (var picture in Tree.Root.All().OfType<SkillCard>().SelectMany(static card => card.All().OfType<UIButton>().Skip(1).Take(1)).ToList())
        {
            var bounds = picture.RectOnCanvas();
            Tree.Pointer.Press(new(bounds.MidX, bounds.MidY));
            Tree.Pointer.Release(new(bounds.MidX, bounds.MidY));
            _stage.Step(0.6f);
            Assert.True(UIManager.Instance.GetTopPopup() is PopupTooltip tooltip && tooltip.IsAbout(picture), picture.Name);
        }
        Assert.Same(choice, Battle.Choices.Current);
    }

    [Fact]
    public void Open_cards_are_marked_as_soon_as_a_run_is_followed()
    {
        var choice = Open(new SkillCardChoice(SelectType.Levelup));
        _stage.Step(3);
        Battle.TrackedClearLogData = new ClearLogData(3, [choice.Cards[1].GetSkillKey()], [], new UserSimpleData());
        _stage.Step(0.1f);
        Assert.Single(Tree.Root.All().OfType<Label>(), static label => label.IsShown && label.Text == Lang.K.main_skill_reference);
    }

    [Fact]
    public void Only_the_card_that_begins_a_line_is_called_new()
    {
        var first = Battle.SkillManager.GetSkill(SkillName.Firebolt)!;
        Assert.Equal((true, false), (IsCalledNew(first), IsCalledNew(Battle.SkillManager.GetSkill(first.ChildSkills![0])!)));
        Assert.True(IsCalledNew(first, true));

        bool IsCalledNew(SkillData skill, bool isOwned = false)
        {
            var card = new SkillCardView(skill, Hero, isOwned);
            Tree.Root.Add(card);
            Tree.Refresh();
            return card.All().Any(static node => node is Label { IsShown: true } label && label.Text == Lang.K.main_skill_new);
        }
    }

    [Fact]
    public void An_upgrades_card_names_the_element_of_its_skill()
    {
        var upgrade = Battle.SkillManager.GetSkill(SkillName.MOD_Damage_0)!;
        upgrade.ParentSkill = SkillName.Firebolt;
        var card = _stage.Show(new SkillCardView(upgrade, Hero, isOwned: false));
        Assert.Contains(card.All().OfType<Label>(), static label => label.IsShown && label.Text == SkillAttribute.Fire.GetName());
    }

    [Fact]
    public void A_card_that_is_taken_keeps_its_numbers()
    {
        _stage.Show(new SkillCardView(Battle.SkillManager.GetSkill(SkillName.Firebolt)!, Hero, isOwned: false));
        var offered = Tree.Read("txtDescription");
        Hero.AddSkill(SkillName.Firebolt, 1);
        _stage.Step(0.1f);
        Assert.Equal(offered, Tree.Read("txtDescription"));
    }

    [Fact]
    public void Skipping_the_reveal_stops_spinning_reels()
    {
        Open(new SkillCardChoice(SelectType.Levelup));
        _stage.Step(0.1f);
        Assert.True(Tree.Press("toggleSkip"));
        _stage.Step(0.2f);
        Assert.All(Tree.Root.All().OfType<SkillCard>(), static card => Assert.True(card.IsRevealed));
    }

    [Fact]
    public void Two_picks_need_a_confirmation_and_each_phase_deals_new_cards()
    {
        var choice = Open(new SkillCardChoice(SelectType.Free) { SelectCount = 2, Tiers = [-1, -1] });
        _stage.Step(3);
        var cards = choice.Cards;
        Assert.False(Tree.Shows("btnConfirm"));
        Tree.Press("card");
        Tree.Press("card");
        Assert.Single(choice.Selected);
        Assert.False(Tree.Press("btnConfirm"));
        Assert.Equal(0, choice.Phase);

        foreach (var card in Tree.Root.All().OfType<SkillCard>().Take(2).ToList())
            card.Press();
        Tree.Press("btnConfirm");
        _stage.Step(4);

        Assert.Equal(1, choice.Phase);
        Assert.NotSame(cards, choice.Cards);
    }

    [Fact]
    public void Return_confirms_right_after_number_keys_have_marked_cards()
    {
        foreach (BattleChoice choice in new BattleChoice[] { new SkillCardChoice(SelectType.Free) { SelectCount = 2 }, new BossSkillChoice() })
        {
            Open(choice);
            _stage.Step(3);
            UIManager.Instance.Choose(0);
            UIManager.Instance.Choose(1);
            _stage.Step(0.1f);
            UIManager.Instance.Confirm();
            _stage.Step(4);
            Assert.NotSame(choice, Battle.Choices.Current);
        }
    }

    [Fact]
    public void Auto_play_can_be_turned_on_while_a_choice_is_open()
    {
        Open(new SkillCardChoice(SelectType.Levelup));
        _stage.Step(3);
        Assert.True(Tree.Press("btnAutoPlay"));
        _stage.Step(BattleManager.AutoSkillSelectDelay + 1);
        Assert.Null(Battle.Choices.Current);
    }

    [Fact]
    public void One_press_makes_all_the_picks_before_a_fight()
    {
        var choice = Open(new SkillCardChoice(SelectType.Free) { SelectCount = 2, Tiers = [-1, -1, -1] });
        _stage.Step(3);
        var known = Hero.Stats.SkillLevels.Values.Sum();
        Assert.True(Tree.Press("btnChooseRest"));
        _stage.Step(1);
        Assert.Equal(3, choice.Phase);
        Assert.True(Hero.Stats.SkillLevels.Values.Sum() >= known + 6);
        Assert.False(Battle.IsBattlePause);
    }

    [Theory]
    [InlineData(SkillName.Meteor, "Unlocked by this card.")]
    [InlineData(SkillName.Overheat, "From chapter 5 on.")]
    [InlineData(SkillName.Fire_Lightning, "Firebolt + Thunderbolt")]
    public void Skills_a_card_leads_to_explain_themselves_and_their_requirements(SkillName skill, string need)
    {
        Open(new GainedSkillsChoice([Battle.SkillManager.GetSkill(SkillName.Firebolt)!]));
        _stage.Step(0.1f);
        Assert.True(Tree.Press("skill" + skill));
        _stage.Step(0.1f);
        Assert.EndsWith(need, Tree.Read("PopupTooltip/txtDescript"));
    }

    [Fact]
    public void A_paused_battle_stands_still_until_the_player_resumes()
    {
        Assert.True(Tree.Press("btnPause"));
        _stage.Step(0.5f);
        var time = _stage.World.Time;
        _stage.Step(1);
        Assert.Equal(time, _stage.World.Time);
        Assert.True(Tree.Press("btnResume"));
        _stage.Step(1);
        Assert.False(Battle.IsBattlePause);
        Assert.True(_stage.World.Time > time);
        Battle.EndGame(true, false, 1);
        Assert.Equal((false, false), (Tree.Press("btnPause"), Tree.Press("btnGameSpeed")));
    }

    [Fact]
    public void A_fallen_hero_revives_once()
    {
        Hero.Stats.CurrentHp = 0;
        Hero.Dead(null, null, false);
        _stage.Step(2);
        Assert.False(Tree.Press("PopupRevive/btnBackground"));
        Assert.True(Tree.Press("btnRevive"));
        _stage.Step(1);
        Assert.False(Hero.IsDead);
        Assert.Equal(0, Battle.ReviveAdCount);
        Hero.Dead(null, null, false);
        _stage.Step(4);
        Assert.True(Tree.Shows("PopupStageResult"));
    }

    /// <summary>While its window pops in, first smaller and then a little larger, the room above it changes.</summary>
    [Theory]
    [InlineData(1190, true)]
    [InlineData(1300, false)]
    public void The_winner_does_not_flicker_while_his_result_opens(float height, bool hasRoom)
    {
        var result = _stage.Show(Column().Sized(900, height).CenterAt(540, 960).WithHero(Hero, hasWon: true));
        foreach (var scale in new[] { 0.82f, 1.02f, 1 })
        {
            result.Scale = new Vector2(scale);
            _stage.Step(1 / 60f);
            Assert.Equal(hasRoom, result.All().OfType<FigureImage>().Single().IsShown);
        }
    }

    public void Dispose() => _stage.Dispose();

    private T Open<T>(T choice) where T : BattleChoice
    {
        Battle.Choices.Add(choice);
        _stage.Step(0.05f);
        Assert.Same(choice, Battle.Choices.Current);
        return choice;
    }
}
