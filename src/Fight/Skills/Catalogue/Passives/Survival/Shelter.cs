namespace Quorvane;

// Shields, heals, dodges and rage.

/// <summary>Also knocks everyone back.</summary>
public sealed class EscapePlan : LowHealthShield
{
    public override ShownValue[] ShownValues => [ValueOf(StatType.MaxHp_Ratio), ShownValue.Share(HealthThreshold), ShownValue.Seconds(GetCooldownDuration())];

    protected override bool CanProtect => CheckSkillAvailable();

    protected override void Protect()
    {
        SetCooltime();
        foreach (var enemy in Owner.Opponents)
            enemy.KnockBack(Owner, enemy.Position - Owner.Position, 1);
        base.Protect();
        UIUseSkillAnimation();
    }
}

/// <summary>Each dodge adds to a shield, up to half of max HP.</summary>
public sealed class Deception : SkillController, IEvades
{
    private const float MaxShieldShare = 0.5f;

    public override ShownValue[] ShownValues => [ValueOf(StatType.MaxHp_Ratio), ShownValue.Share(MaxShieldShare)];

    public void Evaded(Character attacker)
    {
        var hp = Owner.Stats.GetStat(StatType.Hp);
        Owner.Stats.AddShield(SkillData.SkillKey, 0, hp * OwnStat(StatType.MaxHp_Ratio), hp * MaxShieldShare, true);
    }
}

/// <summary>Grants a shield if not hit for a while.</summary>
public sealed class Tranquil : SkillController, ITakesAttack
{
    private const float QuietSeconds = 5;

    private float _quietFor;
    private bool _isActivated;

    public override ShownValue[] ShownValues => [ValueOf(StatType.MaxHp_Ratio), ShownValue.Seconds(QuietSeconds)];

    public void AttackTaken(DamageInfo hit) => (_quietFor, _isActivated) = (0, false);

    protected override void FrameStep()
    {
        base.FrameStep();
        _quietFor += World.DeltaTime;
        if (_isActivated || _quietFor < QuietSeconds)
            return;
        _isActivated = true;
        RenewShield(isCapped: true);
    }
}

/// <summary>Heals after standing still for a while.</summary>
public sealed class Meditation : SteadyHeal
{
    private const float RestSeconds = 5;

    private Vector3 _lastPosition;
    private float _restedFor;

    public override ShownValue[] ShownValues => [ValueOf(StatType.MaxHp_Recovery), ShownValue.Seconds(RestSeconds)];

    protected override void FrameStep()
    {
        _restedFor = Owner.Position == _lastPosition ? _restedFor + World.DeltaTime : 0;
        _lastPosition = Owner.Position;
        if (_restedFor >= RestSeconds)
            base.FrameStep();
        else
            HealAtOnce();
    }
}

/// <summary>Walking heals.</summary>
public sealed class HealStep : SkillController
{
    private Vector3 _lastPosition;
    private float _movedDistance;

    public override ShownValue[] ShownValues => [ValueOf(StatType.MaxHp_Recovery), new(OwnStat(StatType.TriggerDistance))];

    protected override void FrameStep()
    {
        _movedDistance += Vector3.Distance(Object.Position, _lastPosition);
        _lastPosition = Object.Position;
        if (_movedDistance < OwnStat(StatType.TriggerDistance))
            return;
        _movedDistance = 0;
        HealOwner();
    }
}

/// <summary>Faster and harder to hit. Each dodge casts a tornado.</summary>
public sealed class WindStep : SkillController, IEvades
{
    public override void UpdateSkillStat()
    {
        ApplySkillStat(Owner, StatType.Evasion);
        ApplySkillStat(Owner, StatType.MoveSpeed_Mult);
    }

    public void Evaded(Character attacker) => FindSkill<Tornado>()?.SkillUse(true);
}

public sealed class NaturalHealing : SteadyHeal;

/// <summary>Healing beyond max HP becomes a shield.</summary>
public sealed class Overheal : SkillController, IHealed
{
    public override ShownValue[] ShownValues => [ValueOf(StatType.MaxHp_Ratio), ShownValue.Seconds(GetSkillDuration())];

    public void Healed(BigNumber overflow)
    {
        if (overflow > 0)
            Owner.Stats.AddShield(SkillData.SkillKey, GetSkillDuration(), overflow,
                Owner.Stats.GetStat(StatType.Hp) * OwnStat(StatType.MaxHp_Ratio), true);
    }
}

/// <summary>Casting a tornado shields its owner.</summary>
public sealed class Disarm : SkillController, IEndsAttack
{
    public override ShownValue[] ShownValues => [ValueOf(StatType.MaxHp_Ratio), ShownValue.Seconds(GetSkillDuration())];

    public void AttackEnds(SkillData attack)
    {
        if (attack.SkillKey == SkillName.Tornado)
            RenewShield(GetSkillDuration(), isCapped: true);
    }
}

/// <summary>Hits taken may add rage.</summary>
public sealed class PainConversion : SkillController, ITakesAttack
{
    public override ShownValue[] ShownValues =>
        [ShownValue.Share(OwnStat(StatType.Rage_Add) / SkillManager.GetSkillRef(SkillName.Ult_Tuskel)!.Cooltime), ValueOf(StatType.TriggerChance)];

    public void AttackTaken(DamageInfo hit)
    {
        if (CheckTriggerChance())
            Owner.AddRageSeconds(OwnStat(StatType.Rage_Add), false);
    }
}

/// <summary>Keeps some rage after the ultimate.</summary>
public sealed class ReturnRage : SkillController, IUltimateUsed
{
    public override ShownValue[] ShownValues => [ShownValue.Share(OwnStat(StatType.Rage_Return))];

    public void UltimateUsed() => AddRageShare(StatType.Rage_Return);
}

/// <summary>After enough hits, heals its owner and removes all his debuffs.</summary>
public sealed class Purify : SkillController, ILandsHit
{
    private static readonly FloatingWord Purified = new("skill_Purify", new SkiaSharp.SKColor(0, 255, 255));

    public void HitLanded(Character target, DamageInfo hit)
    {
        MinusRemainTriggerCount();
        if (!CheckSkillAvailable())
            return;
        // Must come first: healing may hit enemies, which calls this method again.
        SetCooltime();
        HealOwner();
        Owner.Purify();
        Owner.ShowWord(Purified);
    }
}
