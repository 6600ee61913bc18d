namespace Quorvane.Tests.Combat;

public sealed partial class DamageTests : IDisposable
{
    private readonly BattleField _battle = new() { IsShown = true };
    private readonly Player _hero;
    private readonly Character _enemy;

    public DamageTests()
    {
        _hero = _battle.AddHero();
        _enemy = _battle.AddEnemy();
    }

    public void Dispose() => _battle.Dispose();

    [Theory]
    [InlineData(StatType.Defence, 1, false, 100)]
    [InlineData(StatType.Defence, -0.5, false, 300)]
    [InlineData(StatType.DamageReduction, 2, false, 10)]
    [InlineData(StatType.DamageReduction, -1, false, 200)]
    [InlineData(StatType.Fire_AttributeResist, 0.75, false, 50)]
    [InlineData(StatType.Fire_AttributeResist, -0.5, false, 300)]
    [InlineData(StatType.AddDamage_Normal, 0.5, true, 300)]
    [InlineData(StatType.AddDamage_Boss, 0.5, true, 200)]
    [InlineData(StatType.Fire_ResistDown, -0.5, true, 300)]
    public void Stats_of_both_sides_shape_the_damage(StatType stat, float value, bool isAttackers, int expected)
    {
        (isAttackers ? _hero : _enemy).Stats.SetStat(stat, value);
        Assert.True(_enemy.Damaged(Hit(200, SkillAttribute.Fire)));
        Assert.InRange(1000 - _enemy.Stats.CurrentHp.ToInt(), expected - 1, expected);
    }

    [Theory]
    [InlineData(StatType.AOE_Resist, 0.5f, true, false, 100)]
    [InlineData(StatType.AOE_Resist, 0.5f, false, false, 200)]
    [InlineData(StatType.MonsterAttackDecrease, 0.25f, false, true, 150)]
    [InlineData(StatType.MonsterAttackDecrease, 0.25f, false, false, 200)]
    public void Some_defenses_help_against_some_hits(StatType stat, float value, bool isArea, bool isMonsterAttacking, int expected)
    {
        var (target, attacker) = isMonsterAttacking ? (_hero, _enemy) : (_enemy, (Character)_hero);
        target.Stats.SetStat(stat, value);
        target.Damaged(Hit(200, isArea: isArea, attacker: attacker));
        Assert.Equal(1000 - expected, target.Stats.CurrentHp);
    }

    [Theory]
    [InlineData(true, 700)]
    [InlineData(false, 800)]
    public void Object_damage_counts_only_against_immovable_fighters(bool isImmovable, int left)
    {
        _hero.Stats.SetStat(StatType.ObjectDamage, 0.5f);
        _enemy.IsImmovable = isImmovable;
        _enemy.Damaged(Hit(200));
        Assert.Equal(left, _enemy.Stats.CurrentHp);
    }

    [Fact]
    public void A_shielded_fighter_may_take_less_damage()
    {
        _enemy.Stats.SetStat(StatType.Shield_DamageReduce, 0.25f);
        _enemy.Damaged(Hit(100));
        _enemy.Stats.AddShield(SkillName.Shield, 5, 100, 0, false);
        _enemy.Damaged(Hit(100));
        Assert.Equal((25, 900), (_enemy.Stats.TotalShield, _enemy.Stats.CurrentHp));
    }

    [Theory]
    [InlineData(BattleContents.MainStage, 0, 800)]
    [InlineData(BattleContents.MainStage, 0.5f, 950)]
    [InlineData(BattleContents.MainStage, 9, 1000)]
    [InlineData(BattleContents.PVP, 0, 530)]
    public void Healing_is_worth_a_tenth_in_the_arena(BattleContents contents, float bonus, int expected)
    {
        _battle.BattleContents = contents;
        _hero.Stats.CurrentHp = 500;
        _hero.Stats.SetStat(StatType.Heal_EffectIncrease, bonus);
        _hero.Heal(300, showFx: false);
        Assert.Equal(expected, _hero.Stats.CurrentHp.ToDouble(), 0.01);
    }

    [Theory]
    [InlineData(0, 100)]
    [InlineData(1, 200)]
    [InlineData(2, 300)]
    [InlineData(3, 200)]
    public void Critical_tiers_multiply(int tier, int expected)
    {
        _hero.Stats.SetStat(StatType.CritDamage, 1);
        _enemy.Damaged(Hit(100, tier: tier));
        Assert.Equal(1000 - expected, _enemy.Stats.CurrentHp);
    }

    [Theory]
    [InlineData(SkillTag.Projectile, false, 20)]
    [InlineData(SkillTag.AOE, true, 40)]
    [InlineData(SkillTag.AOE, false, 100)]
    public void Repeated_hits_of_one_object_are_weaker(SkillTag tag, bool isArea, int second)
    {
        AddSkill(_hero, SkillName.Meteor).SkillData.SkillTags.Add(tag);
        _enemy.Damaged(Hit(100, skill: SkillName.Meteor, isArea: isArea));
        var left = _enemy.Stats.CurrentHp;
        _enemy.Damaged(Hit(100, skill: SkillName.Meteor, isArea: isArea));
        Assert.InRange((left - _enemy.Stats.CurrentHp).ToInt(), second - 1, second);
    }

