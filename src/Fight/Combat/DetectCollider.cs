using Engine.Physics;

namespace Quorvane.Combat;

/// <summary>A circle around a hero that tracks nearby opponents.</summary>
public sealed class DetectCollider : Component
{
    private const float Range = 12;

    /// <summary>Radius of the circle sprite, in world units.</summary>
    private const float DrawnRadius = 1.18f;

    private Player _owner = null!;
    private SpriteView _rangeIndicator = null!;
    private SpriteView _skillRangeIndicator = null!;

    /// <summary>Whether the circle of the attack range is shown.</summary>
    public bool ShowsRange
    {
        get => _rangeIndicator.Enabled;
        set => _rangeIndicator.Enabled = value;
    }

    /// <summary>Whether the range of a skill is shown.</summary>
    public bool ShowsSkillRange => _skillRangeIndicator.Enabled;

    public static DetectCollider Create(Player owner)
    {
        var holder = owner.World.Create("DetectCollider");
        holder.Layer = BattleLayers.Detection;
        holder.Position = owner.Position;
        holder.Add<CircleCollider>().Radius = Range;
        var detector = holder.Add<DetectCollider>();
        detector._owner = owner;
        detector._rangeIndicator = AddCircle(holder);
        detector._skillRangeIndicator = AddCircle(holder);
        return detector;
    }

    /// <summary>Hides the range circle and updates its size.</summary>
    public void SetRange()
    {
        _rangeIndicator.Size = _owner.GetAimRange(_owner.AimedTarget) / DrawnRadius;
        ShowsRange = false;
    }

    /// <summary>Shows how far a skill reaches while the player reads about it.</summary>
    public void ToggleSkillRange(bool isOn, float range)
    {
        _skillRangeIndicator.Size = range / DrawnRadius;
        _skillRangeIndicator.Enabled = isOn;
    }

    protected override void FixedStep() => Object.Position = _owner.Position;

    protected override void ContactEnter(Collider other)
    {
        if (FindOpponent(other) is { } opponent)
            _owner.Enemies.Add(opponent);
    }

    protected override void ContactExit(Collider other)
    {
        if (FindOpponent(other) is { } opponent)
            _owner.Enemies.Remove(opponent);
    }

    protected override void Deactivated() => _skillRangeIndicator.Enabled = false;

    private static SpriteView AddCircle(SceneObject holder)
    {
        var circle = new SpriteView { Sprite = "ring", IsFlat = true, Opacity = 0.5f, Enabled = false };
        holder.Add(circle);
        return circle;
    }

    private Character? FindOpponent(Collider other)
    {
        if (other.Object.GetInParents<Character>() is not { } fighter || fighter == _owner)
            return null;
        var isOpponent = _owner.Type == CharacterType.Player_Enemy
            ? fighter.Type == CharacterType.Player
            : other.Object.Tag == BattleLayers.EnemyTag;
        return isOpponent ? fighter : null;
    }
}
