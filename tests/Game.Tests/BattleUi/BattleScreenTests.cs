using Quorvane.Tests.Ui;

namespace Quorvane.Tests.BattleUi;

/// <summary>What a running battle shows, and how clicks work.</summary>
public sealed class BattleScreenTests : IDisposable
{
    private readonly Stage _stage = new();
    private readonly WatchedBattle _watched;

    public BattleScreenTests()
    {
        _watched = new WatchedBattle(3, 100, SkillName.Firebolt);
        _watched.RunUntil(() => _watched.Battle.IsBattleStart && _watched.Battle.Choices is { Count: 0, Current: null }, 20);
        _stage.Show(_watched.Screen);
        _stage.Step(0.1f);
    }

    private StageBattleManager Battle => _watched.Battle;
    private Player Hero => _watched.Game.Hero;
    private NodeTree Tree => _stage.Tree;

    [Fact]
    public void No_window_offers_a_way_out_of_the_battle()
    {
        var navigation = new NavigationManager(Injector.Create<ContentLockManager>(), _watched.Game.Stages);
        Assert.Equal((false, false), (navigation.CanOffer(ViewLocale.ShopCommon), navigation.NavigateTo(ViewLocale.ShopCommon)));
    }

    [Fact]
    public void Pressing_a_skill_explains_it_and_shows_its_range()
    {
        Hero.AddSkill(SkillName.Meteor, 1);
        _stage.Step(0.1f);
        var slot = Tree.Find<Node>("skillSlot").RectOnCanvas();
        Tree.Pointer.Press(new Vector2(slot.MidX, slot.MidY));
        _stage.Step(0.1f);
        Assert.Equal(SkillName.Meteor.GetSkillName(), Tree.Read("PopupTooltip/txtName"));
        Assert.True(Hero.DetectCollider.ShowsSkillRange);

        Tree.Pointer.Release(new Vector2(slot.MidX, slot.MidY));
        _stage.Step(1);
        Assert.True(Hero.DetectCollider.ShowsSkillRange);

        var nextSlot = new Vector2(slot.MidX - slot.Width, slot.MidY);
        for (var click = 0; click < 2; click++)
        {
            Tree.Pointer.Press(nextSlot);
            Tree.Pointer.Release(nextSlot);
            _stage.Step(0.2f);
        }
        Assert.Equal(SkillName.Firebolt.GetSkillName(), Tree.Read("PopupTooltip/txtName"));
        Assert.True(Hero.DetectCollider.ShowsSkillRange);

        Tree.Press("PopupTooltip/btnBackground");
        _stage.Step(0.1f);
        Assert.False(Hero.DetectCollider.ShowsSkillRange);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(270)]
    public void The_mission_list_never_covers_the_hero(float direction)
    {
        Battle.ObeliskList.ToList().ForEach(obelisk => obelisk.Dead(Hero, null, true));
        Hero.Invincibilities++;
        foreach (var task in new[] { BattleMissionType.KillMonster, BattleMissionType.KillElite, BattleMissionType.KillBoss })
            Battle.AddBattleMission(task, BattleMissionRewardType.None, 9000, 900, true);
        Hero.Walk(Flat.Direction(direction));
        _watched.Run(12);
        _stage.Show(_watched.Screen);
        _stage.Step(0.1f);
        var list = Tree.Find<Node>("missions").RectOnCanvas();
        Assert.InRange(list.Bottom, 600, 900);
        var point = _watched.View.Camera.ToScreen(Hero.Position);
        Assert.False(point.X < list.Right + 80 && point.Y < list.Bottom + 180, $"{point} {list}");
    }

    [Theory]
    [InlineData(1)]
    [InlineData(20)]
    public void The_boss_notice_lies_between_the_hero_and_the_controls(int skills)
    {
        foreach (var skill in Battle.SkillManager.GetUnknownSkills(Hero).Where(static skill => skill.SkillType is SkillType.Active).Take(skills).ToList())
            Hero.AddSkill(skill.SkillKey, 1);
        _stage.Step(0.1f);
        var notice = Tree.Find<Node>("txtBoss").Parent!.Parent!.RectOnCanvas();
        Assert.InRange(notice.Top, _watched.View.Camera.ToScreen(Hero.Position).Y, notice.Bottom);
        Assert.InRange(notice.Bottom, notice.Top, Tree.Find<Node>("txtExpPercent").RectOnCanvas().Top);
    }

