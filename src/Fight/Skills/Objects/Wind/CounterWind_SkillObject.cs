using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>Gusts on all sides that push enemies away from their owner.</summary>
public sealed class CounterWind_SkillObject : Skill
{
    private const int Winds = 4;
    private const float Distance = 0.6f;

    private readonly CounterWind_SkillObject_Projectile[] _winds = new CounterWind_SkillObject_Projectile[Winds];

    protected override void InitSkillValues()
    {
        SkillSize = SizeAt(0);
        for (var i = 0; i < Winds; i++)
        {
            var place = World.Create(nameof(CounterWind_SkillObject_Projectile));
            place.SetParent(Object, keepWorldPlace: false);
            (place.LocalYaw, place.LocalPosition) = (360f / Winds * i, Flat.Direction(360f / Winds * i) * Distance);
            place.Add(new CircleCollider { Radius = Distance });
            place.Add(SkillLooks.Wave("slash_Wind", 0.4f));
            _winds[i] = place.Add<CounterWind_SkillObject_Projectile>();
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

public sealed class CounterWind_SkillObject_Projectile : AoeSkill
{
    protected override void InitSkillValues() => InactiveTime = 0.1f;

    protected override void OnHitSuccess(Character target)
    {
        target.KnockBack(Owner, target.Position - Owner.Position, OwnStat(StatType.Knockback));
        base.OnHitSuccess(target);
    }
}
