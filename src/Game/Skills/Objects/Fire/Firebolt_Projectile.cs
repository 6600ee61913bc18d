using Quorvane.Ui;

namespace Quorvane.Skills;

/// <summary>Explodes wherever it lands, and bounces on to the next enemy.</summary>
public sealed class Firebolt_Projectile : Parabola_Projectile
{
    private const float LeastHeight = 2;

    /// <summary>Landings of this cast after which it bounced.</summary>
    private int _ricochetIndex;

    protected override void InitSkillValues()
    {
        base.InitSkillValues();
        skillSize = SizeAt(0);
    }

    protected override void Activated()
    {
        base.Activated();
        _ricochetIndex = 0;
        SetTargetPos();
        lastHitTarget = target;
        Object.Yaw = SkillManager.CalculateBaseAngle(Object.Position, endPos);
        SetParabolaValue(Object.Position, endPos, null, GetHeightValue(LeastHeight, Object.Position, endPos), 0, true, false);
        PlaySound(SFXType.fireball_01);
    }

    /// <summary>All of its damage is that of the explosions.</summary>
    protected override void OnHitSuccess(Character? fighter)
    {
        if (Spawn("Fire_Strike_Explosion", Object.Position, CurrentDamage) is { } explosion)
            explosion.Object.LocalScale = Object.LocalScale;
        if (ricochetCount > 0)
            Owned<IBounceReward>(SkillName.Firebolt_2)?.ReduceCoolDown(damage.uniqueID, ++_ricochetIndex);
    }
}
