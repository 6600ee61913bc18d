namespace Quorvane.Tests.Combat.Monsters;

public sealed class BossTests : IDisposable
{
    private readonly MonsterField _field = new();

    public void Dispose() => _field.Dispose();

    [Fact]
    public void Pattern_bosses_alternate_their_patterns()
    {
        var boss = _field.Spawn<MonsterEternalIce>(MonsterKey.Monster_EternalIce, 20, type: CharacterType.Monster_Boss);
        _field.IsWaitForMove = true;
        _field.Run(3);
        _field.IsWaitForMove = false;
        _field.Run(0.9f);
        Assert.NotEqual(Motion.Strike, boss.Animator.Motion);
        _field.Run(0.2f);
        Assert.Equal(Motion.Strike, boss.Animator.Motion);
        _field.Run(0.3f);
        Assert.Empty(_field.FindRunning<BossSkillObjectProjectile>());
        _field.Run(0.2f);
        Assert.Equal(12, _field.FindRunning<BossSkillObjectProjectile>().Count());
        _field.Run(1.6f);
        Assert.Equal(36, _field.FindRunning<BossSkillObjectProjectile>().Count());
        _field.Run(3.1f);
        Assert.NotEmpty(_field.FindRunning<BossSkillSpawner>());
        _field.Run(1);
        Assert.NotEmpty(_field.FindRunning<BossSkillObjectAoe>());
        Assert.Equal(20, boss.Position.X);
    }

    [Fact]
    public void Areas_hit_only_fighters_inside_at_the_right_time()
    {
        var boss = _field.Spawn(MonsterKey.Monster_Excaliver, 30, type: CharacterType.Monster_Boss);
        var patterns = BossPatternSystem.Of(boss);
        AttackArea(Vector3.Zero);
        _field.Run(0.9f);
        Assert.Equal(1000, _field.Hero.Stats.CurrentHp);
        _field.Run(0.3f);
        Assert.Equal(990, _field.Hero.Stats.CurrentHp.ToInt());

        AttackArea(new Vector3(-9, 0, 0));
        _field.Run(1.2f);
        _field.Hero.Object.Position = new Vector3(-9, 0, 0);
        _field.Run(0.3f);
        Assert.Equal(990, _field.Hero.Stats.CurrentHp.ToInt());

        AttackArea(_field.Hero.Position);
        boss.Dead(null, null, false);
        _field.Run(0.1f);
        Assert.Empty(_field.FindRunning<BossSkillSpawner>());
        _field.Run(1.4f);
        Assert.Equal(990, _field.Hero.Stats.CurrentHp.ToInt());

        void AttackArea(Vector3 position) => patterns.PlayArea(BossTemplates.Area, [position], BossPatternSystem.Timing.Burst(), 3, CreateHit(boss), 1);
    }

    [Fact]
    public void A_parry_leaves_the_original_hit_unchanged()
    {
        var boss = _field.Spawn(MonsterKey.Monster_Excaliver, 30, type: CharacterType.Monster_Boss);
        var hit = CreateHit(boss);
        _field.Hero.Stats.SetStat(StatType.Parrying, 100);
        BossPatternSystem.Of(boss).PlayArea(BossTemplates.Area, [default, default], BossPatternSystem.Timing.Burst(), 3, hit, 0);
        _field.Run(0.2f);
        Assert.Equal(10, hit.Damage);
    }

    [Theory]
    [InlineData(2.5f, 0.15f, 17)]
    [InlineData(0, 0.15f, 1)]
    [InlineData(0.09f, 0.001f, 5)]
    public void Sustained_patterns_fire_one_by_one(float duration, float interval, int shots)
    {
        var boss = _field.Spawn(MonsterKey.Monster_Excaliver, 30, type: CharacterType.Monster_Boss);
        var fired = BossPatternSystem.Of(boss).PlayProjectile(
            BossTemplates.Projectile, new Vector3(0, 0, 40), PatternShapes.DirsSweep(Vector3.UnitZ, 4, 30),
            BossPatternSystem.Timing.Sustained(duration, interval), 1, CreateHit(boss));
        while (fired!.IsRunning)
            _field.Run(0.01f, 0.01f);
        Assert.Equal(shots, _field.FindRunning<BossSkillObjectProjectile>().Count(shot => shot.Object.Position.Z > 20));
    }

