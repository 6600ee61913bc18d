namespace Quorvane.Tests.Progression;

public class StageTests
{
    private static readonly AbilityManager NoAbilities = new(new StatManager(new StatData(), new SaveData()));

    [Fact]
    public void Stages_follow_from_the_chapters()
    {
        var stages = new BattleStageDataManager(NoAbilities, Chapters(30));

        Assert.Equal(20, stages.GetContentMaxLevel(BattleContents.Catacomb));
        Assert.Equal(0, new BattleStageDataManager(NoAbilities, Chapters(10)).GetContentMaxLevel(BattleContents.Mine));
        Assert.True(stages.GetContentMaxLevel(BattleContents.TrainingIsland) > 0);
        var chapter = stages.GetStageData(BattleContents.MainStage, 1);
        Assert.Equal((BattleMode.Boss, 1), (chapter.WaveDatas[^1].Mode, chapter.WaveDatas[^1].Goal));
        Assert.Equal(BattleMode.Rush, stages.GetStageData(BattleContents.MainStage, 2).WaveDatas[^1].Mode);
        chapter.ChapterSkills!.Clear();
        Assert.NotEmpty(stages.GetStageData(BattleContents.MainStage, 1).ChapterSkills!);
    }

    [Theory]
    [InlineData(0, 3)]
    [InlineData(1, 6)]
    [InlineData(5, 22)]
    [InlineData(20, 167)]
    [InlineData(25, 167)]
    [InlineData(30, 1)]
    public void Levels_of_a_battle_cost_more_and_more(int level, int experience) =>
        Assert.Equal(experience, BattleStageDataManager.GetNeedPlayerExp(level).ToInt());

    [Fact]
    public void The_wave_plan_brings_events_every_five_waves()
    {
        var stages = new BattleStageDataManager(NoAbilities, Chapters(30));
        var plan = WavePlan.Create(stages.GetStageData(BattleContents.MainStage, 1), 1, 1);

        Assert.All(plan.Index().Where(wave => (wave.Index + 1) % 5 != 0), wave => Assert.Equal(BattleMode.Normal, wave.Item.Mode));
        Assert.All(new[] { 9, 14, 19 }, wave => Assert.NotEqual(BattleMode.Normal, plan[wave].Mode));
        Assert.Equal(plan, WavePlan.Create(stages.GetStageData(BattleContents.MainStage, 1), 1, 1));
        Assert.Equal(BattleMode.Rush, WavePlan.Create(stages.GetStageData(BattleContents.MainStage, 0), 0, 1)[4].Mode);
        Assert.Equal(unchecked((int)2166136261), WavePlan.StableHash(""));
    }

    [Fact]
    public void An_event_wave_brings_twice_as_many_or_a_few_elites_or_one_boss()
    {
        var waves = Enumerable.Range(0, 20)
            .Select(static wave => new BattleWaveData { Level = wave, Goal = 55, Mode = wave == 19 ? BattleMode.Boss : BattleMode.Normal });
        var stage = new BattleStageData { WaveDatas = [.. waves] };
        var plans = Enumerable.Range(1, 40).SelectMany(chapter => WavePlan.Create(stage, chapter, 1)).Select(static wave => (wave.Mode, wave.Goal));
        Assert.Equal([(BattleMode.Normal, 55), (BattleMode.Boss, 1), (BattleMode.Rush, 110), (BattleMode.Elite, 4)],
            plans.Distinct().OrderBy(static wave => wave.Mode));
    }

    [Theory]
    [InlineData(0.5f, 3, 4)]
    [InlineData(0.5f, 5, 8)]
    public void More_monsters_come_to_a_hero_who_attracts_them(float more, int goal, int expected)
    {
        var stage = new BattleStageData
        {
            BattleWaveType = BattleWaveType.NormalWave,
            WaveDatas = [.. Enumerable.Range(0, 20).Select(wave => new BattleWaveData { Level = wave, Goal = goal })],
        };
        Assert.Equal(expected, WavePlan.Create(stage, 3, 1 + more)[0].Goal);
    }

