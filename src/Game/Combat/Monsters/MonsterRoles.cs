namespace Quorvane.Combat;

/// <summary>Leads a monster that doesn't walk straight to its target.</summary>
public interface IMoveGuide
{
    Vector3? GetMoveTarget();
}

/// <summary>A skill that calls monsters to its owner's side.</summary>
public interface ISummoner
{
    void SetSummonData(MonsterKey key, int count);
}