    [Fact]
    public void A_partners_shot_with_the_same_id_doesnt_weaken_the_heros()
    {
        var partner = _battle.AddHero(CharacterType.Player_Enemy);
        foreach (var hero in (Player[])[partner, _hero])
            AddSkill(hero, SkillName.Meteor).SkillData.SkillTags.Add(SkillTag.Projectile);
        _enemy.Damaged(Hit(100, skill: SkillName.Meteor, attacker: partner));
        _enemy.Damaged(Hit(100, skill: SkillName.Meteor));
        Assert.Equal(800, _enemy.Stats.CurrentHp);
    }

    [Fact]
    public void The_idle_battle_kills_monsters_quickly_and_spares_the_hero()
    {
        _battle.BattleContents = BattleContents.IdleStage;
        Assert.False(_hero.Damaged(Hit(10, attacker: _enemy)));
        _enemy.Stats.SetStat(StatType.Defence, 100);
        var hit = Hit(1);
        _enemy.Damaged(hit);
        Assert.InRange(_enemy.Stats.CurrentHp.ToInt(), 650, 651);
        // The same hit may strike a weaker monster next.
        Assert.Equal(1, hit.Damage);
    }

    [Fact]
    public void Nothing_happens_while_the_battle_is_stopped()
    {
        _battle.IsBattlePause = true;
        Assert.False(_enemy.Damaged(Hit(10)));
        Assert.Equal(1000, _enemy.Stats.CurrentHp);
    }

    [Fact]
    public void Falling_below_a_quarter_of_his_health_sounds_the_heros_alarm_once()
    {
        var alarm = new Alarm();
        _battle.Sound = alarm;
        foreach (var (damage, count) in new[] { (740, 0), (20, 1), (20, 1) })
        {
            _hero.Damaged(Hit(damage, attacker: _enemy));
            Assert.Equal(count, alarm.Count);
        }
    }

    [Fact]
    public void Hits_in_quick_succession_show_as_one_number()
    {
        _enemy.Damaged(Hit(100));
        _enemy.Damaged(Hit(50, tier: 1));
        TickAccumulator(10);
        Assert.Equal(["number 150 ×1.3"], _battle.Calls);
        _enemy.Damaged(Hit(10));
        _enemy.Dead(_hero, null, true);
        _enemy.Object.IsActive = false;
        TickAccumulator(4);
        Assert.Equal("number 10", _battle.Calls[^1]);
        Assert.Equal(160, _hero.SkillDamageMeter.TotalDamage);
    }

    [Fact]
    public void A_super_critical_hit_shows_a_number_twice_as_large()
    {
        _enemy.Damaged(Hit(100, tier: 2));
        TickAccumulator(10);
        Assert.EndsWith("×2", Assert.Single(_battle.Calls));
    }

    internal static TestSkill AddSkill(Character owner, SkillName skill)
    {
        var given = owner.Object.AddChild(skill.ToString()).Add<TestSkill>();
        (given.Owner, given.SkillData) = (owner, new SkillData { SkillKey = skill });
        owner.OwnSkills[skill.ToString()] = given;
        owner.SkillsByType.Clear();
        return given;
    }

    private sealed class Alarm : IBattleSound
    {
        public int Count { get; private set; }

        public void PlaySound(SFXType sound, bool isMultiSound = false) => Count += sound == SFXType.LowHealth ? 1 : 0;

        public void PlaySkillSound(SkillName skill) { }
    }

    private sealed class Rebirth() : Revival(invincibleSeconds: 0)
    {
        public override void ReviveOwner() => Owner.Stats.CurrentHp = 500;
    }

    private void TickAccumulator(int frames)
    {
        for (var i = 0; i < frames; i++)
            DamageAccumulator.Instance.Tick(0.02f, _battle);
    }

    private DamageInfo Hit(
        BigNumber damage, SkillAttribute element = SkillAttribute.None, int tier = 0, SkillName skill = SkillName.None,
        bool isArea = false, bool isWeapon = true, Character? attacker = null) =>
        new(attacker ?? _hero, skill, element, damage, tier, 7, true, Vector3.Zero, isWeapon) { IsAoeAttack = isArea };
}

/// <summary>A skill without rules of its own.</summary>
public sealed class TestSkill : UltimateSkill, ILandsHit, ITakesHit
{
    /// <summary>Hits that its owner has landed or taken.</summary>
    public int AnsweredHits { get; private set; }

    public Action? OnUse { get; set; }

    public override void Unleash() => OnUse?.Invoke();

    public void HitLanded(Character target, DamageInfo damage) => AnsweredHits++;

    public void HitTaken(DamageInfo damage) => AnsweredHits++;
}