    [Fact]
    public void The_rune_boss_comes_back_stronger_and_lengthens_the_battle()
    {
        (_field.BattleContents, _field.RemainMaxLevel, _field.BattleRemainTime) = (BattleContents.Rune, 1, 60);
        var boss = _field.Spawn(MonsterKey.Monster_RuneDungeonBoss_0, 5, type: CharacterType.Monster_Boss);
        _field.DefaultStats[StatType.Hp] = 3000;
        boss.Stats.RemoveAllShields();
        boss.Damaged(_field.CreateHit(1000));
        Assert.Equal((false, 3000, 4, 121f, 61f), (boss.IsDead, boss.Stats.CurrentHp, _field.BattleLevel, _field.BattleTime, _field.BattleRemainTime));
        boss.Damaged(_field.CreateHit(9000));
        Assert.Equal((5, 121f), (_field.BattleLevel, _field.BattleTime));
        // Even if part of the fatal hit bypasses shields.
        _field.Hero.Stats.SetStat(StatType.Shield_Penetration_Ratio, 0.5f);
        boss.Damaged(_field.CreateHit(9000));
        Assert.Equal(6, _field.BattleLevel);
    }

    [Theory]
    [InlineData(MonsterKey.Monster_RuneDungeonBoss_0)]
    [InlineData(MonsterKey.Monster_EternalIce)]
    public void Protective_skills_react_to_boss_shots(MonsterKey boss)
    {
        var guard = DamageTests.AddSkill(_field.Hero, SkillName.Shield);
        _field.Spawn(boss, 10, type: CharacterType.Monster_Boss);
        _field.Run(5);
        Assert.Equal(_field.Hero.Stats.LostHp / 10, guard.AnsweredHits);
        Assert.NotEqual(0, guard.AnsweredHits);
    }

    [Fact]
    public void The_rune_boss_begins_with_shots_and_learns_areas_later()
    {
        _field.Spawn(MonsterKey.Monster_RuneDungeonBoss_0, 15, type: CharacterType.Monster_Boss);
        _field.Hero.Stats.CurrentHp = 1e9;
        _field.Run(1.6f);
        Assert.InRange(_field.FindRunning<BossSkillObjectProjectile>().Count(), 3, 4);
        _field.Run(40);
        Assert.Empty(_field.FindRunning<BossSkillSpawner>());
        var warnings = 0;
        for (var second = 0; second < 20; second++)
        {
            _field.Run(1);
            warnings += _field.FindRunning<BossSkillSpawner>().Count();
        }
        Assert.True(warnings > 0);
    }

    /// <summary>Behind a great boss or in a crowd, he would notice them only by their harm.</summary>
    [Theory]
    [InlineData(BossTemplates.Projectile)]
    [InlineData(nameof(BossSkillSpawner))]
    [InlineData("Mage_Monster_Projectile")]
    [InlineData("Normal_Range_Monster_Projectile")]
    public void No_monster_hides_from_the_player_what_is_about_to_hit_the_hero(string danger)
    {
        var boss = _field.Spawn(MonsterKey.Monster_BatteringRam, 5, type: CharacterType.Monster_Boss);
        var view = ObjectPoolManager.Instance.GetObject(danger)!.Get<SpriteView>()!;
        Assert.InRange(view.Order, boss.Animator.Order + 1, _field.Hero.Animator.Order - 1);
    }

    private static DamageInfo CreateHit(Character boss) =>
        new(boss, SkillName.None, SkillAttribute.None, 10, 0, 0, false, boss.Position, false);
}
