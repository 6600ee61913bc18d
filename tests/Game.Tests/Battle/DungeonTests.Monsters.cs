namespace Quorvane.Tests.Battle;

// Who spawns in a dungeon, and how fast.
public partial class DungeonTests
{
    [Theory]
    [InlineData(BattleContents.Catacomb, 2, 5, 11)]
    [InlineData(BattleContents.TrainingIsland, 1, 1, 0)]
    [InlineData(BattleContents.Rune, 1, 1, 2)]
    public void The_hero_learns_some_skills_before_a_dungeon(BattleContents dungeon, int skills, int offers, int level)
    {
        using var panel = new PanelStub { LeavesChoicesOpen = true };
        var battle = _game.Start<BattleManager>(dungeon, 0);
        _game.Run(10, () => battle.Choices.Current is not null);
        var choice = Assert.IsType<SkillCardChoice>(battle.Choices.Current);
        Assert.Equal((skills, offers, level), (choice.SelectCount, choice.Tiers.Count, _game.Hero.PlayerState.Level));
    }

    [Fact]
    public void Miners_grow_stronger_with_every_elite_among_them()
    {
        var battle = _game.Start<MineDungeon>(BattleContents.Mine, 0);
        _game.Hero.Invincibilities++;
        _game.Run(11);
        Assert.Equal((3, 2), (battle.BattleWaveLevel, battle.Enemies.Count(static enemy => enemy.IsEliteMonster)));
    }

    [Fact]
    public void Mimics_come_ever_faster_with_an_elite_now_and_then()
    {
        var battle = _game.Start<GoldTempleDungeon>(BattleContents.GoldTemple, 0);
        var (mimicCounts, elites) = (new int[3], 0);
        _game.Run(80, () =>
        {
            foreach (var mimic in battle.Enemies.ToArray())
            {
                mimicCounts[(int)battle.BattleElapsedTime / 20]++;
                elites += mimic.IsEliteMonster ? 1 : 0;
                mimic.Dead(null, null, false);
            }

            return battle.BattleElapsedTime >= 59;
        });
        Assert.True(mimicCounts[2] > 1.5f * mimicCounts[0], $"{mimicCounts[0]} mimics in the first 20 s, only {mimicCounts[2]} in the last.");
        Assert.InRange(elites, 1, mimicCounts.Sum() / 10);
    }

    [Fact]
    public void Nobody_guards_an_arsenal_that_fell_in_one_blow()
    {
        var battle = _game.Start<ArsenalDungeon>(BattleContents.Arsenal, 0);
        _game.Run(5, () => !battle.IsBattleStop());
        foreach (var chest in battle.Chests)
            chest.Damaged(new DamageInfo(_game.Hero, SkillName.None, SkillAttribute.None, 1e30, 0, 1, true, default, false));
        Assert.True(battle.IsBattleEnd);
        _game.Run(2);
        Assert.DoesNotContain(battle.Enemies, static enemy => !enemy.IsDead);
    }

    [Fact]
    public void Training_continues_when_the_scarecrow_falls_at_once()
    {
        var battle = _game.Start<TrainingDungeon>(BattleContents.TrainingIsland, 0);
        _game.Run(10, () => battle.IsBattleStart);
        battle.Enemies[0].Dead(_game.Hero, null, true);
        _game.Run(200, () => battle.Result is not null);
        Assert.True(battle.Result?.IsClear);
    }

    [Fact]
    public void Nothing_pushes_the_scarecrow_out_of_reach()
    {
        var battle = _game.Start<TrainingDungeon>(BattleContents.TrainingIsland, 0);
        _game.Run(10, () => battle.IsBattleStart);
        var boss = battle.Enemies[0];
        boss.Stats.SetBaseStat(StatType.Hp, 1e12);
        boss.KnockBack(_game.Hero, Vector3.UnitZ, 1, true);
        _game.Run(2);
        var dealt = _game.Hero.SkillDamageMeter.TotalDamage;
        _game.Run(4);
        Assert.True(_game.Hero.SkillDamageMeter.TotalDamage > dealt);
    }
}
