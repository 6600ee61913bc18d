namespace Quorvane;

// What else happens when the owner's hits land.

/// <summary>Weapon hits also damage everyone around the target; kills raise attack.</summary>
public sealed class GiantStrike() : KillGrowth(StatType.Attack_Mult), ILandsHit
{
    public void HitLanded(Character target, DamageInfo hit)
    {
        if (hit.IsWeaponAttack && Spawn("GiantStrike_Explosion", target.Position)?.Get<NeighborBurst>() is { } burst)
            burst.TriggerTarget = target;
    }
}

/// <summary>Weapon hits may heal, and each kill raises max HP.</summary>
public sealed class HealingStrike() : KillGrowth(StatType.Hp_Mult), ILandsAttack
{
    private readonly HashSet<int> _usedIDs = [];

    protected override float SecondsPerRoll => SecondsPerAttack;

    public void AttackLanded(Character target, DamageInfo hit)
    {
        if (!CheckTriggerChance() || !hit.IsWeaponAttack || !CheckSkillAvailable() || !_usedIDs.Add(hit.UniqueId))
            return;
        SetCooltime();
        HealOwner();
    }
}

/// <summary>Weapon hits stun, but not the same enemy again for a while.</summary>
public sealed class StunGun : SkillController, ILandsAttack
{
    private const float PausePerTarget = 10;

    public override ShownValue[] ShownValues => [ValueOf(StatType.SkillDuration_Flat), ShownValue.Seconds(PausePerTarget)];

    public void AttackLanded(Character target, DamageInfo hit)
    {
        if (!hit.IsWeaponAttack || target.ExistDebuff(SkillEffectName.Debuff_StunGun))
            return;
        SetEffectSkillFixedDuration(SkillEffectType.Effect, SkillEffectName.Debuff_StunGun, target, PausePerTarget);
        target.AddCCState(Owner, SkillEffectName.Debuff_Stun, OwnStat(StatType.SkillDuration_Flat));
    }
}

/// <summary>Dark hits reduce resistance to darkness.</summary>
public sealed class Shadowbrand : SkillController, ILandsHit, IAfflicts
{
    public void HitLanded(Character target, DamageInfo hit)
    {
        if (hit.Attribute == SkillAttribute.Dark)
            Afflict(target, 1);
    }

    public void Afflict(Character target, int stacks) =>
        ApplyTimedStat(SkillEffectType.Debuff, SkillEffectName.Debuff_Shadowbrand, target, StatType.Dark_AttributeResist, stacks);
}

/// <summary>Airborne enemies take damage on landing.</summary>
public sealed class Fall : SkillController, IAirborneEnded
{
    /// <summary>For a throw of the usual power.</summary>
    public override ShownValue[] ShownValues => [ShownValue.Share(SkillData.GetDamageShare(Level, Owner) * Updraft.Power)];

    public void AirborneEnded(Character target, float power) => target.Damaged(CreateHit(target, GetSkillDamage() * power));
}

/// <summary>Fire bursts on burning enemies shorten a random fire skill's cooldown, maybe their own.</summary>
public sealed class Adrenaline : SkillController
{
    public override ShownValue[] ShownValues => [ShownValue.Share(OwnStat(StatType.None))];

    public void ShortenCooldown(Character target)
    {
        if (target.ExistDebuff(SkillEffectName.Debuff_Burn) && SkillManager.GetRandomCoolingSkill(Owner, SkillAttribute.Fire) is { } skill)
            skill.SetRemainCooltime(skill.RemainCooltime * (1 - OwnStat(StatType.None)));
    }
}

/// <summary>Marks of light hurt more.</summary>
public sealed class MarkOfLight_Stack() : SiblingRaise(SkillName.MarkOfLight, StatType.Damage_Mult);

/// <summary>Cursed enemies take damage until they explode.</summary>
public sealed class Curse_DOT : LastingDamage
{
    public void StartDamage(Character target)
    {
        if (SetEffectSkill(SkillEffectType.Debuff, SkillEffectName.Debuff_CurseDot, target) is { } curse)
            curse.Routine ??= DamageOverTime(curse, target, Material_State.Cursed);
    }
}

/// <summary>Crowd control deals delayed damage.</summary>
public sealed class CC_Damage : SkillController, IStartsControl
{
    private const float DamageDelay = 0.5f;

    private readonly List<(Character Target, double FireTime)> _pending = new(32);

    public void ControlStarts(Character target)
    {
        if (!target.IsAlive())
            return;
        target.ShowSkillEffect("CC_Damage");
        _pending.Add((target, World.Time + DamageDelay));
    }

    protected override void FrameStep()
    {
        base.FrameStep();
        for (var i = _pending.Count - 1; i >= 0; i--)
        {
            var (target, fireTime) = _pending[i];
            if (World.Time < fireTime)
                continue;
            _pending.RemoveAt(i);
            if (target.IsAlive())
                target.Damaged(CreateHit(target, GetSkillDamage(), CalcCritical(), true));
        }
    }

    protected override void Deactivated() => _pending.Clear();
}

/// <summary>Debuffs of killed enemies pass to someone nearby.</summary>
public sealed class Debuff_Metastasis : SkillController, IKills
{
    public void Killed(Character target, DamageInfo hit)
    {
        if (target.DebuffList.Count == 0 || Battle?.EnemyFinder.FindRandomEnemies(
                Owner.Opponents, target.Position, GetSkillRange(), 1, target, useXZ: true, ignoreElitePriority: true) is not [var neighbor])
            return;
        foreach (var skill in Owner.SkillsOfType<IAfflicts>())
        {
            if (target.DebuffList.Find(debuff => debuff.Skill == ((SkillController)skill).SkillData.SkillKey) is { } sourceDebuff)
                skill.Afflict(neighbor, Math.Max(1, sourceDebuff.Count));
        }
    }
}
