using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>
/// An object that strikes everyone in an area. The hero's areas ask the battle where his enemies are; those of all
/// others, and those that switch it off, wait for contacts.
/// </summary>
public abstract class GridArea_Skill : Skill
{
    public bool useGridDetection = true;

    /// <summary>Unscaled; 0 takes the collider's reach, else the object's size.</summary>
    public float gridRadius;

    public float gridScanInterval = 0.1f;

    /// <summary>Whether this activation asks the battle instead of waiting for contacts.</summary>
    public bool IsGridDetectionActive { get; private set; }

    protected override void Activated()
    {
        base.Activated();
        IsGridDetectionActive = useGridDetection && IsHeroes;
        if (IsGridDetectionActive && skillCollider is not null)
            skillCollider.Enabled = false;
    }

    /// <summary>All living enemies within the area.</summary>
    protected void Scan(List<Character> found)
    {
        found.Clear();
        var middle = gridRadius <= 0 && skillCollider is not null ? Object.ToWorld(skillCollider.Center) : Object.Position;
        owner.Battle?.enemyFinder.GetNearbyEnemiesNonAlloc(middle, GetRadius(), found);
    }

    private float GetRadius()
    {
        var scale = Object.Scale;
        if (gridRadius <= 0 && skillCollider is BoxCollider box)
            return new Vector2(box.Size.X * scale.X, box.Size.Y * scale.Z).Length() / 2;
        var radius = gridRadius > 0 ? gridRadius : (skillCollider as CircleCollider)?.Radius ?? 0;
        return radius > 0 ? radius * Math.Max(scale.X, scale.Z) : skillSize > 0 ? skillSize : 1;
    }
}
