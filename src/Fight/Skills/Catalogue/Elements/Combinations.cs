namespace Quorvane;

// Two elements joined: each changes what a skill of the one does, by something of the other. Most wait until that skill
// or one of its objects calls them.

/// <summary>Dark orbs leave a trail that burns.</summary>
public sealed class Fire_Dark : SkillController
{
    public override ShownValue[] Told => [Tell(StatType.Damage), Tell(StatType.DamageInterval), ShownValue.Seconds(GetSkillDuration())];

    public void Burn(Vector3 position) => Spawn("Fire_Dark_SkillObject", position);
}

/// <summary>Frozen orbs burn whom they touch, and end in flames.</summary>
public sealed class Fire_Ice : Combination
{
    private const float EndFactor = 5;

    public override ShownValue[] Told => [TellShareOf(SkillName.FrozenOrb), TellShareOf(SkillName.FrozenOrb, EndFactor)];

    private BigNumber Strength => Owned<FrozenOrb>()?.SkillData.GetSkillDamage(Owner, Level, 0) ?? 0;

    public void Burn(Character target) => HitAgain(target, Strength);

    public void Explode(Vector3 position) =>
        Spawn("Fire_Ice_Explosion", position, damage: Strength * (GetSkillStat(StatType.Damage_Mult, true) * EndFactor));
}

/// <summary>Stands in for the judgment of light, whose casts come here.</summary>
public sealed class Fire_Light : SkillController
{
    /// <summary>A beam that turns passes everybody once, however often others strike.</summary>
    public override ShownValue[] Told =>
        [TellShareOf(SkillName.JudgmentOfLight, Owned<Wind_Light>() is null ? Frequency : 1), ShownValue.Seconds(GetSkillDuration())];

    public override int GetSkillCount() => Owned<JudgmentOfLight>()?.GetSkillCount() ?? base.GetSkillCount();

    /// <summary>Whatever repeats the judgment has been counted there.</summary>
    public void Cast() =>
        UseSkill(new SkillCast("Fire_Light_Projectile", TargetFindType.Single_Radial) { ShootPos = Owner.Position, IsNoCooltime = true });
}

/// <summary>Fire may call thunderbolts, and thunderbolts burn.</summary>
public sealed class Fire_Lightning : SkillController
{
    public void CallBolt(Character target)
    {
        if (CheckTriggerChance())
            Owned<Electrocute>()?.ThunderBolt(target);
    }
}

/// <summary>The hurricane burns, and grows.</summary>
public sealed class Fire_Wind : StormCompanion
{
    public override void UpdateSkillStat() => Raise(SkillName.Hurricane, StatType.Sustained_DurationSize_Mult);
}

/// <summary>A blizzard goes along with the hurricane.</summary>
public sealed class Ice_Wind : StormCompanion
{
    private Skill? _blizzard;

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
public sealed class Ice_Light : Combination
{
    public override ShownValue[] Told => [TellShareOf(SkillName.Sanctuary, FrequencyOf(SkillName.Sanctuary))];

    /// <summary>Lays frost on the ground for as long as it is there.</summary>
    public void Follow(Sanctuary_Area ground)
    {
        if (Spawn("Ice_Light_SkillObject", ground.Object.Position, damage: 0)?.Get<Ice_Light_SkillObject>() is not { } frost)
            return;
        (frost.OriginSkill, frost.Duration) = (ground.Object, ground.Duration);
    }

    /// <param name="frostId">The same for as long as the ground is there: it chills everybody once, and doesn't freeze them for good.</param>
    public void Touch(Character enemy, float elapsedTime, int frostId)
    {
        if (Owned<Sanctuary>() is { } sanctuary)
            HitAgain(enemy, sanctuary.SkillData.GetSkillDamage(Owner, Level, elapsedTime) * sanctuary.SkillData.GetBaseDamageInterval(), uniqueId: frostId);
    }
}

/// <summary>Frozen enemies curse everyone around them.</summary>
public sealed class Ice_Dark : SkillController
{
    public void CurseAround(Vector3 position) => Spawn("Ice_Dark_Explosion", position);
}

/// <summary>Lightning hits the cold harder, and the frozen hardest.</summary>
public sealed class Ice_Lightning() : DamageRaise(WorthOf)
{
    private const int WorthOfFrozen = 5;

    public override ShownValue[] Told => [Tell(StatType.TakenDamage), ShownValue.Share(WorthOfFrozen * GetSkillStat(StatType.TakenDamage, true))];

    public override float RaiseAgainst(Character target, DamageInfo hit) =>
        hit.Attribute == SkillAttribute.Lightning ? base.RaiseAgainst(target, hit) : 0;

    private static float WorthOf(Character target) =>
        target.FindEffectSkill(SkillEffectType.Debuff, SkillEffectName.Debuff_Chill) is not { } chill ? 0
        : target.ExistDebuff(SkillEffectName.Debuff_Freeze) ? WorthOfFrozen : chill.Count;
}

/// <summary>A spirit of both goes around with its owner.</summary>
public sealed class Light_Dark : SkillController
{
    private SceneObject? _spirit;

    /// <summary>Rounds of the arena clear the field, and the spirit comes back.</summary>
    protected override void FrameStep()
    {
        base.FrameStep();
        if (!_spirit.Exists())
            _spirit = Spawn("DarkSpirit_Area", Owner.Position);
    }
}

public sealed class Lightning_Dark : SkillController
{
    public void Curse(Character target) => Owned<CurseOfExplosion>()?.ActivateCurse(target);
}

public sealed class Lightning_Light : SkillController
{
    private const int Marks = 2;

    public override ShownValue[] Told => [new(Marks)];

    public void Mark(Character target) => Owned<MarkOfLight>()?.ApplyEffect(target, Marks);
}

/// <summary>
/// Thunderbolts bring a gust. It leaves no marks of lightning: in a crowd they would call more bolts than there were before,
/// without end.
/// </summary>
public sealed class Lightning_Wind : SkillController
{
    /// <param name="damage">That of the bolt; the gust has a share of it.</param>
    public void Gust(Vector3 position, DamageInfo damage) =>
        CreateSkillObject(new SkillShot("Lightning_Wind_SkillObject", position, damage.Damage * GetSkillStat(StatType.Damage_Mult, true))
        {
            UniqueId = Owner.GetSkillUniqueId(),
            IsSkillEffectActivate = false,
        });
}

/// <summary>Tornadoes curse, and let curses go off sooner.</summary>
public sealed class Wind_Dark : SkillController
{
    public void Touch(Character target)
    {
        if (target.ExistDebuff(SkillEffectName.Debuff_CurseOfExplosion))
            Owned<CurseOfExplosion>()?.ReduceRemainTime(target, GetSkillStat(StatType.CastTime_Flat, true));
        else
            Owned<CurseOfExplosion>()?.ActivateCurse(target);
    }
}

/// <summary>Beams of light sweep around their owner once.</summary>
public sealed class Wind_Light : Combination
{
    public override void UpdateSkillStat() => Raise(SkillName.JudgmentOfLight, StatType.Skill_Damage_Mult);

    public void TurnBeam(SceneObject beam, float seconds) => StartRoutine(Turn(beam, seconds));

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
