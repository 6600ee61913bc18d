using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>
/// Something that a skill has set into the field: a projectile, an area, an explosion, a beam. Its skill sets it up,
/// then switches it on; from there it lives by itself until it switches itself off, and is used again later.
/// </summary>
public abstract partial class Skill : Component, IMovementEffectTarget
{
    public Character owner = null!;
    public SkillData skillData = null!;

    /// <summary>The packet that every hit of this object passes on.</summary>
    public DamageInfo damage = null!;

    /// <summary>Whom it aims at.</summary>
    public Character? target;

    public Collider? skillCollider;
    public int uniqueID;

    /// <summary>Where the flight, or the way since the last ricochet, began.</summary>
    public Vector3 startPos;

    public Vector3 endPos;
    public float elapsedTime;

    /// <summary>The unscaled size.</summary>
    public float skillSize = 1;

    public bool isProjectileTypeSkill;

    /// <summary>Passes through everything it hits.</summary>
    public bool isPiercingProjectile;

    public bool isGuidedProjectile;

    /// <summary>A piercing object may ricochet, too.</summary>
    public bool canRicochet;

    public bool isNoDamageProjectile;
    public bool isNoTargetProjectile;
    public bool isNotCritical;
    public float originDuration;
    public float duration;
    public bool isInfinityDuration;

    /// <summary>Neither ages nor moves yet.</summary>
    public bool isSkillPreparing;

    public float speed;
    public float range;

    private SkillController? _skillCon;
    private SkillMovementEffects? _movementEffects;
    private float _sustainedSize;
    private float _skillSizeDamageMult;

    public virtual Character? MovementEffectOwner => owner;

    /// <summary>Zero-based, as the formulas take it.</summary>
    public int level =>
        owner.stats.skillLevels.TryGetValue(skillData.skillName, out var owned) ? owned - 1 : 0;

    protected SkillManager SkillManager => owner.SkillManager!;

    protected float MovementDeltaTime => ScaleMovementDeltaTime(World.DeltaTime);

    /// <summary>Whether this object strikes monsters; all others strike heroes.</summary>
    protected bool IsHeroes => owner.type == CharacterType.Player;

    public SkillController? GetSkillController()
    {
        if (!_skillCon.Exists() && skillData is not null)
            _skillCon = SkillManager.GetSkillController(owner, skillData.skillName);
        return _skillCon;
    }

    public float ScaleMovementDeltaTime(float deltaTime) => _movementEffects?.ScaleDeltaTime(deltaTime) ?? deltaTime;

    public virtual void ApplyMovementEffect(SkillEffectName effectName, float multiplier, float effectDuration)
    {
        if (!IsRunning)
            return;
        _movementEffects ??= SkillMovementEffects.GetOrAdd(Object);
        _movementEffects.Apply(effectName, multiplier, effectDuration);
    }

    public void RemoveMovementEffect(SkillEffectName effectName) => _movementEffects?.Remove(effectName);

    /// <summary>Makes the object ready for a flight, before it is switched on.</summary>
    public virtual void SetSkill(Character owner, DamageInfo damage, Character? target, SkillData skill, int uniqueID)
    {
        _movementEffects?.Clear();
        // The tag only proposes: what the class sets when it first wakes must hold for every later flight, too.
        if (skillData is null)
            isProjectileTypeSkill = skill.HasTag(SkillTag.Projectile);
        if (this.owner != owner || skillData?.skillKey != skill.skillKey)
            _skillCon = null;
        (this.owner, this.damage, this.target, skillData, this.uniqueID) = (owner, damage, target, skill, uniqueID);
        skillCollider ??= Get<Collider>();
        startPos = Object.Position;
        var layer = IsHeroes ? BattleLayers.Skill : BattleLayers.EnemySkill;
        if (Object.Layer != layer)
            Object.SetLayerOfTree(layer);
        ResetState();
    }

    public virtual void ResetState()
    {
        duration = originDuration = skillData.GetSkillDuration(level, owner);
        elapsedTime = 0;
        ResetHits();
        RefreshState();
        RollPasses();
    }

    /// <summary>Takes over the owner's present values.</summary>
    public void RefreshState()
    {
        Object.LocalScale = skillData.GetSkillSize(skillSize, level, owner);
        speed = skillData.GetSkillSpeed(level, owner);
        range = GetSkillController()?.GetSkillRange() ?? 0;
        pierceChance = skillData.GetSkillPierceChance(level, owner);
        ricochetChance = skillData.GetSkillRicochetChance(level, owner);
        _sustainedSize = owner.stats.GetStat(StatType.Sustained_DurationSize_Mult).ToFloat();
        _skillSizeDamageMult = owner.stats.GetStat(StatType.SkillSize_DamageMult).ToFloat();
    }

    public virtual void SetEmissionSource(ArrowEmissionSource? source) { }

    /// <summary>Each kind sets what always holds for it.</summary>
    protected virtual void InitSkillValues() { }

    protected override void Wake() => InitSkillValues();

    protected override void Activated()
    {
        if (skillData.size.Length > 0)
            Object.LocalScale = skillData.GetSkillSize(skillSize, level, owner);
    }

    protected override void FixedStep()
    {
        if (isSkillPreparing)
            return;
        elapsedTime += World.DeltaTime;
        if (!isInfinityDuration && duration > 0 && (duration -= World.DeltaTime) <= 0)
        {
            InactiveSkillObject(true);
            return;
        }
        if (_sustainedSize > 0)
            Object.LocalScale = skillData.GetSkillSize(skillSize, level, owner) * (1 + Math.Min(_sustainedSize * elapsedTime, 1));
        if (_skillSizeDamageMult > 0)
            damage.skillSizeDamageMult = _skillSizeDamageMult * Object.LocalScale.X;
    }

    protected override void Deactivated()
    {
        _movementEffects?.Clear();
        RemoveAttributeEffect();
    }

    /// <summary>The fighter behind a collider, if this object strikes its side.</summary>
    protected Character? OpponentOf(Collider other) =>
        other.Object.Tag == (IsHeroes ? BattleLayers.EnemyTag : BattleLayers.PlayerTag) && other.Object.Get<Character>() is { isDead: false } fighter
            ? fighter
            : null;
}
