namespace Quorvane.Combat;

/// <summary>Leads a monster that doesn't walk straight to its target.</summary>
public interface IMoveGuide
{
    Vector3? GetMoveTarget();
}
