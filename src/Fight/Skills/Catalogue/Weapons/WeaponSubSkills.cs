namespace Quorvane;

// The five cards of each weapon.

public sealed class Sword_2 : PassiveSubSkill;
public sealed class Sword_4 : PassiveSubSkill;
public sealed class Sword_5 : PassiveSubSkill;
public sealed class Arrow_1 : PassiveSubSkill;
public sealed class Arrow_2 : PassiveSubSkill;
public sealed class Arrow_3 : PassiveSubSkill;
public sealed class Arrow_4 : PassiveSubSkill;
public sealed class Dagger_2 : PassiveSubSkill;
public sealed class Dagger_4 : PassiveSubSkill;
public sealed class Dagger_5 : PassiveSubSkill;
public sealed class Shield_1 : PassiveSubSkill;
public sealed class Shield_4 : PassiveSubSkill;
public sealed class Shield_5 : PassiveSubSkill;

/// <summary>Multiplies both the shots and the arrows per shot.</summary>
public sealed class Arrow_5 : PassiveSubSkill
{
    public override ShownValue[] ShownValues => [new(MathF.Pow(1 + OwnStat(StatType.AttackCount), 2)), ValueOf(StatType.Weapon_AttackSpeed)];
}

public sealed class Sword_3() : SiblingRaise(SkillName.Sword_1, StatType.Damage_Mult)
{
    public override ShownValue[] ShownValues => [ShareOf(SkillName.Sword, RaisedStat / OwnStat(StatType.Damage_Mult))];
}

public sealed class Dagger_3() : SiblingRaise(SkillName.Dagger_1, StatType.TriggerCount)
{
    public override ShownValue[] ShownValues => [new(RaisedStat)];
}

public sealed class Shield_3() : SiblingRaise(SkillName.Shield_2, StatType.MaxShield_HpRatio)
{
    public override ShownValue[] ShownValues => [ShownValue.Share(RaisedStat * Shield_2.HitShare)];
}

/// <summary>Sends a wave from where a slash lands.</summary>
public sealed class Sword_1 : SkillController
{
    public override ShownValue[] ShownValues => [ShareOf(SkillName.Sword)];

    public override BigNumber GetAttackDamage() => GetParentDamage();

    public void SendWave(Vector3 startPos)
    {
        SkillVisuals.Show("fx_Use_Sword", startPos, 2);
        var groundPosition = Flat.OnGround(startPos);
        LatestAttackDir = SkillManager.CalculateBaseAngle(Owner.Position, groundPosition);
        StartRoutine(ActivateSkill(new SkillCast("Sword_Projectile", TargetFindType.Single_Rapid_Nonetarget)
        {
            ShootPos = groundPosition,
            IsNoCooltime = true,
        }));
    }
}

/// <summary>Throws an extra dagger with every few stabs.</summary>
public sealed class Dagger_1 : SkillController
{
    public override ShownValue[] ShownValues => [ShareOf(SkillName.Dagger), ValueOf(StatType.TriggerCount)];

    public override BigNumber GetAttackDamage() => GetParentDamage();

    public void ThrowDagger()
    {
        MinusRemainTriggerCount();
        UseSkill(new SkillCast("Dagger_Projectile", TargetFindType.Single_Rapid) { ShootPos = Owner.HitPos.Position });
    }
}

/// <summary>Hits of the thrown shield also shield its owner.</summary>
public sealed class Shield_2 : SkillController
{
    public const float HitShare = 0.2f;

    public override ShownValue[] ShownValues =>
        [ShownValue.Share(HitShare * OwnStat(StatType.MaxShield_HpRatio)), ShownValue.Seconds(SkillData.Duration)];

    public void GetShieldPassive(float mult) => AddShield(mult * HitShare);
}
