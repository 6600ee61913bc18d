namespace Quorvane.Combat;

/// <summary>
/// The stats of one fighter by source, their final values, its hit points and its shields. Every change of a source
/// forms the one stat anew that it touches.
/// </summary>
public sealed partial class CharacterStat(Character owner)
{
    public readonly StatMap baseStats = new();

    /// <summary>The final values.</summary>
    public readonly StatMap stat = new();

    public readonly Dictionary<SkillName, StatMap> skillStats = [];
    public readonly StatMap totalSkillStats = new();
    public readonly StatMap totalAdStats = new();
    public readonly StatMap upgradeStats = new();

    /// <summary>Levels of the owned skills by their text key, counted from 1.</summary>
    public readonly Dictionary<string, int> skillLevels = [];

    /// <summary>Changes to single skills from mastery and runes.</summary>
    public readonly List<SkillModifier> masterySkillStats = [];

    /// <summary>Changes to single skills that other skills make during the battle.</summary>
    public readonly Dictionary<SkillName, Dictionary<StatType, float>> modifierStats = [];

    private BigNumber _currentHP;

    /// <summary>The final move speed for those who move every frame.</summary>
    public float moveSpeed { get; private set; }

    /// <summary>Always within 0 and the highest hit points.</summary>
    public BigNumber currentHP
    {
        get => _currentHP;
        set => _currentHP = BigNumber.Max(0, BigNumber.Min(value, stat[StatType.Hp]));
    }

    /// <summary>The part of the hit points that is left.</summary>
    public float HealthPart => stat[StatType.Hp] is var most && most > 0 ? (_currentHP / most).ToFloat() : 0;

    /// <summary>Starts a new life of the fighter.</summary>
    public void InitStat(CharacterType type, int key)
    {
        baseStats.Clear();
        stat.Clear();
        modifierStats.Clear();
        shields.Clear();
        (_currentHP, _totalShield, _hitBlockCount) = (0, 0, 0);
        InitSkillStats(true);
        SetBaseStat(type, key);
        currentHP = stat[StatType.Hp];
    }

    /// <summary>Forgets all sources but the base. Final values follow only when they are next formed.</summary>
    public void InitSkillStats(bool clearSkillLevels)
    {
        if (clearSkillLevels)
            skillLevels.Clear();
        skillStats.Clear();
        totalSkillStats.Clear();
        upgradeStats.Clear();
        masterySkillStats.Clear();
        totalAdStats.Clear();
    }

    /// <summary>Replaces the base by that of a kind of fighter, at the level that the battle has now.</summary>
    public void SetBaseStat(CharacterType type, int key)
    {
        baseStats.Clear();
        if (type is not (CharacterType.Object or CharacterType.ProjectileObject) && owner.Battle is { } battle)
        {
            foreach (var (own, value) in battle.GetBaseStats(type, key))
                baseStats[own] = value;
        }
        for (int i = 0, count = baseStats.Count; i < count; i++)
            CalculateStat(baseStats.KeyAt(i));
    }

    public void SetBaseStat(StatType type, BigNumber value)
    {
        baseStats[type] = value;
        CalculateStat(type);
    }

    public void AddBaseStat(StatType type, BigNumber value) => SetBaseStat(type, baseStats[type] + value);

    /// <summary>Sets a final value as it is.</summary>
    public void SetStat(StatType type, BigNumber value) => stat[type] = value;

    public BigNumber GetStat(StatType type) => stat[type];

    public BigNumber GetBaseStat(StatType type) => baseStats[type];

    public BigNumber GetSkillStat(SkillName skill, StatType type) => skillStats.TryGetValue(skill, out var own) ? own[type] : 0;

    public float GetMasterySkillStat(SkillName skill, StatType type)
    {
        foreach (var modifier in masterySkillStats)
        {
            if (modifier.skill == skill)
                return modifier.GetStat(type);
        }
        return 0;
    }

    /// <summary>What one skill contributes to a stat.</summary>
    public void SetSkillStat(SkillName skill, StatType type, BigNumber value)
    {
        if (!skillStats.TryGetValue(skill, out var own))
            skillStats[skill] = own = new StatMap();
        else if (own.Contains(type) && own[type] == value)
            return;
        own[type] = value;
        SetTotalSkillStats(type);
        CalculateStat(type);
    }

    public void RemoveSkillStat(SkillName skill)
    {
        if (!skillStats.Remove(skill, out var own))
            return;
        for (var i = 0; i < own.Count; i++)
        {
            SetTotalSkillStats(own.KeyAt(i));
            CalculateStat(own.KeyAt(i));
        }
    }

    public void SetADStat(StatType type, BigNumber value)
    {
        totalAdStats[type] = value;
        CalculateStat(type);
    }

    public void RemoveADStat(StatType type)
    {
        if (totalAdStats.Contains(type))
            SetADStat(type, 0);
    }

    public void SetUpgradeStat(StatType type, BigNumber value)
    {
        upgradeStats[type] = value;
        CalculateStat(type);
    }

    /// <summary>Adds changes to one skill to those that it has.</summary>
    public void SetMasterySkillStat(SkillName skill, IEnumerable<SkillModifierStat> stats)
    {
        var modifier = masterySkillStats.Find(own => own.skill == skill);
        if (modifier is null)
            masterySkillStats.Add(modifier = new SkillModifier(skill));
        foreach (var (type, value) in stats)
            modifier.SetStat(type, value);
    }

    /// <summary>Adds to what the formulas of a skill read.</summary>
    public void SetModifierStat(SkillName skill, StatType type, float value)
    {
        if (!modifierStats.TryGetValue(skill, out var own))
            modifierStats[skill] = own = [];
        own[type] = own.GetValueOrDefault(type) + value;
    }

    private void SetTotalSkillStats(StatType type)
    {
        BigNumber total = 0;
        foreach (var own in skillStats.Values)
        {
            // Several slows don't add up: the strongest one holds.
            total = type == StatType.Slow ? BigNumber.Max(total, own[type]) : total + own[type];
        }
        totalSkillStats[type] = total;
    }
}
