namespace Quorvane.Skills;

/// <summary>Explodes wherever it lands, and bounces on to the next enemy.</summary>
public sealed class Firebolt_Projectile : ParabolaProjectile
{
    private const float MinHeight = 2;

    /// <summary>Ricochets of this bolt so far.</summary>
    private int _ricochetIndex;

    protected override SFXType? StartSound => SFXType.fireball_01;

    protected override void Activated()
    {
        base.Activated();
        _ricochetIndex = 0;
        SetTargetPos();
        LastHitTarget = Target;
        Object.Yaw = SkillManager.CalculateBaseAngle(Object.Position, EndPos);
        SetParabolaValue(Object.Position, EndPos, null, GetHeightValue(MinHeight, Object.Position, EndPos), 0, true, false);
    }

    /// <summary>Only the explosions deal damage.</summary>
    protected override void OnHitSuccess(Character? fighter)
    {
        Spawn("Fire_Strike_Explosion", Object.Position, CurrentDamage)?.Object.LocalScale = Object.LocalScale;
        if (RicochetCount > 0)
            FindSkill<Firebolt_2>()?.ReduceCoolDown(Damage.UniqueId, ++_ricochetIndex);
    }
}
