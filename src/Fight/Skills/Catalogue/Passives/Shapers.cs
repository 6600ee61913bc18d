namespace Quorvane;

// Skills that change their owner or his other skills when learned or leveled up.

public sealed class GiantPower : SameTagFeeder;
public sealed class PiercingSkill : SameTagFeeder;
public sealed class RicochetSkill : SameTagFeeder;
public sealed class UltraVibration : SameTagFeeder;

public sealed class AttackRange : PassiveStatApplier
{
    public override void UpdateSkillStat()
    {
        base.UpdateSkillStat();
        (Owner as Player)?.SetRange();
    }
}

/// <summary>Smaller, with more evasion.</summary>
public sealed class Featherform : BodyShaper;

/// <summary>Larger, with more HP.</summary>
public sealed class Growth : BodyShaper;

/// <summary>Negates the next few hits.</summary>
public sealed class HitBlock : PassiveStatApplier
{
    public override void InitSkillData(Character owner, SkillData skill, int level)
    {
        base.InitSkillData(owner, skill, level);
        owner.Stats.SetHitBlock(OwnStat(StatType.HitBlockCount), true);
    }
}

/// <summary>Larger, tougher, and painful to touch.</summary>
public sealed class Titan : SkillController, ITouched
{
    public override void UpdateSkillStat()
    {
        ApplySkillStat(Owner, StatType.CharacterSize);
        ApplySkillStat(Owner, StatType.Hp_Mult);
        BodyShaper.Resize(Owner);
    }

    public void Touched(Character opponent)
    {
        var damage = Owner.Stats.GetStat(StatType.Hp) * OwnStat(StatType.MaxHp_Ratio);
        opponent.Damaged(CreateHit(opponent, damage, CalcCritical(), true));
        UIUseSkillAnimation();
    }
}

/// <summary>Raises the stack limit of <c>Burn</c>.</summary>
public sealed class Overheat : SkillController
{
    public override ShownValue[] ShownValues => [new(DefaultStacks + MoreStacks)];

    private float DefaultStacks => SkillManager.GetSkillRef(SkillName.Burn)!.GetSkillStat(StatType.Max_SkillStack)!.BaseStat;

    private float MoreStacks => DefaultStacks * OwnStat(StatType.None);

    public override void InitSkillData(Character owner, SkillData skill, int level)
    {
        base.InitSkillData(owner, skill, level);
        owner.Stats.SetModifierStat(SkillName.Burn, StatType.Max_SkillStack, MoreStacks);
    }
}

/// <summary>Teaches the first two cards of the equipped weapon.</summary>
public sealed class WeaponMaster : SkillController
{
    public override void InitSkillData(Character owner, SkillData skill, int level)
    {
        base.InitSkillData(owner, skill, level);
        if (owner.WeaponSkill?.SkillData.SkillKey is not { } weapon)
            return;
        owner.AddSkill(SkillNameCache.Find($"{weapon}_1"), 1);
        owner.AddSkill(SkillNameCache.Find($"{weapon}_2"), 1);
    }
}