    [Fact]
    public void Chapter_rewards_wait_at_the_middle_and_the_end()
    {
        using var game = new HeadlessGame(1);
        var stages = new BattleStageDataManager(NoAbilities, Chapters(30));

        Assert.Equal([(0, 10), (1, 10), (1, 20), (2, 10), (2, 20)], stages.ChapterRewards.Take(5).Select(reward => (reward.Chapter, reward.Wave)));
        Assert.Equal(["Gold 800", "Gem 100"], Texts(stages.ChapterRewards[0]));
        Assert.Contains("UpgradeStone 90", Texts(stages.ChapterRewards.First(static reward => reward.Chapter == 9)));
        Assert.Equal([null, "EquipCommonKey 4", "EquipCommonKey 4", "EquipCommonKey 4",
                "EquipGoldenKey 1", "EquipGoldenKey 1", "EquipGoldenKey 1", "EquipGoldenKey 1", "EquipLegendaryKey 10"],
            Enumerable.Range(1, 9).Select(chapter => Texts(stages.ChapterRewards.Last(reward => reward.Chapter == chapter))
                .FirstOrDefault(static text => text.Contains("Key"))));
        Assert.All(stages.ChapterRewards.Index(), entry => Assert.Equal(entry.Index, entry.Item.Key));

        static IEnumerable<string> Texts(ChapterRewardData reward) => reward.Rewards.Select(item => $"{item.SubType} {item.Amount.GetUnitString(0)}");
    }

    [Fact]
    public void Idle_play_earns_from_the_first_minute()
    {
        using var game = new HeadlessGame(1);
        var stages = game.Stages.Definitions;

        Assert.Empty(stages.GetIdleRewardData(5, 59_999, true, false, false));
        Assert.Equal(nameof(CurrencyType.Gold), stages.GetIdleRewardData(5, 60_000, true, false, false).Single().GetKey());
        Assert.Equal(13 * 290, (int)stages.GetIdleRewardData(5, 36_000_000, true, true, false)[0].Amount);
        var shown = stages.GetIdleRewardData(5, 60_000, true, false, true);
        Assert.Equal(0.04f, shown.Single(item => item.GetKey() == nameof(CurrencyType.RandomRewardBox)).DropChance);
        Assert.Equal([10, 13], new[] { false, true }.Select(isFast =>
            (int)stages.GetIdleRewardData(5, 60_000, true, isFast, true).Single(static item => item.GetKey() == nameof(CurrencyType.Gem)).Amount));
    }

    [Fact]
    public void Gold_bonuses_apply_to_battles_and_idle_rewards()
    {
        using var game = new HeadlessGame(1);
        Assert.Equal((1000, 290), (EarnBattleGold(), PerHour()));

        var stats = StatCalculator.GetPlayerStat()!;
        (stats[StatType.GoldGain_Battle], stats[StatType.GoldGain_Idle]) = (0.5f, 1);
        Assert.Equal((1500, 580), (EarnBattleGold(), PerHour()));

        int PerHour() => game.Stages.Definitions.GetIdleRewardGoldPerHour(5, 1, true);

        int EarnBattleGold()
        {
            var before = game.Items.Get(CurrencyType.Gold);
            new BattleSettlement(BattleServices.Gather(), BattleContents.Catacomb, 1, 1, false)
                .GrantRewards(false, new Dictionary<CurrencyType, BigInteger> { [CurrencyType.Gold] = 1000 });
            return (int)(game.Items.Get(CurrencyType.Gold) - before);
        }
    }

