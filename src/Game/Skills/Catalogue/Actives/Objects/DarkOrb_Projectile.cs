using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>Drifts over the field and lingers over enemies, whom its core devours.</summary>
public sealed class DarkOrb_Projectile : Bouncing_Projectile
{
    private const float PaceOverEnemies = 0.2f;

    private DarkOrb_Projectile_Core _core = null!;
    private float originSpeed;
    private Vector3 prevPos;

    protected override void Wake()
    {
        base.Wake();
        var core = World.Create("Core");
        core.SetParent(Object, keepWorldPlace: false);
        core.Add<CircleCollider>().Radius = 1;
        _core = core.Add<DarkOrb_Projectile_Core>();
    }

    protected override void InitSkillValues()
    {
        isInfinityBouncing = isNoDamageProjectile = true;
        skillSize = SizeAt(0);
    }

    protected override void Activated()
    {
        base.Activated();
        (originSpeed, prevPos) = (speed, Object.Position);
        _core.SetSkill(owner, damage, target, skillData, uniqueID);
        _core.isInfinityDuration = true;
        _core.Object.IsActive = true;
    }

    protected override void FrameStep()
    {
        base.FrameStep();
        speed = _core.enemies.Count > 0 ? originSpeed * PaceOverEnemies : originSpeed;
        LeaveTrail();
    }

    protected override void Deactivated()
    {
        _core.Object.IsActive = false;
        Owned(SkillName.DarkOrb_1)?.Activate_PassiveEffect(Object.Position);
        base.Deactivated();
    }

    private void LeaveTrail()
    {
        if (Owned(SkillName.Fire_Dark) is not { } trail
            || Vector3.Distance(Object.Position, prevPos) < trail.GetSkillSize(0).X)
            return;
        trail.Activate_PassiveEffect(Object.Position);
        prevPos = Object.Position;
    }
}

public sealed class DarkOrb_Projectile_Core : AreaDot_Skill;
