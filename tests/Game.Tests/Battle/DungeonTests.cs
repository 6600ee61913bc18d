namespace Quorvane.Tests.Battle;

/// <summary>Each dungeon is played to its end, without a window.</summary>
public sealed partial class DungeonTests : IDisposable
{
    private const int Level = 2;

    private readonly HeadlessGame _game = new(1);

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(BattleContents.Catacomb, CurrencyType.CatacombTicket, CurrencyType.Gem)]
    [InlineData(BattleContents.GoldTemple, CurrencyType.GoldTempleTicket, CurrencyType.Gold)]
    [InlineData(BattleContents.Arsenal, CurrencyType.ArsenalTicket, CurrencyType.EquipCommonKey)]
    [InlineData(BattleContents.Mine, CurrencyType.None, CurrencyType.StatueStone)]
    public void A_victory_takes_one_ticket_and_pays_once(BattleContents dungeon, CurrencyType ticket, CurrencyType reward)
    {
        var battle = _game.Start<BattleManager>(dungeon, Level);
        var (tickets, rewards) = (_game.Items.Get(ticket), _game.Items.Get(reward));
        Fight(battle);

        Assert.True(battle.Result!.IsClear);
        // Monsters have grown this much by then.
        Assert.InRange(battle.BattleWaveLevel, 5, 10);
        var won = battle.Result.Rewards.Single(item => item.GetKey() == reward.ToString()).Amount;
        battle.EndGame(true, false, 0);
        battle.Leave();
        _game.Run(3);
        Assert.Equal(rewards + won, _game.Items.Get(reward));
        Assert.Equal(ticket == CurrencyType.None ? tickets : tickets - 1, _game.Items.Get(ticket));
        Assert.Equal(Level + 1, _game.Stages.GetContentsLevel(dungeon));
        Assert.All(battle.Missions, mission => Assert.True(mission.IsComplete));
    }

    /// <summary>Otherwise entering and leaving would complete them for free.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Quests_count_learned_skills_only_if_a_ticket_was_spent(bool isClear)
    {
        var battle = _game.Start<BattleManager>(BattleContents.Catacomb, Level);
        _game.Run(3);
        _game.Hero.AddSkill(SkillName.Shield_2, 1);
        battle.EndGame(isClear, true, 0);
        var quest = Main.Instance.Get<RepeatQuestManager>().QuestDataTable.Single(static quest => quest.Type == QuestType.ShieldMaster);
        Assert.Equal(isClear ? 1 : 0, quest.GetProgress());
    }

    /// <summary>As if it had been paid for before the new day's tickets came.</summary>
    [Theory]
    [InlineData(0, 2)]
    [InlineData(2, 3)]
    public void A_victory_after_midnight_takes_a_ticket_of_the_day_before(int extraTickets, int ticketsLeft)
    {
        _game.Items.Add(CurrencyType.ArsenalTicket, extraTickets, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        var battle = _game.Start<BattleManager>(BattleContents.Arsenal, Level);
        _game.Stages.DailyReset(_game.Stages.Record!.DailyReset + 1);
        battle.EndGame(true, false, 0);
        Assert.Equal(ticketsLeft, _game.Items.Get(CurrencyType.ArsenalTicket));
    }

    [Fact]
    public void Leaving_at_once_costs_nothing()
    {
        var battle = _game.Start<BattleManager>(BattleContents.Arsenal, Level);
        _game.Run(0.5f);
        battle.Leave();
        _game.Run(1);
        Assert.Null(battle.Result);
        Assert.False(battle.Exists());
    }

    /// <summary>Lookups outside a dungeon's row throw if it is missing there.</summary>
    [Theory]
    [MemberData(nameof(Dungeons))]
    public void Every_dungeon_is_known_to_every_lookup(BattleContents contents)
    {
        var (dungeon, stages) = (Dungeon.Of(contents), _game.Stages.Definitions);
        Assert.Equal((dungeon.Board is null, dungeon.Board is null), (dungeon.LevelQuest is null, dungeon.Honor is HonorContentType.None));
        Assert.NotEmpty(Land.Of(contents, 0).Ground);
        Assert.DoesNotContain("###", contents.GetBattleContentsName() + contents.GetBattleContentsDescription() + dungeon.Locale.GetName());
        if (contents != BattleContents.PVP)
        {
            Assert.InRange(stages.GetContentMaxLevel(contents), 1, int.MaxValue);
            Assert.NotEmpty(stages.GetContentClearRewardData(contents, 1, 1, isClear: true, isShowUI: true, isChallengeMode: false));
        }
        _game.Start<BattleManager>(contents, 0);
        _game.Run(1);
    }

    public static TheoryData<BattleContents> Dungeons => [.. Dungeon.All.Select(static dungeon => dungeon.Contents)];

    /// <summary>A hero still walking when the last battle ended would start out of reach, or keep walking.</summary>
    [Theory]
    [InlineData(BattleContents.Rune, 0, -5)]
    [InlineData(BattleContents.GoldTemple, -4, -1)]
    [InlineData(BattleContents.CoOp, -5, 10.5f)]
    [InlineData(BattleContents.TrainingIsland, -2, 3)]
    public void The_hero_begins_where_he_is_needed(BattleContents dungeon, float x, float z)
    {
        var last = _game.Start<BattleManager>(BattleContents.Arsenal, Level);
        _game.Run(3);
        _game.Hero.Walk(Vector3.UnitX);
        _game.Hero.IsPressedJoystick = true;
        _game.Run(1);
        last.GoHome();
        _game.Start<BattleManager>(dungeon, 0);
        _game.Run(3);
        Assert.Equal(new Vector3(x, 0, z), _game.Hero.Position);
    }

    /// <summary>Even monsters no wave spawns.</summary>
    [Theory]
    [InlineData(BattleContents.TrainingIsland, "Monster_Scarecrow")]
    [InlineData(BattleContents.GoldTemple, "Chest")]
    [InlineData(BattleContents.Rune, "Monster_RuneDungeonBoss_0")]
    public void Every_monster_met_is_recorded(BattleContents dungeon, string monster)
    {
        _game.Start<BattleManager>(dungeon, 0);
        _game.Run(3);
        Assert.Contains(monster, _game.Stages.Record!.FindMonsterList);
    }

    [Theory]
    [InlineData(BattleContents.Catacomb, "time", "Time ran out. 0% done You keep your ticket.")]
    [InlineData(BattleContents.Arsenal, "time", "Time ran out. 0% done You keep your ticket.")]
    [InlineData(BattleContents.Mine, "time", "Time ran out. 0% done")]
    [InlineData(BattleContents.GoldTemple, "death", "The hero has fallen. 2% done You keep your ticket.")]
    [InlineData(BattleContents.GoldTemple, "giving up", "2% done You keep your ticket.")]
    [InlineData(BattleContents.GoldTemple, "chest", "The treasure was plundered. 2% done You keep your ticket.")]
    public void A_defeat_costs_and_earns_nothing_and_says_what_was_missing(BattleContents dungeon, string end, string reasons)
    {
        // Even with a panel, no revival is offered.
        using var panel = new PanelStub();
        var battle = _game.Start<BattleManager>(dungeon, Level);
        _game.Run(3);
        // Before the first level-up, leaving isn't a defeat.
        _game.Hero.PlayerState.Level = 2;
        var purse = Newtonsoft.Json.JsonConvert.SerializeObject(_game.Save.CurrencyData);
        End(battle, end);

        Assert.False(battle.Result!.IsClear);
        Assert.Equal(reasons, string.Join(' ', battle.GetDefeatReasons(battle.Result)));
        Assert.Equal(purse, Newtonsoft.Json.JsonConvert.SerializeObject(_game.Save.CurrencyData));
        Assert.Equal(0, _game.Stages.GetContentsLevel(dungeon));
    }

    /// <summary>He can't walk up to it.</summary>
    [Fact]
    public void Skills_around_the_hero_hurt_the_scarecrow()
    {
        SkillName[] surrounding =
        [
            SkillName.LightningNova, SkillName.Sanctuary, SkillName.Hurricane, SkillName.CounterIce, SkillName.CounterFlame, SkillName.Light_Dark,
            SkillName.OrbitalSatellites,
        ];
        var battle = _game.Start<TrainingDungeon>(BattleContents.TrainingIsland, 0);
        _game.Run(10, () => battle.IsBattleStart);
        Array.ForEach(surrounding, skill => _game.Hero.AddSkill(skill, 1));
        _game.Run(20);
        var damages = _game.Hero.SkillDamageMeter.DamageMeter;
        Assert.Subset(damages.Keys.ToHashSet(), surrounding.Select(SkillNameCache.Get).ToHashSet());
        // Shades that pass behind it still graze it once as they glide out.
        Assert.True(damages[nameof(SkillName.OrbitalSatellites)] > 5 * _game.Hero.FindSkill<OrbitalSatellites>()!.GetSkillDamage());
    }

    [Fact]
    public void The_scarecrows_level_is_the_score()
    {
        var battle = _game.Start<TrainingDungeon>(BattleContents.TrainingIsland, 0);
        _game.Run(8);
        var boss = Assert.Single(battle.Enemies);
        var health = boss.Stats.GetStat(StatType.Hp);
        var level = battle.BattleLevel + 3;
        while (battle.BattleLevel < level)
            boss.Dead(_game.Hero, null, true);
        Assert.True(boss.Stats.GetStat(StatType.Hp) > health * 3, "The scarecrow didn't get stronger.");
        _game.Run(200, () => battle.BattleRemainTime < 0.1f);
        level = battle.BattleLevel;
        _game.Run(5, () => battle.Result is not null);
        Assert.Equal(level, battle.BattleLevel);
        Assert.True(battle.Result is { IsClear: true, HasScore: true });
        Assert.Equal(battle.BattleLevel + 1, battle.Result.Score);
        Assert.Equal(battle.BattleLevel + 1, _game.Stages.GetContentsLevel(BattleContents.TrainingIsland));
    }

    [Theory]
    [InlineData(BattleContents.TrainingIsland, true, 0, CurrencyType.ExpPotion, 12)]
    [InlineData(BattleContents.TrainingIsland, false, 0, CurrencyType.ExpPotion, 0)]
    [InlineData(BattleContents.CoOp, false, 3, CurrencyType.ArtifactUpgradeStone, 36)]
    [InlineData(BattleContents.CoOp, false, 20, CurrencyType.ArtifactUpgradeStone, 60)]
    [InlineData(BattleContents.CoOp, false, 0, CurrencyType.ArtifactUpgradeStone, 0)]
    public void A_run_below_the_best_pays_like_a_fast_battle(BattleContents dungeon, bool isClear, int wave, CurrencyType reward, int expected)
    {
        _game.Stages.SetHighestStage(dungeon, 12, 0);
        var before = _game.Items.Get(reward);
        new BattleSettlement(BattleServices.Gather(), dungeon, 0, wave, false)
            .GrantRewards(isClear, new Dictionary<CurrencyType, System.Numerics.BigInteger>());
        Assert.Equal(expected, _game.Items.Get(reward) - before);
    }

    [Theory]
    [InlineData("time", true)]
    [InlineData("death", true)]
    [InlineData("giving up", false)]
    public void Only_leaving_the_rune_guardian_is_a_defeat(string end, bool isClear)
    {
        var battle = _game.Start<RuneDungeonBattleManager>(BattleContents.Rune, 0);
        var tickets = _game.Items.Get(CurrencyType.RuneDungeonTicket);
        _game.Hero.Invincibilities++;
        _game.Run(5);
        Assert.False(battle.IsBattleStop());
        var guardian = Assert.Single(battle.Enemies);
        for (var defeat = 0; defeat < 70; defeat++)
            guardian.Dead(_game.Hero, null, true);
        Assert.Equal((180, 70), (battle.BattleTime, battle.BattleLevel));
        End(battle, end);
        Assert.Equal(isClear, battle.Result!.IsClear);
        Assert.Equal(isClear ? tickets - 1 : tickets, _game.Items.Get(CurrencyType.RuneDungeonTicket));
    }

    private void End(BattleManager battle, string how)
    {
        switch (how)
        {
            case "time":
                battle.BattleRemainTime = 0.01f;
                break;
            case "death":
                _game.Hero.Dead(null, null, true);
                break;
            case "giving up":
                battle.Leave();
                break;
            case "chest":
                for (var touch = 0; touch < 10; touch++)
                {
                    Assert.Null(battle.Result);
                    Assert.False(battle.IsBattleEnd);
                    ((GoldTempleDungeon)battle).GoldTempleChest!.Damaged(null!);
                }
                break;
        }
        _game.Run(3);
    }

    /// <summary>Kills monsters as they come, bosses and objects after 50 s.</summary>
    private void Fight(BattleManager battle)
    {
        _game.Run(400, () =>
        {
            _game.Hero.Stats.CurrentHp = _game.Hero.Stats.GetStat(StatType.Hp);
            if (_game.World.Frame % 10 == 0 && !battle.IsBattleStop())
            {
                foreach (var enemy in battle.Enemies
                    .FindAll(enemy => !enemy.IsDead && enemy.Type is not (CharacterType.Elite_Object or CharacterType.Monster_Boss)))
                    enemy.Dead(_game.Hero, null, true);
                if (battle.BattleElapsedTime > 50)
                    battle.Enemies.Find(enemy => !enemy.IsDead)?.Dead(_game.Hero, null, true);
            }
            return battle.Result is not null;
        });
        Assert.NotNull(battle.Result);
    }
}
