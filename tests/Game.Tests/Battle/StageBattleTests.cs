namespace Quorvane.Tests.Battle;

public partial class StageBattleTests
{
    private const int LongChapter = 1;

    [Fact]
    public void A_chapter_of_20_waves_runs_to_its_end_and_pays()
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, LongChapter);
        var gold = game.Items.Get(CurrencyType.Gold);

        Win(game, battle);

        Assert.True(battle.Result is { IsClear: true, IsBest: true });
        Assert.EndsWith(" 20/20", battle.GetWaveText());
        Assert.Equal((LongChapter + 1, 0), (game.Stages.Record!.Chapter, game.Stages.Record.Wave));
        Assert.True(game.Items.Get(CurrencyType.Gold) > gold);
        Assert.Contains(battle.Result.Rewards, reward => reward.GetKey() == nameof(CurrencyType.Gem));
        Assert.True(game.Hero.PlayerState.Level > 10, $"The hero only reached level {game.Hero.PlayerState.Level}.");
    }

    [Fact]
    public void The_same_seed_gives_the_same_battle()
    {
        Assert.Equal(PlayBattle(7), PlayBattle(7));
        Assert.NotEqual(PlayBattle(7), PlayBattle(8));

        static string PlayBattle(int seed)
        {
            using var game = new HeadlessGame(seed);
            var battle = game.Start<StageBattleManager>(BattleContents.MainStage, LongChapter);
            Win(game, battle);
            var rewards = battle.Result!.Rewards.Select(reward => $"{reward.GetKey()} {reward.Amount}");
            return $"{battle.BattleElapsedTime} {game.World.Random.NextBits()} {string.Join(',', rewards)}";
        }
    }

    [Fact]
    public void The_first_ultimate_is_explained_and_time_stops_until_it_is_used()
    {
        using var game = new HeadlessGame(1);
        using var panel = new PanelStub();
        game.Start<StageBattleManager>(BattleContents.MainStage, 0);
        game.Hero.Invincibilities++;
        game.Run(300, () => panel.Shown.Contains("main_tutorial_ultimate_dialogue"));
        Assert.Contains("main_tutorial_ultimate_dialogue", panel.Shown);
        game.Run(1);
        Assert.Equal(0, game.World.TimeScale);
        game.Hero.UseUltimateSkill();
        game.Run(3);
        Assert.True(game.World.TimeScale > 0);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Double_speed_is_explained_to_players_who_havent_found_it(bool hasFound)
    {
        using var game = new HeadlessGame(1);
        using var panel = new PanelStub();
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, LongChapter);
        if (hasFound)
            battle.ToggleGameSpeed();
        game.Run(10, () => panel.Shown.Contains("main_tutorial_gamespeed_dialogue_0"));
        Assert.Equal(!hasFound, panel.Shown.Contains("main_tutorial_gamespeed_dialogue_0"));
    }

    [Theory]
    [InlineData(BattleWaveType.NormalWave, 0, 0)]
    [InlineData(BattleWaveType.EliteWave, 1, 1)]
    [InlineData(BattleWaveType.BossWave, 10, 11)]
    public void Short_chapters_start_the_hero_off_with_some_skills(BattleWaveType type, int level, int cards)
    {
        using var game = new HeadlessGame(1);
        using var panel = new PanelStub { LeavesChoicesOpen = true };
        var chapter = game.Stages.Definitions.MainStageData.Index().First(stage => stage.Index > 0 && stage.Item.BattleWaveType == type).Index;
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, chapter);
        Assert.Equal(level, game.Hero.PlayerState.Level);
        var offered = 0;
        game.Run(2, () =>
        {
            offered += battle.Choices.Current switch { null => 0, SkillCardChoice choice => choice.SelectCount * choice.Tiers.Count, _ => 1 };
            battle.Choices.Current?.Close();
            return false;
        });
        Assert.Equal(cards, offered);
    }

    [Fact]
    public void A_streak_of_kills_ends_with_a_pause_of_two_seconds()
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, LongChapter);
        battle.AddMonsterKillCount(default, CharacterType.Monster_Normal, 0, 2, 1, null);
        game.Run(1.9f);
        battle.AddMonsterKillCount(default, CharacterType.Monster_Normal, 0, 1, 1, null);
        game.Run(1.9f);
        Assert.Equal(3, battle.KillStreak.Count);
        game.Run(0.2f);
        Assert.Equal(0, battle.KillStreak.Count);
    }

    [Theory]
    [InlineData(DropItemType.BossSkillBox_0, 9)]
    [InlineData(DropItemType.BossSkillBox_1, 14)]
    public void Skill_books_and_coins_drop_after_event_waves(DropItemType book, int wave)
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, LongChapter);
        Fight(game, battle, () => battle.DropItems.Exists(item => item.Type == book));
        Assert.Equal(wave, battle.BattleWaveLevel);
        Assert.InRange(battle.DropItems.Count(static item => item.Type == DropItemType.LuckyCoin), 6, 9);
        Assert.Contains(battle.DropItems, static item => item.Type == DropItemType.LifeOrb);
    }

    [Fact]
    public void A_merchant_comes_once_the_hero_has_all_coins_of_the_wave()
    {
        using var game = new HeadlessGame(1);
        using var panel = new PanelStub { LeavesChoicesOpen = true };
        // Its lesson would wait for a click.
        game.Stages.RecordLesson("GameSpeed");
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, LongChapter);
        Fight(game, battle, () =>
        {
            if (battle.EventWaveRemainCount > 0)
                game.Hero.PlayerState.CurrentLuckyCoin = 0;
            if (battle.Choices.Current is not SkillShopChoice)
                battle.Choices.Current?.Close();
            return battle.Choices.Current is SkillShopChoice;
        });
        Assert.Equal(9, battle.BattleWaveLevel);
        Assert.InRange(game.Hero.GetLuckyCoin(false), 30, 35);
    }

    [Fact]
    public void Skills_react_to_each_new_wave()
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, LongChapter);
        game.Run(2);
        game.Hero.AddSkill(SkillName.EQ_WaveAttackUp, 1);
        var before = game.Hero.Stats.GetStat(StatType.Attack);
        battle.NextWave(0);
        Assert.True(game.Hero.Stats.GetStat(StatType.Attack) > before);
    }

    [Fact]
    public void Each_obelisk_has_a_different_strength()
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, LongChapter);
        var health = battle.ObeliskList.Select(static obelisk => obelisk.Stats.CurrentHp.ToDouble()).Order().ToArray();
        (battle.BattleWaveLevel, battle.StageData!.Strength) = (battle.WaveCount, 1);
        var own = battle.GetBaseStats(CharacterType.Object, (int)MonsterKey.Monster_Obelisk)[StatType.Hp].ToDouble();
        Assert.Equal([2.5, 5, 7.5, 10], health.Select(each => Math.Round(each / own, 1)));
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(90, false)]
    [InlineData(270, false)]
    [InlineData(180, true)]
    public void A_hero_at_the_edge_of_the_field_stays_in_view(float direction, bool isBossWave)
    {
        using var game = new HeadlessGame(1);
        var camera = CameraManager.Create(game.World);
        var battle = WalkToEdge(game, direction);
        battle.SetBottomLocated(isBossWave);
        game.Run(2);
        Assert.Equal(battle.MoveLimitRange / 2, game.Hero.Position.Length(), 1f);
        var viewPosition = camera.ToView(game.Hero.Position);
        Assert.InRange(viewPosition.X, 0.1f, 0.9f);
        Assert.InRange(viewPosition.Y, 0.24f, 0.67f);
        battle.AddBattleMission(BattleMissionType.KillMonster, BattleMissionRewardType.None, 1, 0, true);
        game.Run(2);
        Assert.InRange(camera.ToView(game.Hero.Position).Y, 0.24f, 0.61f);
    }

    [Theory]
    [InlineData(13)]
    [InlineData(-18)]
    public void At_the_edge_a_boss_is_seen_above_the_hero_and_below_him(float ahead)
    {
        using var game = new HeadlessGame(1);
        var camera = CameraManager.Create(game.World);
        var battle = WalkToEdge(game, 0);
        battle.SetBottomLocated(true);
        var boss = battle.Spawn(nameof(MonsterKey.Monster_Scarecrow), CharacterType.Monster_Boss, 0, game.Hero.Position + new Vector3(0, 0, ahead), 2, false)!;
        game.Run(3);
        Assert.InRange(camera.ToView(boss.Position).Y, 0.22f, 0.75f);
    }

    [Theory]
    [InlineData(SkillName.Sword)]
    [InlineData(SkillName.Arrow)]
    [InlineData(SkillName.Shield)]
    [InlineData(SkillName.Dagger)]
    public void Every_weapon_hits_the_obelisk_the_player_aims_at(SkillName weapon)
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, LongChapter);
        battle.Choices.Clear();
        game.Hero.InitCharacter(CharacterType.Player, 0);
        game.Hero.SetLoadout(new HeroLoadout { Weapon = weapon });
        game.Hero.Invincibilities = 1;
        foreach (var obelisk in battle.ObeliskList)
        {
            var before = obelisk.Stats.CurrentHp;
            game.Hero.AimedTarget = obelisk;
            game.Run(5, () => obelisk.Stats.CurrentHp < before);
            Assert.True(obelisk.Stats.CurrentHp < before);
        }
    }

    [Theory]
    [InlineData(BattleContents.MainStage)]
    [InlineData(BattleContents.ChallengeMainStage)]
    public void Meeting_a_great_boss_explains_the_obelisks(BattleContents contents)
    {
        const string Line = "main_player_talking_obelisk";
        using var game = new HeadlessGame(1);
        using var panel = new PanelStub { LeavesChoicesOpen = true };
        var battle = game.Start<StageBattleManager>(contents, 9);
        game.Run(3);
        Assert.DoesNotContain(Line, panel.Said);
        game.Run(3, () =>
        {
            battle.Choices.Current?.Close();
            return panel.Said.Contains(Line);
        });
        Assert.Contains(Line, panel.Said);

        game.Run(5, () => battle.Enemies.Exists(static enemy => enemy.Type == CharacterType.Monster_Boss));
        // Only shields are lost, no health.
        battle.Enemies.Find(static enemy => enemy.Type == CharacterType.Monster_Boss)!.Stats.RemoveAllShields();
        // In this chapter it follows the hero's level and isn't a wave he won.
        battle.BattleWaveLevel = 12;
        game.Hero.Dead(null, null, true);
        game.Run(3);
        battle.DeclineRevive();
        game.Run(3);
        Assert.Equal(0, game.Stages.Record!.Wave);
        Assert.Equal("The hero has fallen. Excalibur: 77% HP left Break the stones, and you're free to move.",
            string.Join(' ', battle.GetDefeatReasons(battle.Result!)));
    }

    [Fact]
    public void A_treasure_chest_waits_for_a_hero_who_breaks_the_ring()
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, LongChapter);
        Fight(game, battle, () => battle.BattleWaveLevel >= 1);
        var foes = battle.GetAliveEnemyCount();
        battle.ObeliskList.ToList().ForEach(obelisk => obelisk.Dead(game.Hero, null, true));
        // Waves don't wait for summoned monsters either, as they keep coming.
        battle.Spawn(nameof(MonsterKey.Monster_Skeleton), CharacterType.Monster_Minion, 0, new Vector3(0, 0, 20), 1, false);

        Assert.Contains(battle.Enemies, static enemy => enemy is MonsterChest { IsDead: false });
        Assert.Equal(foes, battle.GetAliveEnemyCount());
    }

    /// <summary>Includes those still spawning.</summary>
    [Fact]
    public void No_more_than_five_priests_come_at_once()
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, LongChapter);
        for (var i = 0; i < 4; i++)
        {
            battle.Spawn(nameof(MonsterKey.Monster_Priest), CharacterType.Monster_Normal, 0, Flat.Direction(i * 90) * 20, 1, false);
            battle.SpawnLogic(LongChapter, 0, Flat.Direction(i * 90 + 45) * 20, CharacterType.Monster_Normal, 0.5f, MonsterKey.Monster_Priest);
        }
        game.Run(1);

        Assert.Equal(5, battle.Enemies.Count(static enemy => enemy.Key == (int)MonsterKey.Monster_Priest));
    }

    [Theory]
    [InlineData(SkillName.Sword, false)]
    [InlineData(SkillName.Arrow, false)]
    [InlineData(SkillName.Arrow, true)]
    public void A_boss_who_never_walks_stands_where_the_heros_weapon_and_ultimate_reach(SkillName weapon, bool isHeroFree)
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, 9);
        if (isHeroFree)
            battle.ObeliskList.ToList().ForEach(obelisk => battle.RemoveObelisk(obelisk, false));
        game.Hero.ResetState();
        game.Hero.SetLoadout(new HeroLoadout { Weapon = weapon });
        game.Hero.Invincibilities = 1;
        Character? boss = null;
        Fight(game, battle, () => (boss = battle.Enemies.Find(enemy => enemy.Type == CharacterType.Monster_Boss)) is not null);

        Assert.True(boss!.IsImmovable);
        Assert.InRange(Flat.Distance(boss.Position, game.Hero.Position), 0,
            Math.Min(game.Hero.GetAttackRange(), game.Hero.UltimateController!.SkillData.Size[0]));
    }

    [Theory]
    [InlineData(CharacterType.Monster_Boss, 30, 10)]
    [InlineData(CharacterType.Monster_Elite, 2, 2)]
    public void A_chapter_says_how_strong_its_monsters_and_its_boss_are(CharacterType type, double health, double attack)
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, LongChapter);
        var (plain, strong) = (Measure(1, 1, 1), Measure(2, 15, 5));
        Assert.Equal((health, attack), (strong.Health / plain.Health, strong.Attack / plain.Attack));
        battle.StageData!.ChapterSkills = [new() { SkillName = SkillName.Monster_FireResist, Value = 0.5f }];
        Assert.Equal(0.5f,
            battle.Spawn(nameof(MonsterKey.Monster_Footman), type, 0, default, 1, false)!.Stats.GetStat(StatType.Fire_AttributeResist).ToFloat());

        (double Health, double Attack) Measure(float all, float bossHealth, float bossAttack)
        {
            (battle.StageData!.Strength, battle.StageData.BossHpFactor, battle.StageData.BossAttackFactor) = (all, bossHealth, bossAttack);
            var stats = battle.GetBaseStats(type, (int)MonsterKey.Monster_Footman);
            return (stats[StatType.Hp].ToDouble(), stats[StatType.Attack].ToDouble());
        }
    }

    [Theory]
    [InlineData(BattleContents.MainStage, 10, 6)]
    [InlineData(BattleContents.ChallengeMainStage, 3, 1)]
    public void A_challenge_may_define_its_own_strength(BattleContents contents, double health, double attack)
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(contents, LongChapter);
        var stage = battle.StageData!;
        (stage.Strength, stage.BossHpFactor, stage.BossAttackFactor, stage.Challenge) = (1, 1, 1, null);
        var plain = battle.GetBaseStats(CharacterType.Monster_Boss, (int)MonsterKey.Monster_Footman);
        (stage.Strength, stage.BossHpFactor, stage.BossAttackFactor, stage.Challenge) = (2, 5, 3, new StageStrength { BossHpFactor = 3 });

        var boss = battle.GetBaseStats(CharacterType.Monster_Boss, (int)MonsterKey.Monster_Footman);

        Assert.Equal((health, attack), ((boss[StatType.Hp] / plain[StatType.Hp]).ToDouble(), (boss[StatType.Attack] / plain[StatType.Attack]).ToDouble()));
    }

    [Fact]
    public void A_boss_in_the_middle_of_a_chapter_leaves_a_skill_and_leads_to_the_next_wave()
    {
        using var game = new HeadlessGame(1);
        using var panel = new PanelStub { LeavesChoicesOpen = true };
        game.Stages.RecordLesson("GameSpeed");
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, LongChapter);
        battle.BattleWaves[4].WaveData = battle.BattleWaves[4].WaveData with { Mode = BattleMode.Boss, Goal = 1 };
        var skills = 0;
        Fight(game, battle, () =>
        {
            skills += battle.Choices.Current is BossSkillChoice ? 1 : 0;
            battle.Choices.Current?.Close();
            return battle.BattleWaveLevel > 4;
        });
        Assert.Equal(1, skills);
    }

    [Fact]
    public void Elites_are_counted_down_in_a_chapter_of_elites()
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, 4);
        Fight(game, battle, () => battle.BattleWaveLevel == 3);
        game.Run(3);
        var goal = battle.EventWaveGoal;
        Assert.Equal((goal, goal), (battle.GetAliveEnemyCount(), battle.EventWaveRemainCount));
        battle.Enemies.First(static enemy => enemy.Type == CharacterType.Monster_Elite).Dead(game.Hero, null, true);
        game.Run(0.1f);
        Assert.Equal((goal, goal - 1), (battle.EventWaveGoal, battle.EventWaveRemainCount));
    }

    [Fact]
    public void Obelisks_dont_count_as_monsters_of_a_rush()
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, LongChapter);
        battle.BattleWaves[1].WaveData = battle.BattleWaves[1].WaveData with { Mode = BattleMode.Rush, Goal = 50 };
        game.Run(60, () => battle.IsRushWave);
        game.Run(0.1f);
        var mission = battle.GetBattleMission(BattleMissionType.KillMonster)!;
        var before = (battle.EventWaveRemainCount, mission.CurrentProgress);

        battle.ObeliskList[0].Dead(game.Hero, null, true);
        Assert.Equal(before, (battle.EventWaveRemainCount, mission.CurrentProgress));
        battle.Enemies.First(static enemy => enemy.Type == CharacterType.Monster_Normal).Dead(game.Hero, null, true);
        Assert.Equal((before.EventWaveRemainCount - 1, before.CurrentProgress + 1), (battle.EventWaveRemainCount, mission.CurrentProgress));
    }

    [Theory]
    [InlineData(BattleContents.MainStage, 2, false, false)]
    [InlineData(BattleContents.MainStage, 3, true, false)]
    [InlineData(BattleContents.MainStage, 5, true, true)]
    [InlineData(BattleContents.ChallengeMainStage, LongChapter, true, true)]
    public void Super_elites_and_ad_chests_appear_only_in_later_chapters(BattleContents contents, int chapter, bool areElitesThere, bool areChestsThere)
    {
        using var game = new HeadlessGame(1);
        using var panel = new PanelStub();
        var battle = game.Start<StageBattleManager>(contents, chapter);
        var hasMetElite = false;
        Fight(game, battle, () =>
        {
            hasMetElite |= battle.Enemies.Exists(static enemy => enemy.Type == CharacterType.Monster_SuperElite);
            return battle.BattleElapsedTime > 145;
        });
        Assert.Equal((areElitesThere, areChestsThere), (hasMetElite, panel.Shown.Contains("chest")));
    }

    /// <summary>Even if a merchant comes first, for whom the hero still collects his coins.</summary>
    [Fact]
    public void Elites_beaten_at_the_last_moment_lead_to_the_next_wave_and_its_time()
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, 4);
        Fight(game, battle, () => battle.BattleWaveLevel == 4);
        game.Run(3);
        battle.BattleRemainTime = 0;
        battle.KillAllMonster(true);
        game.Run(5, () => battle.BattleRemainTime > 1);
        Assert.False(battle.IsBattleEnd);
        Assert.InRange(battle.BattleRemainTime, 55, 60);
    }

    [Fact]
    public void Nobody_in_the_crowd_shoots_from_beyond_the_swords_reach()
    {
        using var game = new HeadlessGame(1);
        game.Start<StageBattleManager>(BattleContents.MainStage, 0);
        var reach = game.Hero.GetAttackRange() - game.Hero.BodyWidth / 2;

        var snipers = game.Stages.Definitions.MainStageData.SelectMany(static stage => stage.StageMonsterData ?? [])
            .Select(static monster => monster.MonsterName).Distinct()
            .Where(monster => Main.Instance.Get<MonsterManager>().GetMonsterStatTable(monster)!.AttackRange >= reach);

        Assert.Empty(snipers);
    }

    private static StageBattleManager WalkToEdge(HeadlessGame game, float direction)
    {
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, LongChapter);
        game.Run(1);
        battle.ObeliskList.ToList().ForEach(obelisk => obelisk.Dead(game.Hero, null, true));
        game.Hero.Invincibilities++;
        game.Hero.Walk(Flat.Direction(direction));
        game.Run(8);
        return battle;
    }

    private static void Win(HeadlessGame game, BattleManager battle) => Fight(game, battle, () => battle.Result is not null);

    /// <summary>Kills every enemy that comes near until the condition holds.</summary>
    private static void Fight(HeadlessGame game, BattleManager battle, Func<bool> isDone)
    {
        game.Run(1200, () =>
        {
            if (game.World.Frame % 10 == 0 && !battle.IsBattleStop())
            {
                foreach (var enemy in battle.Enemies.FindAll(enemy => !enemy.IsDead && enemy.Position.Length() < 15))
                    enemy.Dead(game.Hero, null, true);
                game.Hero.Stats.CurrentHp = game.Hero.Stats.GetStat(StatType.Hp);
            }
            return isDone();
        });
        Assert.True(isDone());
    }
}
