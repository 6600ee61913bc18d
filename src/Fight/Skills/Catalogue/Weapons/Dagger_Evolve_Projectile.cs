using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>A self-guided dagger: flies from enemy to enemy, loops around the last one in a figure eight, and returns when none are left.</summary>
public sealed class Dagger_Evolve_Projectile : Skill
{
    private const float HitGateTime = 0.25f;
    private const int MaxHitGateSize = 32;
    private const float FlySpeed = 40;
    private const float HeavySpeed = 20;
    private const float FlyTurnSpeedDeg = 720;
    private const float FlyTurnSpeedMaxDeg = 2160;
    private const float FlyTurnBoostRange = 4;
    private const float OrbitSpeedMaxMult = 3;
    private const float MaxOrbitSpeed = 50.9f;
    private const float OrbitRadius = 3;
    private const float LobeWidth = 0.4f;
    private const float SnapDistance = 0.4f;

    /// <summary>Offset from its owner while it has no target.</summary>
    public Vector3 ReturnPos;

    /// <summary>When each fighter was last hit, so that one pass counts as one hit.</summary>
    private readonly Dictionary<Character, double> _hitGate = [];

    private readonly Figure8Tracer _tracer = new();
    private Character? _loopTarget;

    private float WeaponSpeed => Owner.Stats.GetStat(StatType.Weapon_AttackSpeed).ToFloat();

    protected override void InitSkillValues() => IsInfinityDuration = true;

    protected override void Activated()
    {
        base.Activated();
        _hitGate.Clear();
        ShowHeldWeapon();
    }

    protected override void FrameStep() => ShowWhileOwnerLives();

    protected override void FixedStep()
    {
        if (Owner.IsDead)
            return;
        Object.LocalScale = SkillData.GetSkillSize(SkillSize, Level, Owner);
        base.FixedStep();
        Speed = FindSkill<HeavyBlow>() is null ? FlySpeed * (1 + 0.5f * WeaponSpeed) : HeavySpeed;
        if (Target is not { IsDead: false, IsRunning: true })
            SeekOrReturn();
        else if (Target == _loopTarget)
            Circle(Target);
        else
            FlyAt(Target);
    }

    protected override void ContactEnter(Collider other)
    {
        if (OpponentOf(other) is not { } fighter || !CanHit(fighter) || fighter.Type == CharacterType.Obelisk && fighter != Target)
            return;
        if (fighter == Target)
            HitAndMoveOn(fighter);
        else
            OnHitSuccess(fighter);
    }

    protected override void OnHitSuccess(Character enemy)
    {
        if (GetSkillController() is not { } skill || FindSkill<Dagger>() is not { } dagger)
            return;
        var damage = dagger.SkillData.GetSkillDamage(Owner, Level, 0) * OwnStat(StatType.Damage_Mult);
        Damage = new DamageInfo(
            Owner, SkillData.SkillKey, SkillAttribute.None, damage, skill.CalcCritical(), Owner.GetSkillUniqueId(), true, Owner.Position, true);
        enemy.Damaged(Damage);
        _hitGate[enemy] = World.Time;
        if (_hitGate.Count <= MaxHitGateSize)
            return;
        foreach (var (fighter, _) in _hitGate)
        {
            if (CanHit(fighter))
                _hitGate.Remove(fighter);
        }
    }

    private static float RadiusOf(Character fighter) => fighter.BoxCollider is null ? 0.2f : fighter.BodyWidth / 2;

    private bool CanHit(Character fighter) => !_hitGate.TryGetValue(fighter, out var last) || World.Time - last >= HitGateTime;

    private void SeekOrReturn()
    {
        Target = FindNextEnemy(Owner.Position, null);
        if (Target is not null)
            return;
        StopCircling();
        FlyTowards(Owner.HitPos.Position + ReturnPos);
    }

    private void FlyAt(Character enemy)
    {
        FlyTowards(enemy.Position);
        HitIfWithin(enemy, Speed * MovementDeltaTime / 2);
    }

    private void FlyTowards(Vector3 position)
    {
        var offset = Flat.OnGround(position - Object.Position);
        var distance = offset.Length();
        var nearness = Math.Clamp(1 - distance / FlyTurnBoostRange, 0, 1);
        // Fast daggers must turn faster, or they would orbit their destination forever.
        var neededTurnSpeed = Speed / Math.Max(distance, 0.1f) * (180 / MathF.PI) * 1.5f;
        var turnSpeed = Math.Max(FlyTurnSpeedDeg + (FlyTurnSpeedMaxDeg - FlyTurnSpeedDeg) * nearness, neededTurnSpeed);
        if (distance > 0.01f)
            Object.Yaw = Flat.TurnTowards(Object.Yaw, Flat.YawOf(offset), turnSpeed * MovementDeltaTime);
        Object.Position += Object.Forward * Math.Min(Speed * MovementDeltaTime, distance);
    }

    private void Circle(Character enemy)
    {
        var speed = Math.Min(Speed * Math.Min(1 + WeaponSpeed, OrbitSpeedMaxMult), MaxOrbitSpeed);
        var center = enemy.Position with { Y = Object.Position.Y };
        if (_tracer.IsApproaching && _tracer.Approach(Object, center, speed, MovementDeltaTime, SnapDistance))
            return;
        _tracer.DriveOnCurve(Object, center, speed, MovementDeltaTime);
        HitIfWithin(enemy, speed * MovementDeltaTime / 2);
    }

    private void HitIfWithin(Character enemy, float reach)
    {
        if (CanHit(enemy) && Flat.Distance(Object.Position, enemy.Position) < RadiusOf(enemy) + reach)
            HitAndMoveOn(enemy);
    }

    private void HitAndMoveOn(Character enemy)
    {
        OnHitSuccess(enemy);
        if ((FindNextEnemy(Object.Position, enemy) ?? FindNextEnemy(Owner.Position, enemy)) is { } nextEnemy)
        {
            Target = nextEnemy;
            StopCircling();
        }
        else if (enemy != _loopTarget)
        {
            _loopTarget = enemy;
            _tracer.Begin(Object.Forward, OrbitRadius, LobeWidth);
        }
    }

    private void StopCircling()
    {
        _loopTarget = null;
        _tracer.Stop();
    }

    private Character? FindNextEnemy(Vector3 center, Character? excluded) =>
        Owner.Battle?.EnemyFinder.FindRandomEnemies(Owner.Opponents, center, Owner.GetAttackRange() * 2, 1, excluded, useXZ: true)
            is [var enemy] ? enemy : null;
}
