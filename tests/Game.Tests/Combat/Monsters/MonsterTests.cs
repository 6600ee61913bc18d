namespace Quorvane.Tests.Combat.Monsters;

public sealed class MonsterTests : IDisposable
{
    private readonly MonsterField _field = new();

    public void Dispose() => _field.Dispose();

    [Fact]
    public void Melee_monsters_reach_the_hero_and_hurt_him_by_touching()
    {
        var monster = _field.Spawn(MonsterKey.Monster_Footman, 6);
        _field.Run(1);
        Assert.InRange(monster.Position.X, 4, 5.9f);
        _field.Run(8);
        Assert.True(_field.Hero.Stats.CurrentHp < 1000);
    }

    [Fact]
    public void Distant_monsters_catch_up_once()
    {
        var monster = _field.Spawn(MonsterKey.Monster_Footman, 40);
        _field.Run(0.1f);
        Assert.InRange(40 - monster.Position.X, 2.2f, 2.4f);
        _field.Run(3);
        var near = monster.Position;
        Assert.InRange(near.Length(), 10, 14.5f);
        _field.Hero.Object.Position = new Vector3(-60, 0, 0);
        _field.Run(1);
        Assert.InRange(Vector3.Distance(near, monster.Position), 0.5f, 1);
    }

    [Fact]
    public void Ranged_monsters_of_the_lobby_come_within_reach_of_the_sword()
    {
        _field.BattleContents = BattleContents.IdleStage;
        var archer = _field.Spawn(MonsterKey.Monster_Archer, 8);
        _field.Run(5);
        Assert.InRange(archer.Position.Length(), 2, 5);
    }

    [Fact]
    public void Ranged_monsters_stop_and_shoot_on_their_cooldown()
    {
        var archer = _field.Spawn(MonsterKey.Monster_Archer, 5.2f);
        _field.Run(0.1f);
        var stand = archer.Position;
        _field.Run(2.25f);
        Assert.Equal(stand, archer.Position);
        Assert.Single(_field.EnemyProjectiles);
        _field.Run(0.5f);
        Assert.Empty(_field.EnemyProjectiles);
        Assert.Equal(990, _field.Hero.Stats.CurrentHp.ToInt());
    }

    [Fact]
    public void Slowed_monsters_shoot_less_often()
    {
        var archer = _field.Spawn(MonsterKey.Monster_Archer, 5);
        var usual = archer.AttackPause;
        archer.Stats.SetSkillStat(SkillName.Hourglass, StatType.All_AttackSpeed_Mult, -0.5f);
        _field.Run(2.2f);
        Assert.Equal(2 * usual, archer.AttackPause, 0.001f);
    }

    [Fact]
    public void Shooting_monsters_are_visible()
    {
        var spectre = _field.Spawn(MonsterKey.Monster_Spector, 9);
        spectre.Stats.SetBaseStat(StatType.SkillRange, 9);
        spectre.InitCharacter(CharacterType.Monster_Boss, (int)MonsterKey.Monster_Spector);
        Assert.True(spectre.ExistBuff(SkillEffectName.Buff_Stealth));
        _field.Run(5);
        Assert.False(spectre.ExistBuff(SkillEffectName.Buff_Stealth));
    }

    [Fact]
    public void A_berserk_crowd_resists_control_and_moves_four_times_as_fast()
    {
        var monster = _field.Spawn(MonsterKey.Monster_Footman, 14);
        _field.Run(1);
        var usual = 14 - monster.Position.X;
        _field.IsBerserkMode = true;
        Assert.False(monster.AddCCState(_field.Hero, SkillEffectName.Debuff_Stun, 1));
        Assert.True(_field.Hero.AddCCState(monster, SkillEffectName.Debuff_Stun, 1));
        _field.Run(1);
        Assert.Equal(5 * usual, 14 - monster.Position.X, 0.3f);
    }

