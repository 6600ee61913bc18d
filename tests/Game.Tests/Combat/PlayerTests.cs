namespace Quorvane.Tests.Combat;

public sealed class PlayerTests : IDisposable
{
    private readonly BattleField _battle = new();
    private readonly Player _hero;

    public PlayerTests() => _hero = _battle.AddHero();

    public void Dispose() => _battle.Dispose();

    [Fact]
    public void The_hero_walks_where_the_player_points_and_stays_in_the_field()
    {
        (_hero.IsPressedJoystick, _hero.JoystickDragDir) = (true, Vector3.UnitX);
        _battle.Run(1);
        Assert.Equal(0, _hero.Position.X);
        _battle.MoveMode = true;
        _battle.Run(1);
        Assert.Equal(5, _hero.Position.X, 1);
        Assert.True(_hero.Animator.IsMirrored);
        _battle.MoveLimitRange = 20;
        _battle.Run(2);
        Assert.Equal(9.5f, _hero.Position.X, 2);
        _hero.KnockBack(null, Vector3.UnitX, 1, true);
        _battle.Run(0.9f);
        Assert.Equal(9.5f, _hero.Position.X, 2);
        _hero.Teleport(new Vector3(20, 0, 0));
        Assert.Equal(9.5f, _hero.Position.X, 2);
        _hero.AddCCState(null, SkillEffectName.Debuff_Root, 1);
        _hero.JoystickDragDir = -Vector3.UnitX;
        _battle.Run(0.9f);
        Assert.Equal(9.5f, _hero.Position.X, 2);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void A_hero_steered_by_keys_faces_his_path_when_no_enemy_is_left(bool isDead, bool hasCompany)
    {
        _battle.MoveMode = true;
        _hero.Target = _battle.AddEnemy(x: -8);
        if (isDead)
            _hero.Target.Dead(_hero, null, true);
        if (hasCompany)
            _hero.Enemies.Add(_battle.AddEnemy(x: -9));
        _hero.Walk(Vector3.UnitX);
        _battle.Run(0.1f);
        Assert.Equal(isDead && !hasCompany, _hero.Animator.IsMirrored);
    }

    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 0)]
    public void A_hero_whose_targets_change_fast_turns_calmly_and_never_while_frozen(bool isFrozen, int expected)
    {
        if (isFrozen)
            _hero.AddCCState(null, SkillEffectName.Debuff_Freeze, 2);
        // A key still held from walking doesn't turn him, either.
        _hero.Walk(Vector3.UnitX);
        Character[] enemies = [_battle.AddEnemy(x: 8), _battle.AddEnemy(x: -8)];
        var turns = 0;
        for (var frame = 0; frame < 50; frame++)
        {
            var wasMirrored = _hero.Animator.IsMirrored;
            _hero.Target = enemies[frame / 5 % 2];
            _battle.Run(0.02f);
            turns += _hero.Animator.IsMirrored != wasMirrored ? 1 : 0;
        }
        Assert.Equal(expected, turns);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_hero_who_cant_walk_stands_still(bool isStunned)
    {
        _battle.MoveMode = true;
        _hero.Walk(Vector3.UnitX);
        _battle.Run(0.1f);
        Assert.Equal(Motion.Walk, _hero.Animator.Motion);
        if (isStunned)
            _hero.AddCCState(null, SkillEffectName.Debuff_Stun, 1);
        else
            (_battle.IsBattleStart, _battle.IsBattleEnd) = (false, true);
        _battle.Run(0.1f);
        Assert.Equal(Motion.Idle, _hero.Animator.Motion);
    }

    [Theory]
    [InlineData(BattleContents.MainStage, 5)]
    [InlineData(BattleContents.PVP, 6.5f)]
    public void The_hero_walks_faster_in_the_arena(BattleContents contents, float distance)
    {
        (_battle.BattleContents, _battle.MoveMode) = (contents, true);
        (_hero.IsPressedJoystick, _hero.JoystickDragDir) = (true, Vector3.UnitX);
        _battle.Run(1);
        Assert.Equal(distance, _hero.Position.X, 0.15f);
    }

    [Theory]
    [InlineData(BattleContents.MainStage, 2)]
    [InlineData(BattleContents.PVP, 6)]
    public void Rage_grows_three_times_as_fast_in_the_arena(BattleContents contents, float rage)
    {
        _battle.BattleContents = contents;
        _battle.Run(2);
        Assert.Equal(rage, _hero.RageSeconds, 0.1f);
    }

    [Fact]
    public void Touch_hurts_the_hero_and_throws_the_enemy_back()
    {
        var enemy = _battle.AddEnemy(x: 0.8f);
        _battle.Run(1.1f);
        Assert.Equal(990, _hero.Stats.CurrentHp);
        Assert.Equal(5.8f, enemy.Position.X, 2);
        Assert.Equal(1, enemy.GetSkillUniqueId());
    }

    [Fact]
    public void Rivals_do_not_hurt_each_other_by_touching()
    {
        _battle.BattleContents = BattleContents.PVP;
        _battle.AddEnemy(x: 0.8f);
        _battle.Run(1);
        Assert.Equal(0, _hero.Stats.LostHp);
    }

    /// <summary>This many coins guarantee luck.</summary>
    [Fact]
    public void Lucky_coins_may_add_a_card()
    {
        _hero.PlayerState.CurrentLuckyCoin = 1_000_000;
        _hero.AddExp(3);
        _battle.Run(1);
        Assert.Equal("cards 4", _battle.Calls[^1]);
    }

    [Theory]
    [InlineData(10, true)]
    [InlineData(11, false)]
    [InlineData(20, true)]
    public void Some_levels_bring_an_augment(int level, bool brings)
    {
        _hero.PlayerState.Level = level - 1;
        _hero.LevelUp();
        _battle.Run(1);
        Assert.Equal(brings, _battle.Calls.Contains("augment"));
    }

    [Fact]
    public void The_hero_notices_enemies_around_him_and_forgets_them()
    {
        var near = _battle.AddEnemy(x: 11);
        _battle.AddEnemy(x: 30);
        _battle.Run(0.04f);
        Assert.Equal([near], _hero.Enemies);
        near.Object.Position = new Vector3(40, 0, 0);
        _battle.Run(0.04f);
        Assert.Empty(_hero.Enemies);
    }

    [Fact]
    public void The_hero_forgets_an_aimed_target_that_fell()
    {
        var aimed = _battle.AddEnemy();
        _hero.AimedTarget = aimed;
        _battle.Run(0.04f);
        Assert.Same(aimed, _hero.AimedTarget);
        aimed.Dead(null, null, false);
        _battle.Run(0.04f);
        Assert.Null(_hero.AimedTarget);
    }

    [Fact]
    public void Experience_is_counted_by_halves_and_stops_at_a_level_up()
    {
        _hero.Stats.SetStat(StatType.ExpGain, 0.5f);
        for (var i = 0; i < 4; i++)
            _hero.AddExp(0.25f);
        var counts = new List<int>();
        for (var i = 0; i < 3; i++)
        {
            _battle.Run(0.02f);
            counts.Add(_hero.ExpQueue.Count);
        }
        Assert.Equal([2, 1, 0], counts);
        Assert.Equal(1.5, _hero.GetCurrentExp().ToDouble(), 3);
        _hero.AddExp(2);
        _hero.AddExp(1);
        _battle.Run(0.02f);
        Assert.Equal((1, 1.5, 1), (_hero.PlayerState.Level, _hero.GetCurrentExp().ToDouble(), _hero.ExpQueue.Count));
        _battle.Run(0.3f);
        Assert.InRange(_battle.World.TimeScale, 0.1f, 0.9f);
        _battle.Run(0.3f);
        Assert.Equal(1, _battle.World.TimeScale);
        Assert.Equal(["quest ReachCombatLevel 2", "cards 3"], _battle.Calls);
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 3)]
    public void Monsters_grow_with_the_hero_in_boss_chapters(bool isBossStage, int wave)
    {
        (_battle.IsBossWaveStage, _hero.PlayerState.Level) = (isBossStage, 3);
        _hero.LevelUp();
        Assert.Equal((4, wave), (_hero.PlayerState.Level, _battle.BattleWaveLevel));
    }

    [Fact]
    public void The_ultimate_freezes_the_battle_and_waits_for_popups()
    {
        var fired = 0;
        GiveUltimate().OnUse = () => fired++;
        _hero.UseUltimateSkill();
        Assert.False(_hero.IsPlayingUltimate);
        _hero.AddRageSeconds(20, false);
        _hero.UseUltimateSkill();
        _battle.IsBattlePause = true;
        _battle.Run(2);
        Assert.Equal((0, 1, 0f), (fired, _hero.Invincibilities, _battle.World.TimeScale));
        _battle.IsBattlePause = false;
        _battle.Run(0.8f);
        Assert.Equal((1, 0, 1f), (fired, _hero.Invincibilities, _battle.World.TimeScale));
    }

    [Theory]
    [InlineData(CharacterType.Monster_Normal, 1, false)]
    [InlineData(CharacterType.Monster_Normal, 20, true)]
    [InlineData(CharacterType.Monster_Boss, 1, true)]
    [InlineData(CharacterType.Monster_Boss, 1, false, 1)]
    [InlineData(CharacterType.Monster_Normal, 20, false, 1)]
    [InlineData(CharacterType.Monster_Normal, 1, true, 0, 0.2f)]
    [InlineData(CharacterType.Obelisk, 4, false, 0, 0.2f)]
    public void Auto_play_saves_the_ultimate_for_crowds_emergencies_and_vulnerable_bosses(
        CharacterType type, int count, bool isUsed, int invincibilities = 0, float health = 1)
    {
        GiveUltimate();
        _hero.Stats.CurrentHp *= health;
        _hero.AddRageSeconds(20, false);
        for (var i = 0; i < count; i++)
            _battle.AddEnemy(type, 6, i * 0.1f).Invincibilities = invincibilities;
        _battle.IsUltimateAutomatic = true;
        _battle.Run(0.2f);
        Assert.Equal(isUsed, _hero.IsPlayingUltimate);
    }

    [Fact]
    public void The_hero_of_the_first_chapter_cannot_die()
    {
        _battle.BattleLevel = 0;
        var enemy = _battle.AddEnemy();
        _hero.Damaged(new DamageInfo(enemy, SkillName.None, SkillAttribute.None, 9999, 0, 0, true, default, true));
        Assert.Equal((false, 0), (_hero.IsDead, _hero.Stats.CurrentHp));
        _battle.BattleLevel = 1;
        _hero.Damaged(new DamageInfo(enemy, SkillName.None, SkillAttribute.None, 9999, 0, 0, true, default, true));
        Assert.Equal((true, true), (_hero.IsDead, _battle.IsReasonIsDead));
    }

    [Fact]
    public void Mastery_is_replaced_not_added_again()
    {
        var loadout = new HeroLoadout
        {
            Modifiers = [new SkillModifier(SkillName.Meteor, [new SkillModifierStat(StatType.Damage, 1)])],
            MasteryPoints = new Dictionary<SkillAttribute, int> { [SkillAttribute.Fire] = 4 },
        };
        _hero.SetLoadout(loadout);
        _hero.AddMasterySkills(loadout);
        Assert.Equal(1, _hero.Stats.GetMasterySkillStat(SkillName.Meteor, StatType.Damage));
        Assert.Equal(4, _hero.PlayerState.MasteryPoints[SkillAttribute.Fire]);
    }

    [Fact]
    public void The_hero_heals_with_his_bonus_up_to_the_maximum()
    {
        _hero.Stats.SetStat(StatType.Heal_EffectIncrease, 0.5f);
        _hero.Stats.CurrentHp = 500;
        _hero.Heal(100, true);
        Assert.Equal(650, _hero.Stats.CurrentHp);
        _hero.GetLifeOrb();
        Assert.Equal(800, _hero.Stats.CurrentHp.ToDouble(), 2);
        _hero.Stats.SetStat(StatType.HpRecovery_Flat, 0.01f);
        _battle.Run(3.5f);
        Assert.InRange(_hero.Stats.CurrentHp.ToInt(), 814, 830);
    }

    private TestSkill GiveUltimate()
    {
        var ultimate = DamageTests.AddSkill(_hero, SkillName.Ult_Tuskel);
        (ultimate.SkillData.SkillCategory, ultimate.SkillData.Cooltime) = (SkillCategory.Ultimate, 10);
        _hero.UltimateController = ultimate;
        return ultimate;
    }
}
