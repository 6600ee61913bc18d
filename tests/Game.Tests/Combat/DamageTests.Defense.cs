namespace Quorvane.Tests.Combat;

// What blocks a hit, and what no defense stops.
public sealed partial class DamageTests
{
    [Fact]
    public void Refused_hits_say_why()
    {
        _enemy.Invincibilities = 1;
        Assert.False(_enemy.Damaged(Hit(10)));
        _enemy.Invincibilities = 0;
        _enemy.Stats.SetStat(StatType.ImmunePhysics, 1);
        Assert.False(_enemy.Damaged(Hit(10)));
        _enemy.Stats.SetStat(StatType.Fire_AttributeResist, 1);
        Assert.False(_enemy.Damaged(Hit(10, SkillAttribute.Fire, isWeapon: false)));
        _enemy.Evasions = 1;
        Assert.False(_enemy.Damaged(Hit(10, isWeapon: false)));
        Assert.Equal(["main_invincible_attack", "main_physical_immunity", "main_elemental_immunity", "main_evade_attack"], _battle.Calls);
        Assert.Equal(1000, _enemy.Stats.CurrentHp);
    }

    [Fact]
    public void Fighters_cannot_hurt_themselves()
    {
        Assert.False(_hero.Damaged(Hit(10, attacker: _hero)));
        Assert.Equal(1000, _hero.Stats.CurrentHp);
    }

    [Fact]
    public void A_parried_hit_deals_a_quarter_of_its_damage()
    {
        _enemy.Stats.SetStat(StatType.Parrying, 100);
        var hit = Hit(4);
        for (var i = 0; i < 200; i++)
            Assert.True(_enemy.Damaged(hit));
        var parried = _battle.Calls.Count(static told => told == "main_parrying_attack");
        // Parrying is capped at three hits in four.
        Assert.InRange(parried, 125, 175);
        Assert.Equal(1000 - 200 * 4 + parried * 3, _enemy.Stats.CurrentHp);
    }

    [Fact]
    public void Blocks_and_shields_are_spent_before_hit_points()
    {
        _enemy.Stats.SetHitBlock(1, false);
        _enemy.Stats.AddShield(SkillName.Shield, 5, 100, 0, false);
        _enemy.Stats.AddShield(SkillName.Overheal, 9, 50, 0, false);
        _enemy.Damaged(Hit(1_000_000));
        _enemy.Damaged(Hit(120));
        Assert.Equal((30, 1000), (_enemy.Stats.TotalShield, _enemy.Stats.CurrentHp));
        _enemy.Damaged(Hit(130));
        Assert.Equal((0, 900), (_enemy.Stats.TotalShield, _enemy.Stats.CurrentHp));
    }

    [Fact]
    public void Hits_that_bypass_a_shield_leave_it_intact()
    {
        _hero.Stats.SetStat(StatType.Shield_Penetration_Ratio, 0.25f);
        _enemy.Stats.AddShield(SkillName.Shield, 5, 200, 0, false);
        _enemy.Damaged(Hit(100));
        Assert.Equal((125, 975), (_enemy.Stats.TotalShield, _enemy.Stats.CurrentHp));
    }

    [Fact]
    public void Damage_past_shields_kills()
    {
        _hero.Stats.SetStat(StatType.Shield_Penetration_Ratio, 1);
        _enemy.Stats.AddShield(SkillName.Shield, 0, 1_000_000, 0, false);
        Assert.True(_enemy.Damaged(Hit(2000)));
        Assert.True(_enemy.IsDead);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(0.3f, 1)]
    [InlineData(1, 0)]
    public void Skills_react_to_a_deadly_hit_unless_it_bypasses_shields_entirely(float passing, int answers)
    {
        _hero.Stats.SetStat(StatType.Shield_Penetration_Ratio, passing);
        var witness = AddSkill(_hero, SkillName.Meteor);
        _enemy.Damaged(Hit(9000));
        Assert.Equal((true, answers), (_enemy.IsDead, witness.AnsweredHits));
    }

    [Fact]
    public void Execution_kills_weakened_monsters_but_no_elites()
    {
        var elite = _battle.AddEnemy(CharacterType.Monster_Elite);
        _hero.Stats.SetStat(StatType.Execution, 0.1f);
        _enemy.Damaged(Hit(910));
        elite.Damaged(Hit(910));
        Assert.Equal((true, false), (_enemy.IsDead, elite.IsDead));
    }

    [Fact]
    public void Revival_saves_once_and_pushes_enemies_away()
    {
        _hero.AddRevival(new Rebirth { Owner = _hero });
        Assert.False(_hero.Damaged(Hit(5000, attacker: _enemy)));
        Assert.Equal((false, 500), (_hero.IsDead, _hero.Stats.CurrentHp));
        _hero.Damaged(Hit(5000, attacker: _enemy));
        Assert.True(_hero.IsDead);
        Assert.Contains("end", _battle.Calls);
    }
}
