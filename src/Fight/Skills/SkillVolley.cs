namespace Quorvane.Skills;

/// <summary>A prepared cast: what is fired, how often and how fast.</summary>
internal readonly record struct SkillVolley(SkillCast Cast, Vector3 Start, BigNumber Damage, int UniqueId)
{
    /// <summary>Where the main target stands, or the last one stood.</summary>
    public Vector3 AimPoint { get; init; }

    /// <summary>Objects of one volley.</summary>
    public int Count { get; init; }

    public int Volleys { get; init; }

    /// <summary>Seconds between two objects; 0 for all at once.</summary>
    public float FireRate { get; init; }

    /// <summary>Seconds after a volley.</summary>
    public float Pause { get; init; }

    public SkillShot Shot(Vector3 startPos, Character? target = null, float angle = 0) => new(Cast.SkillAssetName, startPos, Damage)
    {
        Target = target,
        Angle = angle,
        IsSkillEffectActivate = Cast.IsEffectActivateSkill,
        UniqueId = UniqueId,
        AttackType = Cast.AttackType,
        ArrowSource = Cast.ArrowSource,
    };
}
