namespace Quorvane.Tests.Battle;

// How a battle ends, and what it leaves.
public partial class StageBattleTests
{
    [Theory]
    [InlineData("victory")]
    [InlineData("program killed with the last blow")]
    [InlineData("death")]
    [InlineData("time")]
    [InlineData("giving up")]
    [InlineData("killed program")]
    public void Energy_is_paid_and_rewards_are_granted_once(string end)
    {
        var save = new SaveData();
        var game = new HeadlessGame(2, save);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, LongChapter);
        Fight(game, battle, () => battle.BattleWaveLevel >= 6);
        game.Stages.Record!.TotalDamage = 1e15;
        battle.DropItem(DropItemType.EquipStone, game.Hero.Position, 7, true, false);
        game.Hero.AddSkill(SkillName.Light_Dark, 1);
        var (energy, gold) = (game.Items.Get(CurrencyType.Energy), game.Items.Get(CurrencyType.Gold));
        switch (end)
        {
            case "victory":
                Win(game, battle);
                break;
            case "program killed with the last blow":
                Fight(game, battle, () => battle.IsBattleEnd);
                game.Dispose();
                game = new HeadlessGame(2, save);
                break;
            case "death":
                game.Hero.Dead(null, null, true);
                break;
            case "time":
                battle.BattleRemainTime = 0.01f;
                break;
            case "giving up":
                battle.Leave();
                break;
            case "killed program":
                game.Dispose();
                game = new HeadlessGame(2, save);
                Assert.Contains(BattleSettlement.SettleUnfinished(BattleServices.Gather()), static reward => reward.GetKey() == nameof(SkillName.Light_Dark));
                break;
        }
        if (battle.Exists())
        {
            game.Run(5);
            battle.EndGame(true, true, 0);
            battle.EndGame(false, false, 0);
            battle.Leave();
            game.Run(5);
            Assert.Equal(end == "victory", battle.Result!.IsClear);
            Assert.Contains(battle.Result.Rewards, static reward => reward.GetKey() == nameof(SkillName.Light_Dark));
        }

