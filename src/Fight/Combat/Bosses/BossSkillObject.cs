using Engine.Physics;

namespace Quorvane.Combat;

/// <summary>A boss attack on the field. It hits heroes.</summary>
public abstract class BossSkillObject : Component
{
    private DamageInfo _hit = null!;

    protected Character Owner { get; private set; } = null!;

    /// <summary>Call before activating the object.</summary>
    public virtual void InitSkill(Character owner, DamageInfo hit)
    {
        // Copied, because each object is an attack of its own with its own id.
        (Owner, _hit) = (owner, hit.Clone());
        _hit.UniqueId = owner.GetSkillUniqueId();
    }

    protected virtual void OnHitSuccess(Character target) => target.Damaged(_hit);

    protected override void ContactEnter(Collider other)
    {
        if (other.Object.Tag == BattleLayers.PlayerTag && other.Object.Get<Character>() is { IsDead: false } hero)
            OnHitSuccess(hero);
    }

    protected override void Deactivated()
    {
        if (Session.IsRunning)
            ObjectPoolManager.Instance.ReleaseObject(Object);
    }
}

/// <summary>Hits whoever is inside during its first moment; the rest is only visual.</summary>
public sealed class BossSkillObjectAoe : BossSkillObject
{
    private const float HitWindow = 0.1f;
    private const float VisibleTime = 0.5f;

    private float _elapsed;
    private Collider _skillCollider = null!;

    protected override void Wake() => _skillCollider = Get<Collider>()!;

    protected override void Activated()
    {
        _elapsed = 0;
        _skillCollider.Enabled = true;
        Owner.Battle?.Sound?.PlaySound(SFXType.dungeon_rift_skill_darkstrike_bomb);
    }

    protected override void FrameStep()
    {
        _elapsed += World.DeltaTime;
        if (_elapsed >= HitWindow)
            _skillCollider.Enabled = false;
        if (_elapsed >= VisibleTime)
            Object.IsActive = false;
    }
}

/// <summary>Flies straight on until it strikes or its time is up.</summary>
public sealed class BossSkillObjectProjectile : BossSkillObject, IMovementEffectTarget
{
    private const float Lifetime = 5;
    private const float Speed = 10;

    private float _duration;
    private SkillMovementEffects _movementEffects;

    public Character? MovementEffectOwner => Owner;

    public override void InitSkill(Character owner, DamageInfo hit)
    {
        base.InitSkill(owner, hit);
        _movementEffects.Clear();
        _duration = Lifetime;
    }

    public void ApplyMovementEffect(SkillEffectName effectName, float multiplier, float duration)
    {
        if (IsRunning)
            _movementEffects.Apply(World, effectName, multiplier, duration);
    }

    protected override void FixedStep()
    {
        var seconds = _movementEffects.ScaleDeltaTime(World, World.DeltaTime);
        Object.Position += Object.Forward * (Speed * seconds);
    }

    protected override void FrameStep()
    {
        _duration -= World.DeltaTime;
        if (_duration <= 0)
            Object.IsActive = false;
    }

    protected override void OnHitSuccess(Character target)
    {
        base.OnHitSuccess(target);
        Object.IsActive = false;
    }
}