    [Fact]
    public void Elites_gather_speed_up_to_a_limit_until_they_run_into_somebody()
    {
        _field.MoveMode = true;
        var elite = _field.Spawn(MonsterKey.Monster_Footman, 30, type: CharacterType.Monster_Elite);
        elite.AddCCState(null, SkillEffectName.Debuff_Root, 100, true);
        _field.Run(10);
        Assert.Equal(1, elite.MoveElapsedTime, 0.01f);
        _field.Run(40);
        Assert.Equal(3, elite.MoveElapsedTime, 0.01f);
        elite.Touch(_field.Hero);
        Assert.Equal(0, elite.MoveElapsedTime);
    }

    [Fact]
    public void Stunned_monsters_drop_their_attack()
    {
        var archer = _field.Spawn(MonsterKey.Monster_Archer, 5);
        _field.Run(2);
        Assert.True(archer.IsAttackAnimation);
        archer.AddCCState(_field.Hero, SkillEffectName.Debuff_Stun, 0.5f);
        _field.Run(1);
        Assert.Empty(_field.EnemyProjectiles);
        Assert.False(archer.IsAttackAnimation);
    }

    [Fact]
    public void Shots_can_be_shot_down()
    {
        _field.Spawn(MonsterKey.Monster_Archer, 5);
        _field.Run(2.21f);
        var shot = Assert.Single(_field.EnemyProjectiles);
        Assert.True(shot.Damaged(_field.CreateHit(299)));
        Assert.False(shot.IsDead);
        shot.Damaged(_field.CreateHit(1));
        Assert.Empty(_field.EnemyProjectiles);
        _field.Run(1);
        Assert.Equal(1000, _field.Hero.Stats.CurrentHp);
    }

    [Fact]
    public void Overlapping_monsters_with_the_same_attack_type_move_apart()
    {
        var (one, other) = (_field.Spawn(MonsterKey.Monster_Footman, 8, 0.1f), _field.Spawn(MonsterKey.Monster_Footman, 8, -0.1f));
        _field.Run(1);
        Assert.True(Vector3.Distance(one.Position, other.Position) > 0.8f);
    }

    /// <summary>Even while others push them back.</summary>
    [Theory]
    [InlineData(BattleContents.MainStage, true)]
    [InlineData(BattleContents.CoOp, false)]
    public void A_crowd_faces_the_hero_or_along_its_track(BattleContents contents, bool isFacingRight)
    {
        _field.BattleContents = contents;
        for (var i = 0; i < 40; i++)
            CoopMonster.Lead(_field.Spawn(i % 2 == 0 ? MonsterKey.Monster_Footman : MonsterKey.Monster_Archer, -7 - i % 4 * 0.3f, i / 4 * 0.3f));
        for (var frame = 0; frame < 50; frame++)
        {
            _field.Run(0.02f);
            Assert.All(_field.Enemies, monster => Assert.Equal(isFacingRight, monster.Animator.IsMirrored));
        }
    }

    [Fact]
    public void The_accounts_luck_bonus_makes_coins_drop()
    {
        _field.LuckyCoinBonus = 100;
        _field.Spawn(MonsterKey.Monster_Footman, 5).Dead(_field.Hero, null, true);
        Assert.Contains("drop LuckyCoin", _field.Calls);
    }

    /// <summary>This many coins guarantee luck.</summary>
    [Theory]
    [InlineData(2, false)]
    [InlineData(3, true)]
    public void Stones_drop_only_in_later_chapters(int chapter, bool isThere)
    {
        _field.BattleLevel = chapter;
        _field.Hero.PlayerState.CurrentLuckyCoin = 1_000_000;
        _field.Spawn(MonsterKey.Monster_Footman, 5).Dead(_field.Hero, null, true);
        Assert.Equal(isThere, _field.Calls.Contains("drop EquipStone"));
    }

