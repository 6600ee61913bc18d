namespace Quorvane;

// Element combinations: each adds something of one element to a skill of another. Most act only when that skill or its objects call them.

/// <summary>Dark orbs leave a trail that burns.</summary>
public sealed class Fire_Dark : SkillController
{
    public override ShownValue[] ShownValues => [ValueOf(StatType.Damage), ValueOf(StatType.DamageInterval), ShownValue.Seconds(GetSkillDuration())];

    public void Burn(Vector3 position) => Spawn("Fire_Dark_SkillObject", position);
}

/// <summary>Frozen orbs burn on touch and end in an explosion.</summary>
public sealed class Fire_Ice : ExtraHitSkill
{
    private const float EndFactor = 5;

    public override ShownValue[] ShownValues => [ShareOf(SkillName.FrozenOrb), ShareOf(SkillName.FrozenOrb, EndFactor)];

    private BigNumber OrbDamage => FindSkill<FrozenOrb>()?.SkillData.GetSkillDamage(Owner, Level, 0) ?? 0;

    public void Burn(Character target) => HitAgain(target, OrbDamage);

    public void Explode(Vector3 position) =>
        Spawn("Fire_Ice_Explosion", position, damage: OrbDamage * (OwnStat(StatType.Damage_Mult) * EndFactor));
}

/// <summary>Replaces <c>JudgmentOfLight</c>, which passes its casts on here.</summary>
public sealed class Fire_Light : SkillController
{
    /// <summary>A sweeping beam passes each enemy once, whatever the tick rate.</summary>
    public override ShownValue[] ShownValues =>
        [ShareOf(SkillName.JudgmentOfLight, FindSkill<Wind_Light>() is null ? TickRateFactor : 1), ShownValue.Seconds(GetSkillDuration())];

    public override int GetSkillCount() => FindSkill<JudgmentOfLight>()?.GetSkillCount() ?? base.GetSkillCount();

    /// <summary>Repeat casts are already counted by <c>JudgmentOfLight</c>.</summary>
    public void Cast() =>
        UseSkill(new SkillCast("Fire_Light_Projectile", TargetFindType.Single_Radial) { ShootPos = Owner.Position, IsNoCooltime = true });
}

/// <summary>Firebolt explosions may call thunderbolts, and thunderbolts set enemies on fire.</summary>
public sealed class Fire_Lightning : SkillController
{
    public void CallBolt(Character target)
    {
        if (CheckTriggerChance())
            FindSkill<Electrocute>()?.ThunderBolt(target);
    }
}

/// <summary>Adds fire damage to the hurricane, and makes it grow while it lasts.</summary>
public sealed class Fire_Wind : HurricaneCompanion
{
    public override void UpdateSkillStat() => AddModifierTo(SkillName.Hurricane, StatType.Sustained_DurationSize_Mult);
}

/// <summary>Adds ice damage to the hurricane, shown as a blizzard.</summary>
public sealed class Ice_Wind : HurricaneCompanion
{
    private Skill? _blizzard;

    public void CreateBlizzard(Vector3 position, float duration)
    {
        _blizzard = Spawn("Ice_Wind_SkillObject", position)?.Get<Skill>();
        _blizzard?.Duration = duration;
    }

    public void SetBlizzardSize(Vector3 size)
    {
        if (_blizzard.Exists())
            _blizzard.Object.LocalScale = size;
    }
}

/// <summary>Adds ice damage to holy ground.</summary>
public sealed class Ice_Light : ExtraHitSkill
{
    public override ShownValue[] ShownValues => [ShareOf(SkillName.Sanctuary, TickRateFactorOf(SkillName.Sanctuary))];

    /// <summary>Shows frost for as long as the ground lasts.</summary>
    public void ShowFrost(Sanctuary_Area area)
    {
        if (Spawn("Ice_Light_SkillObject", area.Object.Position, damage: 0)?.Get<Ice_Light_SkillObject>() is not { } frost)
            return;
        (frost.OriginSkill, frost.Duration) = (area.Object, area.Duration);
    }