    [Fact]
    public void Skill_damage_is_shown_as_a_share_of_the_total()
    {
        Hero.SkillDamageMeter.AddDamage(nameof(SkillName.Firebolt), 300_000_000);
        Hero.SkillDamageMeter.AddDamage(nameof(SkillName.Burn), 100_000_000);
        UIManager.Instance.Pop(new PopupDamageMeter(Battle));
        _stage.Step(1);
        var shares = Tree.Find<Node>("PopupDamageMeter").All().OfType<Label>().Where(static label => label.Name == "txt_Damage")
            .Select(static label => float.Parse(label.Text.Split('(', '%')[1]));
        Assert.Equal(100, shares.Sum(), 1f);
    }

    [Fact]
    public void Augments_with_a_cooldown_show_it()
    {
        Hero.AddSkill(SkillName.Pile, 1);
        Hero.AddSkill(SkillName.EscapePlan, 1);
        _stage.Step(0.1f);
        Assert.StartsWith("29.", Tree.Read("augments/txtCooldown"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Damage_numbers_can_be_turned_off(bool isHidden)
    {
        Main.Instance.Get<SettingManager>().HideText = isHidden;
        var position = Hero.Position + new Vector3(5, 0, 0);
        _watched.Panel.ShowDamageText("-1", position, 1, Palette.Cream);
        Assert.Equal(!isHidden, Session.Current.World.Objects.Any(thing => thing.Get<FloatingTexts>()?.IsShownNearby("-1", position) == true));
    }

    [Fact]
    public void Numbers_move_aside_from_a_hero_in_the_air()
    {
        Hero.Airborne(null, 2, 1, true);
        _stage.Step(0.5f);
        _watched.Panel.ShowDamageText("-1", Hero.BodyPosition, 1, Palette.Cream);
        // Too far to the right for a text that still covers him.
        var position = Hero.BodyPosition + new Vector3(6, 0, 0);
        Assert.Contains(Session.Current.World.Objects, thing => thing.Get<FloatingTexts>()?.IsShownNearby("-1", position) == true);
    }

    [Fact]
    public void Damage_shares_add_up_to_a_whole()
    {
        _stage.Step(3);
        var shares = Tree.Root.All().OfType<Label>().Where(static label => label is { Name: "txtShare", IsShown: true })
            .Select(static label => int.Parse(label.Text.TrimEnd('%')));
        Assert.InRange(shares.Sum(), 98, 102);
    }

    [Fact]
    public void An_upgrade_has_a_share_of_its_own_and_a_mark_on_the_icon_of_its_skill()
    {
        var upgrade = Battle.SkillManager.GetSkill(SkillName.Firebolt)!.ChildSkills![0];
        Hero.AddSkill(upgrade, 1);
        foreach (var skill in new[] { SkillName.Firebolt, upgrade })
            Hero.SkillDamageMeter.AddDamage(SkillNameCache.Get(skill), 300_000_000);
        _stage.Step(1);
        Assert.Equal(["50%", "50%"], Tree.Root.All().OfType<Label>().Where(static label => label is { Name: "txtShare", IsShown: true }).Take(2)
            .Select(static label => label.Text));
        var mark = SkillIcons.MarkOf(Battle.SkillManager.GetSkill(upgrade)!);
        Assert.Single(Tree.Find<Node>("missions").All().OfType<Image>(), image => image.IsShown && image.Sprite == mark);
    }

    [Fact]
    public void Pressing_a_stat_explains_it()
    {
        Tree.Press("btnAttack");
        Assert.Equal(StatType.Attack.GetStatName(), Tree.Read("PopupTooltip/txtName"));
    }

    [Theory]
    [InlineData(2.34f, "2.3")]
    [InlineData(2, "2")]
    [InlineData(0.01f, "")]
    public void A_skill_shows_its_cooldown(float seconds, string text)
    {
        Hero.OwnSkills.Values.Single(static skill => skill.SkillData.SkillKey is SkillName.Firebolt).RemainCooltime = seconds;
        Tree.Refresh();
        Assert.Equal(text, Tree.Read("skillSlot/txtCooldown"));
    }

    [Theory]
    [InlineData(1, 0, Key.Right)]
    [InlineData(-0.7071f, 0.7071f, Key.A, Key.W)]
    public void Keys_walk_the_hero_until_they_are_released(float x, float z, params Key[] keys)
    {
        Hold(isDown: true);
        _stage.Step(0.1f);
        Assert.True(Hero.IsPressedForMove);
        Assert.Equal(0, Vector3.Distance(new Vector3(x, 0, z), Hero.JoystickDragDir), 0.01f);

        Hold(isDown: false);
        _stage.Step(0.1f);
        Assert.Equal((false, Vector3.Zero), (Hero.IsPressedForMove, Hero.JoystickDragDir));

        void Hold(bool isDown) => Array.ForEach(keys, key => Tree.HandleKey(new KeyPress(key, isDown)));
    }

    [Fact]
    public void A_skills_level_counts_the_cards_of_its_line()
    {
        var upgrade = Battle.SkillManager.GetSkill(SkillName.Firebolt)!.ChildSkills![0];
        Hero.AddSkill(upgrade, 1);
        _stage.Step(0.1f);
        Assert.Equal("2", Tree.Read("txtLevel"));
    }

    [Fact]
    public void A_weapons_skill_with_a_slot_of_its_own_has_a_level_and_a_tier()
    {
        Hero.AddSkill(SkillName.Sword_Evolve, 1);
        var skill = Hero.GetSkillController(SkillName.Sword_Evolve)!;
        Assert.True(skill.HasPanelSlot);
        Assert.Equal((1, skill.SkillData.Tier), (skill.LineLevel, skill.SlotTier));
    }

    [Fact]
    public void The_level_glows_as_experience_comes_in()
    {
        Hero.ExpQueue.Clear();
        _stage.Step(1);
        Assert.Equal(0, Tree.Find<Image>("glow").Opacity);
        Hero.AddExp(0.01f);
        _stage.Step(0.05f);
        Assert.True(Tree.Find<Image>("glow").Opacity > 0);
    }

    /// <summary>The training island's scarecrow can fall again before the cards of a level-up open.</summary>
    [Fact]
    public void The_experience_bar_is_full_until_the_last_cards_of_quick_level_ups_are_chosen()
    {
        Hero.LevelUp();
        _stage.Step(0.1f);
        Hero.LevelUp();
        var choices = 0;
        for (var frame = 0; frame < 120 && choices < 2; frame++)
        {
            _stage.Step(1f / 60);
            Assert.Equal("100%", Tree.Read("txtExpPercent"));
            if (Battle.Choices.Current is not { } choice)
                continue;
            choices++;
            choice.Decide();
            UIManager.Instance.CloseAllPopup();
        }
        _stage.Step(0.1f);
        Assert.Equal((2, false), (choices, Tree.Read("txtExpPercent") == "100%"));
    }

    [Fact]
    public void The_walking_hint_leaves_by_itself()
    {
        _watched.Screen.All().OfType<BattleUIBase>().Single().ShowMoveHint();
        _stage.Step(1);
        Assert.True(Tree.Shows("moveHint"));
        _stage.Step(10);
        Assert.False(Tree.Shows("moveHint"));
    }

    [Fact]
    public void The_walking_hint_stays_for_players_who_only_click()
    {
        Battle.ObeliskList.ToList().ForEach(obelisk => Battle.RemoveObelisk(obelisk, isReward: true));
        Hero.Walk(Vector3.Zero);
        _stage.Step(1);
        Assert.True(Tree.Shows("moveHint"));
        Hero.Walk(Vector3.UnitX);
        _stage.Step(0.2f);
        Assert.False(Tree.Shows("moveHint"));
        Assert.True(Battle.StageManager.HasLearned("Walk"));
    }

    [Fact]
    public void Rush_and_elite_waves_count_down_their_targets()
    {
        Assert.False(Tree.Shows("txtWaveProgress"));
        Battle.BattleWaveLevel = Array.FindIndex(Battle.BattleWaves, static wave => wave.WaveData.Mode is BattleMode.Rush or BattleMode.Elite);
        _stage.Step(0.1f);
        Assert.True(Tree.Shows("txtWaveProgress"));
    }

    [Fact]
    public void Giving_up_asks_first_and_says_what_it_costs()
    {
        var items = _watched.Game.Items;
        items.Add(CurrencyType.Energy, 100, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        var energy = items.Get(CurrencyType.Energy);
        Hero.PlayerState.Level = 5;
        Tree.Press("btnPause");
        _stage.Step(0.5f);
        Tree.Press("PopupBattlePause/btnHome");
        _stage.Step(0.5f);
        Assert.False(Battle.IsBattleEnd);
        var question = Tree.Read("PopupNotice/txtDescription");
        Tree.Press("PopupNotice/btnCancel");
        _stage.Step(0.1f);
        Assert.True(Battle.IsBattleEnd);
        Assert.Contains($" {energy - items.Get(CurrencyType.Energy)} energy", question);
    }

    [Fact]
    public void An_advertisement_makes_one_battle_faster_and_the_ability_all_of_them()
    {
        Tree.Press("btnGameSpeed");
        _stage.Step(0.5f);
        Tree.Press("PopupBattleShowAd/btnAD");
        Assert.Equal(1, Battle.GamePlaySpeed);
        Assert.True(Battle.ToggleGameSpeed());
        Assert.True(Battle.ToggleGameSpeed());

        var next = NextBattle();
        Assert.Equal(0, next.GamePlaySpeed);
        Assert.False(next.ToggleGameSpeed());

        Main.Instance.Get<AbilityManager>().Add(new ItemAbility(AbilityType.GameSpeed, 2));
        next = NextBattle();
        Assert.Equal(1, next.GamePlaySpeed);
        next.ToggleGameSpeed();
        next.SetElitePrimaryTarget(true);
        next = NextBattle();
        // Both are as the player left them.
        Assert.Equal((0, true), (next.GamePlaySpeed, next.IsElitePrimaryTarget));
    }

    [Fact]
    public void Buying_ad_removal_grants_what_an_ad_was_offered_for()
    {
        var shops = Main.Instance.Get<ShopManager>();
        shops.MonthlyReset(1);
        UIManager.Instance.Pop(new PopupBattleShowAd(Battle, AdRewardType.Battle_Heal));
        _stage.Step(0.5f);
        Tree.Press("PopupBattleShowAd/btnRemoveAd");
        Assert.True(shops.FinalizePurchase(SubscribeManager.PidRemoveAd, 1, PurchaseSource.Purchase, isAd: false));
        _stage.Step(0.5f);
        Assert.Equal((1f, 1), (Hero.Stats.HealthShare, Battle.GamePlaySpeed));
        Assert.False(Tree.Shows("PopupBattleShowAd"));
    }

    [Fact]
    public void A_monster_introduction_that_was_cut_short_appears_in_the_next_battle()
    {
        var record = Battle.StageManager.Record!;
        (record.FindMonsterList, record.UnknownMonsters) =
            ([.. Enum.GetNames<MonsterKey>().Except([nameof(MonsterKey.Monster_Bard), nameof(MonsterKey.Mimic)])], []);
        var battle = NextBattle();
        SpawnMonster(battle, MonsterKey.Monster_Bard);
        SpawnMonster(battle, MonsterKey.Mimic);
        Assert.Equal(MonsterKey.Monster_Bard.GetMonsterName(), Tree.Read("txtMonsterName"));
        _stage.Step(5.2f);
        Assert.Equal([nameof(MonsterKey.Mimic)], record.UnknownMonsters);

        SpawnMonster(NextBattle(), MonsterKey.Mimic);
        Assert.Equal(MonsterKey.Mimic.GetMonsterName(), Tree.Read("txtMonsterName"));

        void SpawnMonster(StageBattleManager battle, MonsterKey key)
        {
            battle.Spawn(key.ToString(), CharacterType.Monster_Normal, 0, new Vector3(9, 0, 9), 1, false);
            _stage.Step(0.1f);
        }
    }

    /// <summary>The program opens the pause menu when there is nothing to go back from.</summary>
    [Fact]
    public void Escape_pauses_at_once_while_the_hero_aims()
    {
        Hero.AimedTarget = Battle.ObeliskList[0];
        _stage.Step(0.1f);
        Assert.Equal((true, false), (Tree.Shows("txtMonsterName"), UIManager.Instance.GoBack()));
    }

    [Fact]
    public void Each_obelisk_shows_its_remaining_hit_points()
    {
        Battle.ObeliskList.ForEach(static obelisk => obelisk.Stats.CurrentHp = 7);
        _stage.Step(0.1f);
        Assert.Equal("7", Tree.Read("txtHitPoints"));
    }

    [Fact]
    public void A_control_effect_on_the_hero_is_named_once_until_he_falls()
    {
        for (var blow = 0; blow < 2; blow++)
        {
            Hero.AddCCState(null, SkillEffectName.Debuff_Stun, 3, true, true);
            _stage.Step(0.1f);
        }
        Assert.Single(Tree.Root.All(), static node => node is { Name: "txtCCName", IsShown: true });
        Hero.Dead(null, null, false);
        _stage.Step(0.1f);
        Assert.False(Tree.Shows("txtCCName"));
    }

    [Fact]
    public void A_fallen_hero_says_nothing()
    {
        Hero.PlayerTalking(PlayerTalkingType.Aim);
        _stage.Step(0.1f);
        Assert.True(Tree.Shows("txtTalk"));
        Hero.Dead(null, null, false);
        _stage.Step(0.1f);
        Assert.False(Tree.Shows("txtTalk"));
    }

    [Fact]
    public void Control_effects_on_the_hero_never_cover_his_target()
    {
        Hero.AimedTarget = Battle.ObeliskList[0];
        Hero.AddCCState(null, SkillEffectName.Debuff_Stun, 3, true, true);
        _stage.Step(0.1f);
        Assert.True(Tree.Find<Node>("txtCCName").RectOnCanvas().Bottom < Tree.Find<Node>("btnClose").RectOnCanvas().Top);
    }

    [Fact]
    public void Winning_builds_open_during_a_boss_fight()
    {
        Battle.BattleLevel = 10;
        Battle.Spawn(nameof(MonsterKey.Monster_HeavyKnight), CharacterType.Monster_Boss, 0, new Vector3(9, 0, 9), 1, false);
        _stage.Step(0.1f);
        Assert.Equal((true, true), (Tree.Shows("txtBossName"), Tree.Press("btnClearRecord")));
    }

    [Fact]
    public void Effects_on_a_fighter_are_shown_until_he_falls()
    {
        var monster = Battle.Spawn(nameof(MonsterKey.Monster_Footman), CharacterType.Monster_Normal, 0, new Vector3(40, 0, 0), 1, false)!;
        monster.AddCCState(Hero, SkillEffectName.Debuff_Stun, 5, true, false);
        monster.AddCCState(Hero, SkillEffectName.Debuff_Stun, 9, true, false);
        var icons = new EffectIcons();
        Tree.Root.Add(icons);
        Assert.Equal(1, Count());
        monster.Dead(null, null, false);
        Assert.Equal(0, Count());

        int Count()
        {
            icons.Show(monster);
            Tree.Refresh();
            return icons.Children.Count(static icon => icon.IsShown);
        }
    }

    [Fact]
    public void A_ring_shows_how_far_the_hero_may_walk()
    {
        foreach (var obelisk in Battle.ObeliskList.ToArray())
            obelisk.Dead(Hero, null, true);
        _stage.Step(1);
        Assert.True(Battle.MoveMode);
        Assert.Equal(Battle.MoveLimitRange / 2, MagneticField.Instance!.Radius, 0.01f);
    }

    [Fact]
    public void A_pointer_held_since_the_last_obelisk_doesnt_move_the_hero()
    {
        var dragStart = _watched.View.Camera.ToScreen(Battle.ObeliskList[0].HitPos.Position);
        Drag();
        foreach (var obelisk in Battle.ObeliskList.ToArray())
            obelisk.Dead(Hero, null, true);
        _stage.Step(0.5f);
        Assert.Equal((true, Vector3.Zero), (Battle.MoveMode, Hero.Position));
        Tree.Pointer.Release(dragStart);
        Drag();
        _stage.Step(0.5f);
        Assert.NotEqual(Vector3.Zero, Hero.Position);

        void Drag()
        {
            Tree.Pointer.Press(dragStart);
            Tree.Pointer.Move(dragStart + new Vector2(20, 0));
            _stage.Step(0.1f);
        }
    }

    public void Dispose() => _stage.Dispose();

    private StageBattleManager NextBattle() => _watched.Game.Start<StageBattleManager>(BattleContents.MainStage, 3);
}
