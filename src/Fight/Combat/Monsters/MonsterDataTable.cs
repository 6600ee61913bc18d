namespace Quorvane.Combat;

/// <summary>Base data of a kind of monster, before chapter, wave and rank.</summary>
public sealed class MonsterDataTable
{
    public MonsterKey Key { get; set; }
    public MonsterAttackType AttackType { get; set; }
    public float Attack { get; set; }
    public float Hp { get; set; }
    public float Defence { get; set; }
    public float Penetration { get; set; }

    /// <summary>Seconds between two attacks.</summary>
    public float AttackPause { get; set; }

    /// <summary>The wind-up of an attack, in seconds.</summary>
    public float AttackDelay { get; set; }

    public float AttackRange { get; set; }
    public float MoveSpeed { get; set; }

    /// <summary>Skills that it starts with.</summary>
    public List<MonsterSkillData>? MonsterSkill { get; set; }

    public int KillPoint { get; set; }
}

/// <summary>A skill, and the value that replaces its own.</summary>
public sealed class MonsterSkillData
{
    public SkillName SkillName { get; set; } = SkillName.None;
    public float Value { get; set; }
}

public enum MonsterAttackType
{
    Melee = 0,
    Range = 1,
}
