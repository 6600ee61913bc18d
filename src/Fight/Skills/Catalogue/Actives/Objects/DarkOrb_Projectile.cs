using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>Drifts over the field and slows over enemies, which its core damages.</summary>
public sealed class DarkOrb_Projectile : BouncingProjectile
{
    private const float SpeedFactorOverEnemies = 0.2f;

    private DarkOrb_Projectile_Core _core = null!;
    private float _originSpeed;
    private Vector3 _prevPos;

    protected override void Wake()
    {
        base.Wake();
        var core = World.Create("Core");
        core.SetParent(Object, keepWorldPosition: false);
        core.Add<CircleCollider>().Radius = 1;
        _core = core.Add<DarkOrb_Projectile_Core>();
    }

    protected override void InitSkillValues() => IsInfinityBouncing = IsNoDamageProjectile = true;

    protected override void Activated()
    {
        base.Activated();
        (_originSpeed, _prevPos) = (Speed, Object.Position);
        _core.SetSkill(Owner, Damage, Target, SkillData, UniqueId);
        _core.IsInfinityDuration = true;
        _core.Object.IsActive = true;
    }

    protected override void FrameStep()
    {
        base.FrameStep();
        Speed = _core.Enemies.Count > 0 && !IsLeftBehind ? _originSpeed * SpeedFactorOverEnemies : _originSpeed;
        LeaveTrail();
    }

    protected override void Deactivated()
    {
        _core.Object.IsActive = false;
        FindSkill<DarkOrb_1>()?.Burst(Object.Position);
        base.Deactivated();
    }

    private void LeaveTrail()
    {
        if (FindSkill<Fire_Dark>() is not { } trail
            || Vector3.Distance(Object.Position, _prevPos) < trail.GetSkillSize(0).X)
            return;
        trail.Burn(Object.Position);
        _prevPos = Object.Position;
    }
}

/// <summary>Inherits the size of its parent orb.</summary>
public sealed class DarkOrb_Projectile_Core : AreaDotSkill
{
    protected override void Resize(float growth) => Object.LocalScale = Vector3.One;
}
