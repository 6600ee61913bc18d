using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>Hits everyone in an area. The hero's areas query the battle's enemy grid; all others, and those that opt out, rely on contacts.</summary>
public abstract class GridAreaSkill : Skill
{
    public bool UseGridDetection = true;

    /// <summary>Unscaled; 0 uses the collider's radius or the object's size.</summary>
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
        if (IsGridDetectionActive && SkillCollider is not null)
            SkillCollider.Enabled = false;
    }

    /// <summary>All living enemies within the area.</summary>
    protected void Scan(List<Character> enemies)
    {
        enemies.Clear();
        var center = GridRadius <= 0 && SkillCollider is not null ? Object.ToWorld(SkillCollider.Center) : Object.Position;
        Owner.Battle?.EnemyFinder.GetNearbyEnemiesNonAlloc(center, GetRadius(), enemies);
    }

    private float GetRadius()
    {
        var scale = Object.Scale;
        if (GridRadius <= 0 && SkillCollider is BoxCollider box)
            return new Vector2(box.Size.X * scale.X, box.Size.Y * scale.Z).Length() / 2;
        var radius = GridRadius > 0 ? GridRadius : (SkillCollider as CircleCollider)?.Radius ?? 0;
        return radius > 0 ? radius * Math.Max(scale.X, scale.Z) : SkillSize > 0 ? SkillSize : 1;
    }
}