    /// <param name="frostId">One id per area, so that it chills each enemy only once instead of keeping them frozen.</param>
    public void StrikeWithFrost(Character enemy, float elapsedTime, int frostId)
    {
        if (FindSkill<Sanctuary>() is { } sanctuary)
            HitAgain(enemy, sanctuary.SkillData.GetSkillDamage(Owner, Level, elapsedTime) * sanctuary.SkillData.GetBaseDamageInterval(), uniqueId: frostId);
    }
}

/// <summary>Frozen enemies curse everyone around them.</summary>
public sealed class Ice_Dark : SkillController
{
    public void CurseAround(Vector3 position) => Spawn("Ice_Dark_Explosion", position);
}

/// <summary>Lightning hurts chilled enemies more, frozen ones most.</summary>
public sealed class Ice_Lightning() : DamageRaise(WeightOf)
{
    private const int FrozenWeight = 5;

    public override ShownValue[] ShownValues => [ValueOf(StatType.TakenDamage), ShownValue.Share(FrozenWeight * OwnStat(StatType.TakenDamage))];

    public override float DamageBonusAgainst(Character target, DamageInfo hit) =>
        hit.Attribute == SkillAttribute.Lightning ? base.DamageBonusAgainst(target, hit) : 0;

    private static float WeightOf(Character target) =>
        target.FindEffectSkill(SkillEffectType.Debuff, SkillEffectName.Debuff_Chill) is not { } chill ? 0
        : target.ExistDebuff(SkillEffectName.Debuff_Freeze) ? FrozenWeight : chill.Count;
}

/// <summary>A spirit of light and darkness follows its owner and damages enemies around him.</summary>
public sealed class Light_Dark : SkillController
{
    private SceneObject? _spirit;

    /// <summary>Arena rounds clear the field, so the spirit must respawn.</summary>
    protected override void FrameStep()
    {
        base.FrameStep();
        if (!_spirit.Exists())
            _spirit = Spawn("DarkSpirit_Area", Owner.Position);
    }
}

public sealed class Lightning_Dark : SkillController
{
    public void Curse(Character target) => FindSkill<CurseOfExplosion>()?.ActivateCurse(target);
}

public sealed class Lightning_Light : SkillController
{
    private const int MarkCount = 2;

    public override ShownValue[] ShownValues => [new(MarkCount)];

    public void Mark(Character target) => FindSkill<MarkOfLight>()?.ApplyEffect(target, MarkCount);
}

/// <summary>Thunderbolts bring a gust. It leaves no lightning marks: in a crowd those would trigger ever more bolts.</summary>
public sealed class Lightning_Wind : SkillController
{
    /// <param name="hit">The bolt's hit; the gust deals a share of it.</param>
    public void SpawnGust(Vector3 position, DamageInfo hit) =>
        CreateSkillObject(new SkillShot("Lightning_Wind_SkillObject", position, hit.Damage * OwnStat(StatType.Damage_Mult))
        {
            UniqueId = Owner.GetSkillUniqueId(),
            IsSkillEffectActivate = false,
        });
}

/// <summary>Tornadoes curse enemies, or bring an existing curse closer to its explosion.</summary>
public sealed class Wind_Dark : SkillController
{
    public void CurseTarget(Character target)
    {
        if (target.ExistDebuff(SkillEffectName.Debuff_CurseOfExplosion))
            FindSkill<CurseOfExplosion>()?.ReduceRemainTime(target, OwnStat(StatType.CastTime_Flat));
        else
            FindSkill<CurseOfExplosion>()?.ActivateCurse(target);
    }
}

/// <summary>Beams of light sweep around their owner once.</summary>
public sealed class Wind_Light : SkillController
{
    public override void UpdateSkillStat() => AddModifierTo(SkillName.JudgmentOfLight, StatType.Skill_Damage_Mult);

    public void TurnBeam(SceneObject beam, float seconds) => StartRoutine(Turn(beam, seconds));

    private IEnumerator<Wait> Turn(SceneObject beam, float seconds)
    {
        var startYaw = beam.Yaw;
        for (var elapsed = 0f; elapsed < seconds && beam.Exists() && beam.IsActive; elapsed += World.DeltaTime)
        {
            beam.Yaw = startYaw + 360 * elapsed / seconds;
            yield return Wait.Frame;
        }
        if (beam.Exists())
            beam.Yaw = startYaw;
    }
}
