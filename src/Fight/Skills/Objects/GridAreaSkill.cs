namespace Quorvane.Skills;

/// <summary>Hits everyone in an area. The hero's areas query the battle's enemy grid; all others, and those that opt out, rely on contacts.</summary>
public abstract class GridAreaSkill : Skill
{
    public bool UseGridDetection = true;

    /// <summary>Unscaled; 0 uses the collider.</summary>
    public float GridRadius;

    public float GridScanInterval = 0.1f;

    /// <summary>Whether this activation uses the grid instead of contacts.</summary>
    public bool IsGridDetectionActive { get; private set; }

    protected override void Activated()
    {
        base.Activated();
        // At the height of a tall hero's chest it would be drawn behind those whom it hurts.
        if (Object.Parent is null)
            Object.Position = Flat.OnGround(Object.Position);
        IsGridDetectionActive = UseGridDetection && IsHeroOwned;
        if (IsGridDetectionActive)
            SkillCollider?.Enabled = false;
    }

    /// <summary>All living enemies within the area.</summary>
    protected void Scan(List<Character> enemies)
    {
        enemies.Clear();
        var (center, radius) = (Object.Position, GridRadius * Math.Max(Object.Scale.X, Object.Scale.Z));
        if (GridRadius <= 0 && SkillCollider is not null)
        {
            SkillCollider.Sync();
            (center, radius) = (SkillCollider.WorldCenter, SkillCollider.BoundingRadius);
        }
        if (radius <= 0)
            radius = SkillSize > 0 ? SkillSize : 1;
        Owner.Battle?.EnemyFinder.GetNearbyEnemiesNonAlloc(center, radius, enemies);
    }
}
