namespace Quorvane.Skills;

/// <summary>The parameters of a cast. Only the object and the pattern are required; the rest have defaults.</summary>
public readonly record struct SkillCast(string SkillAssetName, TargetFindType TargetFind)
{
    /// <summary>Where the objects start; the skill's own position by default.</summary>
    public Vector3? ShootPos { get; init; }

    public Character? MainTarget { get; init; }

    /// <summary>Whether the hits may set off other skills.</summary>
    public bool IsEffectActivateSkill { get; init; } = true;

    /// <summary>Degrees between the objects of a fan; 0 stands for 30.</summary>
    public float AngleOffset { get; init; }

    /// <summary>Seconds between the objects of a volley.</summary>
    public float FireRate { get; init; }

    public SkillAttackType AttackType { get; init; }

    /// <summary>Casts even when the skill isn't ready, and starts no cooldown.</summary>
    public bool IsNoCooltime { get; init; }

    /// <summary>Casts even when there is nobody to aim at.</summary>
    public bool ForceUse { get; init; }

    public ArrowEmissionSource? ArrowSource { get; init; }
}

/// <summary>What one object of a cast starts with.</summary>
public readonly record struct SkillShot(string ProjectileName, Vector3 StartPos, BigNumber Damage)
{
    public Character? Target { get; init; }

    /// <summary>Degrees from +z towards +x.</summary>
    public float Angle { get; init; }

    public bool IsSkillEffectActivate { get; init; } = true;

    /// <summary>Shared by all objects of a cast; see <see cref="Character.GetSkillUniqueId"/>.</summary>
    public int UniqueId { get; init; }

    /// <summary>If false, the skill activates the object itself later.</summary>
    public bool IsActive { get; init; } = true;

    public SkillAttackType AttackType { get; init; }
    public ArrowEmissionSource? ArrowSource { get; init; }
}
