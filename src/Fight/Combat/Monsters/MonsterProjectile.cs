namespace Quorvane.Combat;

/// <summary>A shot that can itself be shot down. It flies straight and is gone when it strikes the hero.</summary>
public sealed class MonsterProjectile : Monster, IMovementEffectTarget
{
    private const float HpShare = 0.3f;
    private const float MinTravelDistance = 10;
    private const float TravelPerRange = 5;

    private Character _owner = null!;
    private DamageInfo _hit = null!;
    private float _speed;
    private float _maxTravelDistance;
    private BigNumber _currentHp;
    private List<Character>? _battleProjectiles;
    private SkillMovementEffects _movementEffects;

    public Character? MovementEffectOwner => _owner;

    public BigNumber ImpactDamage => _hit.Damage;

    /// <summary>Call before activating the shot. Without a maximum distance, its owner's range decides.</summary>
    public void SetData(Character owner, DamageInfo hit, float speed, float maxDistance)
    {
        _movementEffects.Clear();
        (_owner, _hit, _speed) = (owner, hit, speed);
        (Type, IsDead, IsInit) = (CharacterType.ProjectileObject, false, true);
        _currentHp = owner.Stats.GetStat(StatType.Hp) * HpShare;
        _maxTravelDistance = maxDistance > 0
            ? maxDistance
            : Math.Max(MinTravelDistance, owner is Monster monster ? TravelPerRange * monster.AttackRange : 0);
        _battleProjectiles = Battle?.EnemyProjectiles;
        if (_battleProjectiles?.Contains(this) == false)
            _battleProjectiles.Add(this);
    }

    public void ApplyMovementEffect(SkillEffectName effectName, float multiplier, float duration)
    {
        if (IsRunning && !IsDead)
            _movementEffects.Apply(World, effectName, multiplier, duration);
    }

    public void Strike(Player hero)
    {
        hero.Damaged(_hit);
        Dead(null, null, false);
    }

    public override bool Damaged(DamageInfo hit)
    {
        if (_currentHp <= 0)
            return false;
        FlashSprite();
        _currentHp -= hit.Damage;
        if (_currentHp <= 0)
            Dead(Battle?.Player, null, true);
        return true;
    }

    public override void Dead(Character? attacker, DamageInfo? damageInfo, bool isReward)
    {
        if (IsDead)
            return;
        IsDead = true;
        _battleProjectiles?.Remove(this);
        ScheduleDespawn();
    }

    protected override void FrameStep()
    {
        if (IsDead)
        {
            TickDespawn();
            return;
        }
        var seconds = _movementEffects.ScaleDeltaTime(World, World.DeltaTime);
        Object.Position += Object.Forward * (_speed * seconds);
        if (Vector3.DistanceSquared(_hit.StartPos, Position) > _maxTravelDistance * _maxTravelDistance)
            Dead(null, null, false);
    }

    protected override void Deactivated()
    {
        _battleProjectiles?.Remove(this);
        base.Deactivated();
    }
}