    [Fact]
    public void A_dungeon_pays_the_gold_its_window_promises_in_normal_and_fast_battles()
    {
        using var game = new HeadlessGame(1);
        StatCalculator.GetPlayerStat()![StatType.GoldGain_Battle] = 0.5f;
        game.Stages.SetHighestStage(BattleContents.GoldTemple, 4, 0);
        var entry = new DungeonEntry(BattleContents.GoldTemple, game.Stages, game.Items);

        var promised = GetPromisedGold(3);

        Assert.Equal(promised, Gained(() => new BattleSettlement(BattleServices.Gather(), BattleContents.GoldTemple, 3, 0, false)
            .GrantRewards(true, new Dictionary<CurrencyType, BigInteger>())));
        Assert.Equal(promised, Gained(() => entry.Sweep(1)));

        // After the last level, that one is repeated.
        var last = game.Stages.Definitions.GetContentMaxLevel(BattleContents.GoldTemple) - 1;
        new BattleSettlement(BattleServices.Gather(), BattleContents.GoldTemple, last, 0, false).RecordVictory();
        Assert.True(game.Stages.IsDungeonAllClear(BattleContents.GoldTemple));
        Assert.Equal(GetPromisedGold(last), Gained(() => entry.Sweep(1)));

        BigInteger GetPromisedGold(int level) =>
            entry.PreviewRewards(level).Single(static reward => reward.SubType == nameof(CurrencyType.Gold)).Amount.ToBigInteger();

        BigInteger Gained(Action play)
        {
            var before = game.Items.Get(CurrencyType.Gold);
            play();
            return game.Items.Get(CurrencyType.Gold) - before;
        }
    }

    [Fact]
    public void Progress_only_ever_rises()
    {
        using var game = new HeadlessGame(1);
        var stages = game.Stages;

        // Chapter 4 pays its halfway reward after ten waves.
        var reward = stages.Definitions.ChapterRewards.First(static reward => reward.Chapter == 3);
        foreach (var wave in new[] { reward.Wave - 1, reward.Wave })
        {
            stages.SetHighestStage(BattleContents.MainStage, 3, wave);
            Assert.Equal(wave == reward.Wave, stages.CheckChapterReward(reward.Key));
        }

        stages.SetHighestStage(BattleContents.MainStage, 3, 12);
        stages.Record!.FailCount = 4;
        stages.SetHighestStage(BattleContents.MainStage, 3, 0);
        stages.SetHighestStage(BattleContents.MainStage, 2, 20);
        Assert.Equal((3, 12, 4), (stages.Record.Chapter, stages.Record.Wave, stages.Record.FailCount));

        stages.SetHighestStage(BattleContents.MainStage, 4, 0);
        Assert.Equal((4, 0, 0), (stages.Record.Chapter, stages.Record.Wave, stages.Record.FailCount));
        Assert.Equal("4-20", stages.GetHighestStageString(false));
        Assert.Equal((4, 0), stages.GetIntToChapterAndWave(stages.GetHighestStageToInt()));
        stages.SetHighestStage(BattleContents.Catacomb, 999, 0);
        Assert.Equal(stages.Definitions.GetContentMaxLevel(BattleContents.Catacomb) + 1, stages.GetContentsLevel(BattleContents.Catacomb));

        // Winning the last level is reported to boards and honors, too.
        var best = new List<(BattleContents, int)>();
        using var news = stages.OnNewBest.Subscribe(best.Add);
        stages.SetDungeonAllClear(BattleContents.Arsenal);
        Assert.Equal([(BattleContents.Arsenal, stages.Definitions.GetContentMaxLevel(BattleContents.Arsenal))], best);
    }

    [Fact]
    public void A_player_who_had_won_everything_continues_when_chapters_are_added()
    {
        var record = new StageSaveData
        {
            Chapter = 29, Wave = 1, ClearAllChapter = true,
            DungeonData = new() { [BattleContents.Catacomb] = new() { Level = 19, ClearAll = true } }
        };

        using var game = new HeadlessGame(1, new SaveData { PlayData = new PlayData { Stage = record } });

        Assert.Equal((30, 0, 30), (record.Chapter, record.Wave, game.Stages.GetChaptersWon()));
        Assert.Equal((20, false), (game.Stages.GetContentsLevel(BattleContents.Catacomb), game.Stages.IsDungeonAllClear(BattleContents.Catacomb)));
    }

