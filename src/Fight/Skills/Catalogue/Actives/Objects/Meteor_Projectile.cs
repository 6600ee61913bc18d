namespace Quorvane.Skills;

/// <summary>A rock that falls from the sky and explodes on the ground.</summary>
public sealed class Meteor_Projectile : Skill
{
    private static readonly Vector3 FallStart = new(-17.4f, 30, 0);

    private readonly SpriteView _rock = new() { Sprite = "meteor_Fire", Size = 0.8f, Order = 9 };
    private readonly TrailView _tail = new() { Width = 1.4f, Duration = 0.35f, Order = 8, Color = ElementColors.Of(SkillAttribute.Fire).Main };

    /// <summary>The rock's position relative to its impact point.</summary>
    private Vector3 _rockOffset;

    protected override void InitSkillValues()
    {
        IsInfinityDuration = true;
        Object.Add(_rock);
        Object.Add(_tail);
    }

    protected override void Activated()
    {
        base.Activated();
        Object.Yaw = 0;
        _rock.Offset = _tail.Offset = _rockOffset = FallStart;
    }

    protected override void FrameStep()
    {
        _rock.Offset = _tail.Offset = _rockOffset = Flat.MoveTowards(_rockOffset, Vector3.Zero, SkillData.Speed * MovementDeltaTime);
        if (_rockOffset.LengthSquared() < 1e-10f)
            Land(Flat.OnGround(Object.Position));
    }

    private void Land(Vector3 impactPosition)
    {
        Spawn(nameof(Meteor_Explosion), impactPosition, CurrentDamage);
        Owner.Battle?.Camera?.PlayExplosion();
        PlaySound(SFXType.Meteor);
        InactiveSkillObject(true);
        FindSkill<Meteor_1>()?.Ignite(impactPosition);
    }
}

public sealed class Meteor_Explosion : AoeSkill
{
    protected override int SizeIndex => 1;

    protected override void InitSkillValues() => InactiveTime = 0.25f;
}