    [Theory]
    [InlineData(CharacterType.Monster_Normal, BattleContents.MainStage, "exp 1", 1)]
    [InlineData(CharacterType.Monster_Elite, BattleContents.MainStage, "exp 20", 20)]
    [InlineData(CharacterType.Monster_SuperElite, BattleContents.MainStage, "drop Roulette", 20)]
    [InlineData(CharacterType.Monster_Elite, BattleContents.GoldTemple, "exp 10", 20)]
    [InlineData(CharacterType.Monster_Normal, BattleContents.IdleStage, "drop Gold", 1)]
    [InlineData(CharacterType.Monster_Minion, BattleContents.MainStage, null, 0)]
    public void Kill_rewards_depend_on_rank_and_battle(CharacterType type, BattleContents contents, string? drop, int points)
    {
        _field.BattleContents = contents;
        var monster = _field.Spawn(MonsterKey.Monster_Footman, 5, type: type);
        monster.Dead(_field.Hero, null, true);
        monster.Dead(_field.Hero, null, true);
        Assert.Equal($"kill {type} {points}", _field.Calls[^1]);
        if (drop is null)
            Assert.Single(_field.Calls);
        else
            Assert.Contains(drop, _field.Calls);
        Assert.Equal(type == CharacterType.Monster_SuperElite, _field.Calls.Contains("drop Roulette"));
        Assert.Empty(_field.Enemies);
        _field.Run(0.06f);
        Assert.False(monster.IsRunning);
    }

    [Fact]
    public void Reused_monsters_start_with_all_their_skills()
    {
        var first = _field.Spawn(MonsterKey.Monster_Excaliver, 5, type: CharacterType.Monster_Boss);
        first.Dead(null, null, false);
        _field.Run(0.1f);
        var second = _field.Spawn(MonsterKey.Monster_Excaliver, 9, type: CharacterType.Monster_Boss);
        Assert.Same(first, second);
        Assert.Equal((false, 1000), (second.IsDead, second.Stats.CurrentHp));
        Assert.InRange(second.Stats.TotalShield.ToInt(), 299, 300);
    }

    [Fact]
    public void A_reused_monster_hits_as_hard_and_fast_as_a_new_one()
    {
        var loss = MeasureBombDamage();
        Assert.True(loss > 0);
        Assert.Equal(loss, MeasureBombDamage());

        BigNumber MeasureBombDamage()
        {
            var (before, bomber) = (_field.Hero.Stats.CurrentHp, _field.Spawn(MonsterKey.Monster_Bomberman, 1.5f));
            Assert.Equal(1, bomber.Animator.AttackSpeed);
            bomber.Stats.SetSkillStat(SkillName.Hourglass, StatType.All_AttackSpeed_Mult, -0.5f);
            bomber.Dead(_field.Hero, null, true);
            _field.Run(1);
            return before - _field.Hero.Stats.CurrentHp;
        }
    }

    [Fact]
    public void Markers_announce_monsters_and_can_cancel_them()
    {
        _field.SpawnLogic(0, 7, new Vector3(4, 0, 0), CharacterType.Monster_Normal, 0.5f, MonsterKey.None);
        _field.SpawnLogic(0, 7, new Vector3(9, 0, 0), CharacterType.Monster_Normal, 0.5f, MonsterKey.None);
        _field.Run(0.3f);
        Assert.Equal((2, 0), (_field.Spawner.Count, _field.Enemies.Count));
        _field.Spawner[1].Object.IsActive = false;
        _field.Run(0.3f);
        Assert.Equal(7, ((Monster)Assert.Single(_field.Enemies)).MonsterWaveLevel);
        Assert.False(_field.Spawner[0].IsSpawnPending);
        _field.Run(0.5f);
        Assert.Empty(_field.Spawner);
    }

    [Fact]
    public void The_same_seed_gives_the_same_fight()
    {
        Assert.Equal(Fight(3), Fight(3));
        Assert.NotEqual(Fight(3), Fight(4));

        static (BigNumber, Vector3) Fight(int seed)
        {
            using var field = new MonsterField(seed);
            for (var i = 0; i < 40; i++)
            {
                var position = Flat.Direction(field.World.Random.Range(0f, 360)) * 12;
                field.Spawn(i % 2 == 0 ? MonsterKey.Monster_Footman : MonsterKey.Monster_Archer, position.X, position.Z);
            }
            field.Run(10);
            return (field.Hero.Stats.CurrentHp, field.Enemies[7].Position);
        }
    }
}
