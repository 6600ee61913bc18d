using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>Gusts on all sides that push enemies away from their owner.</summary>
public sealed class CounterWind_SkillObject : Skill
{
    private const int WindCount = 4;
    private const float Distance = 0.6f;

    private readonly CounterWind_SkillObject_Projectile[] _winds = new CounterWind_SkillObject_Projectile[WindCount];

    protected override void InitSkillValues()
    {
        for (var i = 0; i < WindCount; i++)
        {
            var wind = World.Create(nameof(CounterWind_SkillObject_Projectile));
            wind.SetParent(Object, keepWorldPosition: false);
            (wind.LocalYaw, wind.LocalPosition) = (360f / WindCount * i, Flat.Direction(360f / WindCount * i) * Distance);
            wind.Add(new CircleCollider { Radius = Distance });
            wind.Add<Gust>();
            _winds[i] = wind.Add<CounterWind_SkillObject_Projectile>();
        }
    }

    protected override void Activated()
    {
        base.Activated();
        foreach (var wind in _winds)
        {
            wind.SetSkill(Owner, Damage, null, SkillData, UniqueId);
            wind.Object.IsActive = true;
        }
    }

    protected override void FrameStep() => Object.Position = Owner.Position;
}

public sealed class CounterWind_SkillObject_Projectile : BurstArea
{
    /// <summary>Its parent already has the skill's size.</summary>
    protected override void InitSkillValues() => SkillSize = 1;

    protected override void OnHitSuccess(Character target)
    {
        target.KnockBack(Owner, target.Position - Owner.Position, OwnStat(StatType.Knockback));
        base.OnHitSuccess(target);
    }
}
