namespace Quorvane;

// Two elements joined: each changes what a skill of the one does, by something of the other. Most wait until that skill
// or one of its objects calls them.

/// <summary>Dark orbs leave a trail that burns.</summary>
public sealed class Fire_Dark : SkillController
{
    public override void ActivatePassiveEffect(Vector3 position) => Spawn("Fire_Dark_SkillObject", position);
}

/// <summary>Frozen orbs burn whom they touch, and end in flames.</summary>
public sealed class Fire_Ice : Combination
{
    private const float EndFactor = 5;

    private BigNumber Strength => Linked<FrozenOrb>()?.SkillData.GetSkillDamage(Owner, Level, 0) ?? 0;

    public override void ActivatePassiveEffect(Character target) => HitAgain(target, Strength);

    public override void ActivatePassiveEffect(Vector3 position) =>
        Spawn("Fire_Ice_Explosion", position, damage: Strength * (GetSkillStat(StatType.Damage_Mult, true) * EndFactor));
}

/// <summary>Stands in for the judgment of light, whose casts come here.</summary>
public sealed class Fire_Light : SkillController
{
    public override int GetSkillCount() => Linked<JudgmentOfLight>()?.GetSkillCount() ?? base.GetSkillCount();

    public override void ActivatePassiveEffect() => UseSkill(new SkillCast("Fire_Light_Projectile", TargetFindType.Single_Radial));
}

/// <summary>Fire may call thunderbolts, and thunderbolts burn.</summary>
public sealed class Fire_Lightning : SkillController
{
    public override void ActivatePassiveEffect(Character target)
    {
        if (CheckTriggerChance())
            Linked<Electrocute>()?.ThunderBolt(target);
    }
}

/// <summary>The hurricane burns, and grows.</summary>
public sealed class Fire_Wind : Combination, IStormCompanion
{
    public override void UpdateSkillStat() => Raise(SkillName.Hurricane, StatType.Sustained_DurationSize_Mult);

    public void ActivatePassiveEffect(Character target, DamageInfo damage, float elapsedTime) => HitAgain(target, damage.Damage, damage);
}

/// <summary>A blizzard goes along with the hurricane.</summary>
public sealed class Ice_Wind : Combination, IBlizzardSkill
{
    private Skill? _blizzard;

    public void ActivatePassiveEffect(Character target, DamageInfo damage, float elapsedTime) => HitAgain(target, damage.Damage, damage);

    public void CreateBlizzard(Vector3 position, float duration)
    {
        _blizzard = Spawn("Ice_Wind_SkillObject", position)?.Get<Skill>();
        if (_blizzard is not null)
            _blizzard.Duration = duration;
    }

    public void SetBlizzardSize(Vector3 size)
    {
        if (_blizzard.Exists())
            _blizzard.Object.LocalScale = size;
    }
}

/// <summary>Holy ground freezes, too.</summary>
public sealed class Ice_Light : Combination, ISanctuaryFrost
{
    public void Follow(Sanctuary_Area ground)
    {
        if (Spawn("Ice_Light_SkillObject", ground.Object.Position, damage: 0)?.Get<Ice_Light_SkillObject>() is not { } frost)
            return;
        (frost.OriginSkill, frost.Duration) = (ground.Object, ground.Duration);
    }

    public void Touch(Character enemy, float elapsedTime)
    {
        if (Linked<Sanctuary>() is { } sanctuary)
            HitAgain(enemy, sanctuary.SkillData.GetSkillDamage(Owner, Level, elapsedTime));
    }
}

/// <summary>Frozen enemies curse everyone around them.</summary>
public sealed class Ice_Dark : SkillController
{
    public override void ActivatePassiveEffect(Vector3 position) => Spawn("Ice_Dark_Explosion", position);
}

/// <summary>Lightning hits the cold harder, and the frozen hardest.</summary>
public sealed class Ice_Lightning() : ValueAgainst(StatType.TakenDamage, static target => WorthOf(target))
{
    private const int WorthOfFrozen = 5;

    private static float WorthOf(Character target) =>
        target.FindEffectSkill(SkillEffectType.Debuff, SkillEffectName.Debuff_Chill) is not { } chill ? 0
        : target.ExistDebuff(SkillEffectName.Debuff_Freeze) ? WorthOfFrozen : chill.Count;
}

/// <summary>A spirit of both goes around with its owner.</summary>
public sealed class Light_Dark : SkillController
{
    public override void InitSkillData(Character owner, SkillData skill, int level)
    {
        base.InitSkillData(owner, skill, level);
        Spawn("DarkSpirit_Area", owner.Position);
    }
}

public sealed class Lightning_Dark : SkillController
{
    public override void ActivatePassiveEffect(Character target) => Linked<CurseOfExplosion>()?.ActivateCurse(target);
}

public sealed class Lightning_Light : SkillController
{
    private const int Marks = 2;

    public override void ActivatePassiveEffect(Character target) => Linked<MarkOfLight>()?.ApplyEffect(target, Marks);
}

/// <summary>
/// Thunderbolts bring a gust. It leaves no marks of lightning: in a crowd they would call more bolts than there were before,
/// without end.
/// </summary>
public sealed class Lightning_Wind : SkillController, IStrikeBurst
{
    public void ActivatePassiveEffect(Vector3 position, DamageInfo damage) =>
        CreateSkillObject(new SkillShot("Lightning_Wind_SkillObject", position, damage.Damage * GetSkillStat(StatType.Damage_Mult, true))
        {
            UniqueId = Owner.GetSkillUniqueId(),
            IsSkillEffectActivate = false,
        });
}

/// <summary>Tornadoes let curses go off sooner.</summary>
public sealed class Wind_Dark : SkillController
{
    public override void ActivatePassiveEffect(Character target) =>
        Linked<CurseOfExplosion>()?.ReduceRemainTime(target, GetSkillStat(StatType.CastTime_Flat, true));
}

/// <summary>Beams of light sweep around their owner once.</summary>
public sealed class Wind_Light : Combination, IBeamTurner
{
    public override void UpdateSkillStat() => Raise(SkillName.JudgmentOfLight, StatType.Skill_Damage_Mult);

    public void ActivateSkill(SceneObject obj, float spinDuration) => StartRoutine(Turn(obj, spinDuration));

    private IEnumerator<Wait> Turn(SceneObject beam, float seconds)
    {
        var start = beam.Yaw;
        for (var time = 0f; time < seconds && beam.Exists() && beam.IsActive; time += World.DeltaTime)
        {
            beam.Yaw = start + 360 * time / seconds;
            yield return Wait.Frame;
        }
        if (beam.Exists())
            beam.Yaw = start;
    }
}
