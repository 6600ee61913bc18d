namespace Quorvane.Combat;

// How a final value is calculated from its sources.
public sealed partial class CharacterStat
{
    private const float MinAttackSpeed = -0.95f;
    private const float MinMoveSpeedShare = 0.05f;

    /// <summary>Computes a final value, and those of the stats it counts towards.</summary>
    public BigNumber CalculateStat(StatType type)
    {
        var multiplier = type.ConvertBaseEnumToMult();
        var isMultiplier = multiplier == type;
        var value = isMultiplier ? CalculateMultiplier(type) : ApplySpecialRules(type, CalculateValue(type, multiplier));
        value = ApplyFloor(type, value);
        Stat[type] = value;
        foreach (var dependent in StatInfluence.DependentsOf(type))
            CalculateStat(dependent);
        UpdateAnimatorStat(type, value);
        return value;
    }

    public void CalculateAllStats()
    {
        for (int i = 0, count = Stat.Count; i < count; i++)
            CalculateStat(Stat.KeyAt(i));
    }

    private BigNumber CalculateMultiplier(StatType type)
    {
        var value = BaseStats[type] + TotalSkillStats[type] + UpgradeStats[type];
        var ad = TotalAdStats[type];
        return ad > 0 ? BigNumber.Max(value * (1 + ad), value + ad) : value;
    }

    private BigNumber CalculateValue(StatType type, StatType multiplier)
    {
        var sum = SumOf(type);
        foreach (var added in StatInfluence.AddedTo(type))
            sum += SumOf(added);
        return sum * (1 + (TotalSkillStats[multiplier] + UpgradeStats[multiplier])) * (1 + TotalAdStats[multiplier]);
    }

    private BigNumber SumOf(StatType type) => BaseStats[type] + TotalSkillStats[type] + UpgradeStats[type] + TotalAdStats[type];

    private BigNumber ApplySpecialRules(StatType type, BigNumber value)
    {
        switch (type)
        {
            case StatType.Hp:
                // Raising the maximum also heals by the difference; lowering it only clamps.
                var gain = BigNumber.Max(0, value - Stat[StatType.Hp]);
                Stat[StatType.Hp] = value;
                CurrentHp += gain;
                return value;
            case StatType.Weapon_AttackSpeed:
                return CapSpeed(type, value, StatType.OverWeaponAttackSpeed);
            case StatType.Skill_AttackSpeed:
                return CapSpeed(type, value, StatType.OverSkillAttackSpeed);
            default:
                return value;
        }
    }

    /// <summary>Keeps the excess above the cap as a separate stat.</summary>
    private BigNumber CapSpeed(StatType type, BigNumber value, StatType excessStat)
    {
        BigNumber cap = type.GetMaxStatValue();
        if (value <= cap)
            return value;
        SetBaseStat(excessStat, value - cap);
        return cap;
    }

    private BigNumber ApplyFloor(StatType type, BigNumber value) => type switch
    {
        StatType.MoveSpeed => BigNumber.Max(value, BaseStats[StatType.MoveSpeed] * MinMoveSpeedShare),
        StatType.Weapon_AttackSpeed or StatType.Skill_AttackSpeed => BigNumber.Max(value, MinAttackSpeed),
        _ => value,
    };

    private void UpdateAnimatorStat(StatType type, BigNumber value)
    {
        if (type == StatType.MoveSpeed)
        {
            MoveSpeed = value.ToFloat();
            var baseSpeed = BaseStats[type].ToFloat();
            owner.Animator.MoveSpeed = MoveSpeed == 0 || baseSpeed == 0 ? 1 : MoveSpeed / baseSpeed;
        }
        else if (type == StatType.Weapon_AttackSpeed)
        {
            owner.Animator.AttackSpeed = value.ToFloat() + 1;
        }
    }
}
