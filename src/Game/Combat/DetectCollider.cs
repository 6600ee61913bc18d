using Engine.Physics;

namespace Quorvane.Combat;

/// <summary>A circle around a fighter that keeps the list of opponents near it.</summary>
public sealed class DetectCollider : Component
{
    private const float Range = 12;

    private Character _owner = null!;

    /// <summary>Whether the circle of the attack range is shown, and how large it is.</summary>
    public bool ShowsRange { get; set; }

    public float AttackRange { get; private set; }

    /// <summary>The circle of a skill's range while the player reads about the skill; 0 is none.</summary>
    public float SkillRange { get; private set; }

    public static DetectCollider Create(Character owner)
    {
        var holder = owner.World.Create("DetectCollider");
        holder.Layer = BattleLayers.Detection;
        holder.Position = owner.Position;
        holder.Add<CircleCollider>().Radius = Range;
        var detector = holder.Add<DetectCollider>();
        detector._owner = owner;
        return detector;
    }

    /// <summary>Takes over the owner's present attack range.</summary>
    public void SetRange()
    {
        AttackRange = _owner.GetAttackRange();
        ShowsRange = false;
    }

    public void ToggleSkillRange(bool isOn, float range) => SkillRange = isOn ? range : 0;

    protected override void FixedStep() => Object.Position = _owner.Position;

    protected override void ContactEnter(Collider other)
    {
        if (FindOpponent(other) is { } opponent)
            _owner.enemies.Add(opponent);
    }

    protected override void ContactExit(Collider other)
    {
        if (FindOpponent(other) is { } opponent)
            _owner.enemies.Remove(opponent);
    }

    protected override void Deactivated() => SkillRange = 0;

    private Character? FindOpponent(Collider other)
    {
        if (other.Object.GetInParents<Character>() is not { } fighter || fighter == _owner)
            return null;
        var isOpponent = _owner.type == CharacterType.Player_Enemy
            ? fighter.type == CharacterType.Player
            : other.Object.Tag == BattleLayers.EnemyTag;
        return isOpponent ? fighter : null;
    }
}
