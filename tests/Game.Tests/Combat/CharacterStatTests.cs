namespace Quorvane.Tests.Combat;

public sealed class CharacterStatTests : IDisposable
{
    private readonly BattleField _battle = new();
    private readonly CharacterStat _stats;

    public CharacterStatTests() => _stats = _battle.AddEnemy().Stats;

    public void Dispose() => _battle.Dispose();

    [Fact]
    public void Sources_add_up_and_multipliers_work_on_the_sum()
    {
        _stats.SetBaseStat(StatType.Attack, 100);
        _stats.SetBaseStat(StatType.Attack_Mult, 9);
        _stats.SetSkillStat(SkillName.Burn, StatType.Attack, 20);
        _stats.SetUpgradeStat(StatType.Attack, 10);
        _stats.SetSkillStat(SkillName.Burn, StatType.Attack_Mult, 0.5f);
        _stats.SetUpgradeStat(StatType.Attack_Mult, 0.25f);
        Assert.Equal(227.5, _stats.GetStat(StatType.Attack).ToDouble(), 3);
        _stats.RemoveSkillStat(SkillName.Burn);
        Assert.Equal(137.5, _stats.GetStat(StatType.Attack).ToDouble(), 3);
    }

    [Theory]
    [InlineData(0.25f, 0.75f)]
    [InlineData(3f, 4.5f)]
    public void Ad_boosts_of_multipliers_use_the_larger_result(float sources, float expected)
    {
        _stats.SetUpgradeStat(StatType.Attack_Mult, sources);
        _stats.SetAdStat(StatType.Attack_Mult, 0.5f);
        Assert.Equal(expected, _stats.GetStat(StatType.Attack_Mult).ToFloat(), 3);
    }

    [Fact]
    public void A_higher_maximum_heals_by_the_difference_and_a_lower_one_clamps()
    {
        _stats.CurrentHp = 400;
        _stats.SetBaseStat(StatType.Hp, 1200);
        Assert.Equal(600, _stats.CurrentHp);
        _stats.SetBaseStat(StatType.Hp, 300);
        Assert.Equal(300, _stats.CurrentHp);
    }

    [Fact]
    public void Speeds_stay_within_their_bounds()
    {
        _stats.SetBaseStat(StatType.Weapon_AttackSpeed, 2.5f);
        Assert.Equal(2, _stats.GetStat(StatType.Weapon_AttackSpeed));
        Assert.Equal(0.5, _stats.GetStat(StatType.OverWeaponAttackSpeed));
        _stats.SetBaseStat(StatType.Weapon_AttackSpeed, -1.2f);
        Assert.Equal(-0.95f, _stats.GetStat(StatType.Weapon_AttackSpeed).ToFloat(), 3);
        _stats.SetUpgradeStat(StatType.MoveSpeed_Mult, -0.99f);
        Assert.Equal(0.25f, _stats.MoveSpeed, 3);
    }

    [Theory]
    [InlineData(StatType.All_AttackSpeed)]
    [InlineData(StatType.All_AttackSpeed_Mult)]
    public void General_attack_speed_counts_for_weapons_and_skills_while_it_lasts(StatType general)
    {
        _stats.SetBaseStat(StatType.Weapon_AttackSpeed, 0.25f);
        _stats.SetSkillStat(SkillName.Passion, general, 0.5f);
        Assert.Equal((0.75f, 0.5f), Speeds());
        _stats.RemoveSkillStat(SkillName.Passion);
        Assert.Equal((0.25f, 0), Speeds());

        (float, float) Speeds() => (_stats.GetStat(StatType.Weapon_AttackSpeed).ToFloat(), _stats.GetStat(StatType.Skill_AttackSpeed).ToFloat());
    }

    [Fact]
    public void Only_the_strongest_slow_counts()
    {
        _stats.SetSkillStat(SkillName.Chill, StatType.Slow, 0.25f);
        _stats.SetSkillStat(SkillName.Swamp, StatType.Slow, 0.5f);
        Assert.Equal(0.5f, _stats.GetStat(StatType.Slow).ToFloat());
    }

    [Fact]
    public void Shields_are_sorted_by_time_left_and_expire()
    {
        _stats.AddShield(SkillName.Shield, 2, 100, 0, false);
        _stats.AddShield(SkillName.Overheal, 0, 50, 0, false);
        _stats.AddShield(SkillName.Crown, 1, 30, 0, false);
        Assert.Equal([SkillName.Overheal, SkillName.Crown, SkillName.Shield], _stats.Shields.Select(shield => shield.Skill));
        _stats.AddShield(SkillName.Overheal, 0, 40, 0, false);
        Assert.Equal(180, _stats.TotalShield);
        _stats.AddShield(SkillName.Overheal, 0, 40, 70, true);
        Assert.Equal(200, _stats.TotalShield);
        _stats.AddShield(SkillName.Shield, 1, 1, 0, false);
        _battle.Run(1.5f);
        Assert.Equal(170, _stats.TotalShield);
    }
}
