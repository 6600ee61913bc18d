using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>A field that slows enemies and their shots.</summary>
public sealed class Hourglass_SkillObject : Skill
{
    private const float RefreshInterval = 0.2f;
    private const float DefaultSize = 10;

    private readonly HashSet<Component> _refreshedTargets = [];
    private Collider[] _overlaps = new Collider[32];
    private float _refreshTimer;

    protected override void InitSkillValues() => SkillSize = SkillData.Size is [> 0 and var size, ..] ? size : DefaultSize;

    protected override void Activated()
    {
        base.Activated();
        _refreshTimer = 0;
    }

    protected override void FixedStep()
    {
        base.FixedStep();
        if (!Object.IsActive || (_refreshTimer -= World.DeltaTime) > 0)
            return;
        _refreshTimer = RefreshInterval;
        if (ActiveHourglass is { } hourglass)
            Refresh(hourglass);
    }

    protected override void ContactEnter(Collider other)
    {
        if (ActiveHourglass is { } hourglass && EntityOf(other) is { } entity)
            Slow(hourglass, entity);
    }

    private Hourglass? ActiveHourglass => Owner is { IsDead: false, Battle: { } battle } && !battle.IsBattleStop() ? FindSkill<Hourglass>() : null;

    /// <summary>The slow is short, so it is reapplied to everyone inside.</summary>
    private void Refresh(Hourglass hourglass)
    {
        var count = FindInside();
        foreach (var collider in _overlaps.AsSpan(0, count))
        {
            if (EntityOf(collider) is { } entity && _refreshedTargets.Add(entity))
                Slow(hourglass, entity);
        }
        _refreshedTargets.Clear();
        Array.Clear(_overlaps, 0, count);
    }

    private int FindInside()
    {
        var layers = IsHeroOwned
            ? (1 << BattleLayers.Enemy) | (1 << BattleLayers.EnemySkill)
            : (1 << BattleLayers.Player) | (1 << BattleLayers.Skill);
        var radius = ((CircleCollider)SkillCollider!).Radius * Object.Scale.X;
        int count;
        while ((count = World.Space.FindInCircle(Object.Position, radius, layers, _overlaps)) == _overlaps.Length)
            _overlaps = new Collider[_overlaps.Length * 2];
        return count;
    }

    /// <summary>The shot or fighter a collider belongs to. Something that is both counts as a shot.</summary>
    private static Component? EntityOf(Collider collider)
    {
        for (var current = collider.Object; current is not null; current = current.Parent)
        {
            if ((current.Get<IMovementEffectTarget>() as Component ?? current.Get<Character>()) is { } entity)
                return entity;
        }
        return null;
    }

    private void Slow(Hourglass hourglass, Component entity)
    {
        if (entity is IMovementEffectTarget { MovementEffectOwner: { } shooter } shot)
        {
            if (Owner.Opponents.Contains(shooter))
                hourglass.ApplyDebuff(shot);
        }
        else if (entity is Character fighter && Owner.Opponents.Contains(fighter))
        {
            hourglass.ApplyDebuff(fighter);
        }
    }
}
