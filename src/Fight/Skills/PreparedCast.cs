namespace Quorvane.Skills;

/// <summary>What a cast fires, how often and how fast.</summary>
internal readonly record struct PreparedCast(SkillCast Parameters, Vector3 StartPos, BigNumber Damage, int UniqueId)
{
    /// <summary>Where the main target stands, or the last one stood.</summary>
    public Vector3 AimPoint { get; init; }

    public int CountPerVolley { get; init; }

    public int VolleyCount { get; init; }

    /// <summary>Seconds between two objects; 0 for all at once.</summary>
    public float FireRate { get; init; }

    /// <summary>Seconds after a volley.</summary>
    public float Pause { get; init; }

    public SkillShot CreateShot(Vector3 startPos, Character? target = null, float angle = 0) => new(Parameters.SkillAssetName, startPos, Damage)
    {
        Target = target,
        Angle = angle,
        IsSkillEffectActivate = Parameters.IsEffectActivateSkill,
        UniqueId = UniqueId,
        AttackType = Parameters.AttackType,
        ArrowSource = Parameters.ArrowSource,
    };
}