        var won = game.Items.Get(CurrencyType.Gold) - gold;
        Assert.Empty(BattleSettlement.SettleUnfinished(BattleServices.Gather()));
        Assert.Equal(energy - 5, game.Items.Get(CurrencyType.Energy));
        Assert.InRange((int)won, 100, 250);
        Assert.Equal(7, game.Items.Get(CurrencyType.EquipStone));
        Assert.Equal(1, Main.Instance.Get<RepeatQuestManager>().QuestDataTable.Single(static quest => quest.Type == QuestType.Light_Dark_Master).GetProgress());
        Assert.Equal(1, Main.Instance.Get<Quest7DaysEventManager>().GetQuestData(1).Single(static quest => quest.Type == QuestType.PlayMainGame).GetProgress());
        var isWon = end is "victory" or "program killed with the last blow";
        Assert.Equal(isWon ? (LongChapter + 1, 0) : (LongChapter, 1e15), (game.Stages.Record!.Chapter, game.Stages.Record.TotalDamage.ToDouble()));
        Assert.Equal(end == "death" ? 1 : 0, game.Stages.Record.FailCount);
        game.Dispose();
    }

    /// <summary>Even before the merchant arrives.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_wave_is_won_with_its_last_enemy(bool isGivenUp)
    {
        var save = new SaveData();
        using (var cut = new HeadlessGame(1, save))
        {
            var battle = cut.Start<StageBattleManager>(BattleContents.MainStage, LongChapter);
            Fight(cut, battle, () => battle.DropItems.Exists(static item => item.Type == DropItemType.BossSkillBox_0));
            Assert.Equal(9, battle.BattleWaveLevel);
            if (isGivenUp)
                battle.Leave();
        }
        using var game = new HeadlessGame(2, save);
        Assert.Equal(isGivenUp, BattleSettlement.SettleUnfinished(BattleServices.Gather()).Count == 0);
        Assert.Equal((LongChapter, 10), (game.Stages.Record!.Chapter, game.Stages.Record.Wave));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_wave_that_is_not_won_does_not_count(bool isKilled)
    {
        var save = new SaveData();
        using (var cut = new HeadlessGame(1, save))
        {
            var battle = cut.Start<StageBattleManager>(BattleContents.MainStage, LongChapter);
            cut.Hero.AddSkill(SkillName.HeavyBlow, 1);
            cut.Run(1);
            if (!isKilled)
                battle.Leave();
        }
        using var game = new HeadlessGame(2, save);
        Assert.Equal(isKilled, BattleSettlement.SettleUnfinished(BattleServices.Gather()).Count > 0);
        Assert.Equal((LongChapter, 0), (game.Stages.Record!.Chapter, game.Stages.Record.Wave));
    }

    /// <summary>Otherwise he could close the game and come back until he likes his cards.</summary>
    [Theory]
    [InlineData(4)]
    [InlineData(9)]
    public void Closing_the_game_over_the_first_cards_costs_as_much_as_leaving(int chapter)
    {
        var save = new SaveData();
        using (var cut = new HeadlessGame(1, save))
        {
            using var panel = new PanelStub { LeavesChoicesOpen = true };
            cut.Items.Add(new ItemAbility(AbilityType.PreSkillSelect, 1), ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
            var battle = cut.Start<StageBattleManager>(BattleContents.MainStage, chapter);
            for (cut.Run(1); battle.Choices.Current is AugmentChoice augments; cut.Run(1))
            {
                augments.Decide();
                augments.Close();
            }
            Assert.IsType<SkillCardChoice>(battle.Choices.Current);
            Assert.False(battle.CheckFreeExit());
        }
        using var game = new HeadlessGame(2, save);
        Assert.NotEmpty(BattleSettlement.SettleUnfinished(BattleServices.Gather()));
    }

    [Fact]
    public void In_older_saves_the_wave_alone_reveals_a_running_battle()
    {
        var stage = new StageSaveData { Chapter = LongChapter, PlayingChapter = LongChapter, PlayingWave = 3 };
        using var game = new HeadlessGame(1, new SaveData { PlayData = new PlayData { Stage = stage } });
        Assert.NotEmpty(BattleSettlement.SettleUnfinished(BattleServices.Gather()));
        Assert.Equal((LongChapter, 3, 0), (stage.Chapter, stage.Wave, BattleSettlement.SettleUnfinished(BattleServices.Gather()).Count));
    }

    [Fact]
    public void A_challenge_earns_stars_instead_of_progress()
    {
        using var game = new HeadlessGame(1);
        var level = Enumerable.Range(1, 99).First(ChallengeRules.RequiresQuickBossKill);
        var battle = game.Start<StageBattleManager>(BattleContents.ChallengeMainStage, level);

        Fight(game, battle, () => battle.GetBattleMission(BattleMissionType.KillBoss) is not null);
        Assert.InRange(battle.GetBattleMission(BattleMissionType.KillBoss)!.RemainTime, 29, 30);
        Win(game, battle);

        Assert.Equal((0, 0), (game.Stages.Record!.Chapter, game.Stages.Record.Wave));
        var challenges = Main.Instance.Get<ChallengeModeManager>();
        Assert.True(challenges.IsCompleted(level, 0) && challenges.IsCompleted(level, 1));
        Assert.Equal(Enumerable.Range(0, 3).Where(star => challenges.IsCompleted(level, star)), battle.Result!.Stars);
        var stats = battle.Player!.Stats;
        foreach (var (share, isUnhurt) in new[] { (1f, true), (0.99f, false) })
        {
            stats.CurrentHp = stats.GetStat(StatType.Hp) * share;
            Assert.Equal(isUnhurt, ChallengeRules.EarnedStars(level, battle.Player).Contains(2));
        }
        Assert.True(challenges.GetTotalStarReward(1));
        challenges.SetGetTotalStarReward(1);
        Assert.False(challenges.GetTotalStarReward(1));
    }

    [Theory]
    [InlineData(BattleContents.ChallengeMainStage, 7, false)]
    [InlineData(BattleContents.ChallengeMainStage, 8, true)]
    [InlineData(BattleContents.MainStage, 7, true)]
    public void Auto_play_saves_the_ultimate_where_a_star_requires_winning_without_it(BattleContents contents, int level, bool isUsed)
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(contents, level);
        game.Run(10, () => battle.IsBattleStart);
        battle.SetAutoPlayMode(true);
        battle.Spawn(nameof(MonsterKey.Monster_Footman), CharacterType.Monster_Boss, 0, new Vector3(0, 0, 5), 1, false);
        game.Hero.AddRageSeconds(10_000, false);
        game.Run(1);
        Assert.Equal(isUsed ? 1 : 0, game.Hero.PlayerState.UltimateUseCount);
    }

    [Fact]
    public void A_challenge_cut_off_by_closing_the_game_is_no_progress_either()
    {
        var save = new SaveData();
        using (var cut = new HeadlessGame(1, save))
        {
            var battle = cut.Start<StageBattleManager>(BattleContents.ChallengeMainStage, LongChapter);
            Fight(cut, battle, () => battle.BattleWaveLevel >= 2);
        }
        using var game = new HeadlessGame(2, save);
        Assert.NotEmpty(BattleSettlement.SettleUnfinished(BattleServices.Gather()));
        Assert.Equal((0, 0), (game.Stages.Record!.Chapter, game.Stages.Record.Wave));
    }

    [Fact]
    public void Leaving_at_the_very_start_costs_and_earns_nothing()
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, LongChapter);
        game.Run(1);
        var before = Newtonsoft.Json.JsonConvert.SerializeObject(game.Save.CurrencyData);

        battle.Leave();
        game.Run(2);

        Assert.False(battle.Exists());
        Assert.Equal(before, Newtonsoft.Json.JsonConvert.SerializeObject(game.Save.CurrencyData));
        Assert.Empty(BattleSettlement.SettleUnfinished(BattleServices.Gather()));

        battle = game.Start<StageBattleManager>(BattleContents.MainStage, LongChapter);
        game.Hero.AddSkill(SkillName.HeavyBlow, 1);
        Assert.False(battle.CheckFreeExit(), "Leaving is free despite an augment, so players could retry for a better one.");
    }

    /// <summary>A skill may have kept him alive at one hit point until now.</summary>
    [Fact]
    public void A_hero_who_has_won_neither_dies_nor_learns()
    {
        using var game = new HeadlessGame(1);
        using var panel = new PanelStub();
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, 2);
        Fight(game, battle, () => battle.GetBattleMission(BattleMissionType.MainBattle)?.IsComplete == true);

        game.Hero.Dead(null, null, true);
        battle.Choices.Add(new SkillCardChoice(SelectType.Free));
        game.Run(5);

        Assert.DoesNotContain("revive", panel.Shown);
        Assert.True(battle.Result!.IsClear);
    }

    [Fact]
    public void A_fallen_hero_may_revive_once_and_automatic_play_continues()
    {
        using var game = new HeadlessGame(1);
        using var panel = new PanelStub();
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, 2);
        Fight(game, battle, () => battle.BattleWaveLevel >= 2);

        battle.SetAutoPlayMode(true);
        var elite = battle.Spawn(nameof(MonsterKey.Monster_Footman), CharacterType.Monster_Elite, 0, new Vector3(0, 0, 20), 1, false)!;
        var treasure = battle.Spawn(nameof(MonsterKey.Chest), CharacterType.Object, 0, new Vector3(0, 0, 30), 1, false)!;
        game.Hero.Dead(null, null, true);
        Assert.Equal(["revive"], panel.Shown);
        battle.ReviveAd();
        Assert.Equal(1, game.Hero.Stats.HealthShare);
        Assert.False(treasure.IsDead);
        Assert.Same(elite, Assert.Single(battle.Enemies, static enemy => !enemy.CheckIsFixedObject()));
        Assert.Equal(5, elite.CCState[SkillEffectName.Debuff_Stun].Duration);
        game.Run(2);
        Assert.False(game.Hero.IsDead);
        Assert.False(battle.IsBattleStop());
        Assert.True(battle.IsAutoPlayMode);

        game.Hero.Dead(null, null, true);
        game.Run(3);
        Assert.False(battle.IsAutoPlayMode);
        Assert.Equal(["revive", "result"], panel.Shown);
        Assert.False(battle.Result!.IsClear);
    }

    [Fact]
    public void A_battle_that_is_set_up_again_starts_afresh()
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, 1);
        var (missions, choices) = (battle.Missions.Count, battle.Choices.Current?.GetType());
        battle.SetAutoPlayMode(true);
        game.Run(60);
        foreach (var obelisk in battle.ObeliskList.ToArray())
            obelisk.Dead(null, null, true);
        Assert.True(battle is { MoveMode: true, BattleElapsedTime: > 0, BattleWaveLevel: > 0 });
        battle.DeclineRevive();

        battle.InitBattleData(BattleContents.MainStage, game.Hero, 1);

        Assert.Equal((false, false, 0f, 0, 0, 1), (battle.MoveMode, battle.IsBattleEnd, battle.BattleElapsedTime, battle.BattleWaveLevel,
            battle.KillStreak.Count, battle.ReviveAdCount));
        Assert.Equal((missions, choices), (battle.Missions.Count, battle.Choices.Current?.GetType()));
    }
}
