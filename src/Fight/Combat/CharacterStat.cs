namespace Quorvane.Combat;

/// <summary>A fighter's stats by source, their final values, its hit points and shields. Changing a source recalculates only the stats it affects.</summary>
public sealed partial class CharacterStat(Character owner)
{
    public readonly StatMap BaseStats = new();

    /// <summary>The final values.</summary>
    public readonly StatMap Stat = new();

    public readonly Dictionary<SkillName, StatMap> SkillStats = [];
    public readonly StatMap TotalSkillStats = new();
    public readonly StatMap TotalAdStats = new();
    public readonly StatMap UpgradeStats = new();

    /// <summary>Levels of the owned skills by their text key, counted from 1.</summary>
    public readonly Dictionary<string, int> SkillLevels = [];

    /// <summary>Per-skill changes from mastery and runes.</summary>
    public readonly List<SkillModifier> MasterySkillStats = [];

    /// <summary>Per-skill changes that other skills make during the battle.</summary>
    public readonly Dictionary<SkillName, Dictionary<StatType, float>> ModifierStats = [];

    private BigNumber _currentHp;

    /// <summary>Final move speed, cached for use every frame.</summary>
    public float MoveSpeed { get; private set; }

    /// <summary>Clamped between 0 and the maximum.</summary>
    public BigNumber CurrentHp
    {
        get => _currentHp;
        set => _currentHp = BigNumber.Max(0, BigNumber.Min(value, Stat[StatType.Hp]));
    }

    public BigNumber LostHp => Stat[StatType.Hp] - _currentHp;

    /// <summary>Share of hit points left, 0 to 1.</summary>
    public float HealthShare => Stat[StatType.Hp] is var max && max > 0 ? (_currentHp / max).ToFloat() : 0;

    /// <summary>Starts a new life of the fighter.</summary>
    public void InitStat(CharacterType type, int key)
    {
        BaseStats.Clear();
        Stat.Clear();
        ModifierStats.Clear();
        _shields = NoShields;
        (_currentHp, _totalShield, _maxShield, _hitBlockCount) = (0, 0, 0, 0);
        (owner.Animator.MoveSpeed, owner.Animator.AttackSpeed) = (1, 1);
        InitSkillStats(true);
        SetBaseStat(type, key);
        CurrentHp = Stat[StatType.Hp];
    }

    /// <summary>Clears all sources but the base. Final values change only when next calculated.</summary>
    public void InitSkillStats(bool clearSkillLevels)
    {
        if (clearSkillLevels)
            SkillLevels.Clear();
        SkillStats.Clear();
        TotalSkillStats.Clear();
        UpgradeStats.Clear();
        MasterySkillStats.Clear();
        TotalAdStats.Clear();
    }

    /// <summary>Replaces the base stats with those of a fighter type at the battle's current level.</summary>
    public void SetBaseStat(CharacterType type, int key)
    {
        BaseStats.Clear();
        if (type is not (CharacterType.Object or CharacterType.ProjectileObject) && owner.Battle is { } battle)
        {
            foreach (var (stat, value) in battle.GetBaseStats(type, key))
                BaseStats[stat] = value;
        }
        for (int i = 0, count = BaseStats.Count; i < count; i++)
            CalculateStat(BaseStats.KeyAt(i));
    }

    public void SetBaseStat(StatType type, BigNumber value)
    {
        BaseStats[type] = value;
        CalculateStat(type);
    }

    public void AddBaseStat(StatType type, BigNumber value) => SetBaseStat(type, BaseStats[type] + value);

    /// <summary>Sets a final value directly.</summary>
    public void SetStat(StatType type, BigNumber value) => Stat[type] = value;

    public BigNumber GetStat(StatType type) => Stat[type];

    public BigNumber GetBaseStat(StatType type) => BaseStats[type];

    public BigNumber GetSkillStat(SkillName skill, StatType type) => SkillStats.TryGetValue(skill, out var skillStats) ? skillStats[type] : 0;

    public float GetMasterySkillStat(SkillName skill, StatType type)
    {
        foreach (var modifier in MasterySkillStats)
        {
            if (modifier.Skill == skill)
                return modifier.GetStat(type);
        }
        return 0;
    }

    /// <summary>What one skill contributes to a stat.</summary>
    public void SetSkillStat(SkillName skill, StatType type, BigNumber value)
    {
        if (!SkillStats.TryGetValue(skill, out var skillStats))
            SkillStats[skill] = skillStats = new StatMap();
        else if (skillStats.Contains(type) && skillStats[type] == value)
            return;
        skillStats[type] = value;
        SetTotalSkillStats(type);
        CalculateStat(type);
    }

    public void RemoveSkillStat(SkillName skill)
    {
        if (!SkillStats.Remove(skill, out var skillStats))
            return;
        for (var i = 0; i < skillStats.Count; i++)
        {
            SetTotalSkillStats(skillStats.KeyAt(i));
            CalculateStat(skillStats.KeyAt(i));
        }
    }

    public void SetAdStat(StatType type, BigNumber value)
    {
        TotalAdStats[type] = value;
        CalculateStat(type);
    }

    public void RemoveAdStat(StatType type)
    {
        if (TotalAdStats.Contains(type))
            SetAdStat(type, 0);
    }

    public void SetUpgradeStat(StatType type, BigNumber value)
    {
        UpgradeStats[type] = value;
        CalculateStat(type);
    }

    /// <summary>Adds to the changes that one skill already has.</summary>
    public void SetMasterySkillStat(SkillName skill, IEnumerable<SkillModifierStat> stats)
    {
        var modifier = SkillModifier.FindOrAdd(MasterySkillStats, skill);
        foreach (var (type, value) in stats)
            modifier.SetStat(type, value);
    }

    /// <summary>Adds to a stat in a skill's formulas.</summary>
    public void SetModifierStat(SkillName skill, StatType type, float value)
    {
        if (!ModifierStats.TryGetValue(skill, out var modifiers))
            ModifierStats[skill] = modifiers = [];
        modifiers[type] = modifiers.GetValueOrDefault(type) + value;
    }

    private void SetTotalSkillStats(StatType type)
    {
        BigNumber total = 0;
        foreach (var skillStats in SkillStats.Values)
        {
            // Slows don't add up; only the strongest counts.
            total = type == StatType.Slow ? BigNumber.Max(total, skillStats[type]) : total + skillStats[type];
        }
        TotalSkillStats[type] = total;
    }
}