    [Fact]
    public void A_new_day_fills_up_but_takes_nothing_away()
    {
        using var game = new HeadlessGame(1);
        var record = game.Stages.Record!;
        Assert.Equal(2, (int)game.Items.Get(CurrencyType.CatacombTicket));
        Assert.True(game.Stages.UseAdTicket(BattleContents.Catacomb));
        Assert.False(game.Stages.UseAdTicket(BattleContents.Catacomb));
        game.Items.Use(CurrencyType.ArsenalTicket, 1, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        game.Items.Add(CurrencyType.CatacombTicket, 3, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        record.StageFastClear!.FastClear = 6;

        game.Stages.DailyReset(record.DailyReset + 1);

        Assert.Equal((2, 5), ((int)game.Items.Get(CurrencyType.ArsenalTicket), (int)game.Items.Get(CurrencyType.CatacombTicket)));
        Assert.Equal((6, 1), (record.StageFastClear.FastClear, game.Stages.GetRemainTicketAd(BattleContents.Catacomb)));
        (record.StageFastClear.FastClear, record.StageFastClear.FastClearAd) = (0, 0);
        game.Stages.DailyReset(record.DailyReset + 1);
        Assert.Equal((4, 2), (game.Stages.GetStageFastClearCount(), game.Stages.GetStageFastClearAdCount()));
    }

    /// <summary>Random rewards need at least an hour's worth.</summary>
    [Theory]
    [InlineData(BattleContents.MainStage, 17, 9, false, "Gold 563")]
    [InlineData(BattleContents.Catacomb, 2, 0, true, "Gem 22, EquipStone 264")]
    [InlineData(BattleContents.Catacomb, 40, 0, true, "Gem 42, EquipStone 1872")]
    [InlineData(BattleContents.GoldTemple, 2, 0, true, "Gem 22, Gold 2320, Energy 5")]
    [InlineData(BattleContents.GoldTemple, 40, 0, true, "Gem 42, Gold 39494, Energy 10")]
    [InlineData(BattleContents.Arsenal, 2, 0, true, "UpgradeStone 23, EquipmentRecipe 1, EquipCommonKey 1, EquipGoldenKey 1, EquipLegendaryKey 1")]
    [InlineData(BattleContents.Arsenal, 40, 0, true, "UpgradeStone 164, EquipmentRecipe 3, EquipCommonKey 1, EquipGoldenKey 1, EquipLegendaryKey 1")]
    [InlineData(BattleContents.Mine, 12, 0, true, "Gem 100, MinePickaxe 20, StatueStone 90")]
    [InlineData(BattleContents.TrainingIsland, 4, 0, true, "ExpPotion 5")]
    [InlineData(BattleContents.TrainingIsland, 5, 0, true, "ExpPotion 6, TierUpPotion 1")]
    [InlineData(BattleContents.CoOp, 0, 7, false, "ArtifactUpgradeStone 21")]
    [InlineData(BattleContents.CoOp, 0, 9, true, "ArtifactUpgradeStone 30, Gem 10")]
    [InlineData(BattleContents.Catacomb, 2, 0, false, "")]
    public void Battles_pay_by_how_hard_they_were_and_how_far_the_hero_came(BattleContents contents, int level, int wave, bool isClear, string expected)
    {
        using var game = new HeadlessGame(1);
        var paid = Enumerable.Range(0, 50).Select(_ => string.Join(", ", game.Stages.Definitions
            .GetContentClearRewardData(contents, level, wave, isClear, isShowUI: true, isChallengeMode: false)
            .Select(static reward => $"{reward.SubType} {reward.Amount.ToInt()}")));
        Assert.Equal([expected], paid.Distinct());
    }

    [Fact]
    public void Abilities_let_dungeons_pay_more_and_idle_rewards_pile_up_for_longer()
    {
        using var game = new HeadlessGame(1);
        Assert.Equal(100, Gems());
        game.Items.Add(new ItemAbility(AbilityType.DungeonReward, 0.5f), ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        Assert.Equal(150, Gems());
        game.Items.Add(new ItemAbility(AbilityType.MaxIdleTime, 2), ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        Assert.Equal(8 * TimeUtils.OneHourMillisecond, game.Stages.GetMaxIdleTime());
        var gold = Gold();
        game.Items.Add(new ItemAbility(AbilityType.IdleReward, 0.5f), ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        Assert.Equal(1.5f * gold, Gold(), 1f);

        int Gems() => game.Stages.Definitions.GetContentClearRewardData(BattleContents.Mine, 3, 0, true, false, false)
            .Single(static reward => reward.SubType == nameof(CurrencyType.Gem)).Amount.ToInt();
        int Gold() => game.Stages.Definitions.GetIdleRewardGoldPerHour(5, 1, isClearBattle: true);
    }

    /// <summary>The equally hard chapter may have more or fewer waves.</summary>
    [Theory]
    [InlineData(3, 19, true, 1)]
    [InlineData(3, 0, false, 0.525f)]
    [InlineData(12, 9, true, 1)]
    [InlineData(12, 4, false, 0.75f)]
    [InlineData(9, 0, true, 1)]
    [InlineData(9, 9, false, 0.75f)]
    public void A_challenge_pays_like_an_equally_hard_chapter(int level, int wave, bool isClear, float hours)
    {
        using var game = new HeadlessGame(1);
        var rewards = new BattleSettlement(BattleServices.Gather(), BattleContents.MainStage, level, wave, isChallengeMode: true)
            .GrantRewards(isClear, new Dictionary<CurrencyType, BigInteger>()).ToLookup(static item => item.GetKey(), static item => (int)item.Amount);
        Assert.Equal(game.Stages.Definitions.GetIdleRewardGoldPerHour(level + 6, hours, false), rewards[nameof(CurrencyType.Gold)].Single());
        // Gems come from its stars, though a few may still drop.
        Assert.True(rewards[nameof(CurrencyType.Gem)].Sum() < 100);
    }

    [Fact]
    public void A_challenge_earns_its_second_star_by_its_own_mission()
    {
        using var game = new HeadlessGame(1);
        game.Start<BattleManager>(BattleContents.ChallengeMainStage, 1);
        game.Run(1);
        var (stats, state) = (game.Hero.Stats, game.Hero.PlayerState);
        (state.UltimateUseCount, state.MissionStartCount, state.MissionClearCount, state.EquipWeaponType) = (1, 2, 1, SkillName.None);
        stats.CurrentHp = stats.GetStat(StatType.Hp) * 0.49f;
        Assert.Empty(Earned());

        (state.UltimateUseCount, state.MissionClearCount, state.KillBoss30Second, state.EquipWeaponType) = (0, 2, true, SkillName.Dagger);
        stats.CurrentHp = stats.GetStat(StatType.Hp) * 0.51f;
        Assert.Equal(
            [ChallengeModeQuestType.StageClearOverHalfHp, ChallengeModeQuestType.NoUltimateClear, ChallengeModeQuestType.AllMissionClear,
                ChallengeModeQuestType.DefeatBoss30secondClear, ChallengeModeQuestType.DaggerClear], Earned());

        IEnumerable<ChallengeModeQuestType> Earned() =>
            Enumerable.Range(0, 14).Where(stage => ChallengeRules.EarnedStars(stage, game.Hero).Contains(1))
                .Select(static stage => ChallengeRules.MissionOf(stage));
    }

    [Fact]
    public void Only_chapters_with_a_boss_ask_for_a_quick_boss_kill()
    {
        var stages = new BattleStageDataManager(NoAbilities);

        Assert.All(Enumerable.Range(0, stages.MainStageData.Count).Where(ChallengeRules.RequiresQuickBossKill),
            chapter => Assert.Contains(stages.GetStageData(BattleContents.MainStage, chapter).WaveDatas, static wave => wave.Mode == BattleMode.Boss));
    }

    /// <summary>The first is short; every third has no boss.</summary>
    private static List<BattleStageData> Chapters(int count) => [.. Enumerable.Range(0, count).Select(chapter => new BattleStageData
    {
        BattleWaveType = chapter == 0 ? BattleWaveType.ShortWave : BattleWaveType.NormalWave,
        BossKey = chapter % 3 == 2 ? MonsterKey.None : MonsterKey.Monster_HeavyKnight,
        StageMonsterData = [new() { MonsterName = MonsterKey.Monster_Footman, MonsterAppearWeight = 1 }],
        ChapterSkills = [new() { SkillName = SkillName.Monster_FireResist }],
    })];
}
