using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>
/// An object that a skill spawns: a projectile, area, explosion or beam. Its skill sets it
/// up and activates it; it then runs by itself until it deactivates, and is reused later.
/// </summary>
public abstract partial class Skill : Component, IMovementEffectTarget
{
    /// <summary>Within the enemies' bodies: at a tall hero's chest, beams and rings would pass above their heads.</summary>
    private const float BodyHeight = 1.1f;

    public Character Owner = null!;
    public SkillData SkillData = null!;

    /// <summary>What every hit of this object deals.</summary>
    public DamageInfo Damage = null!;

    public Character? Target;

    public Collider? SkillCollider;
    public int UniqueId;

    /// <summary>Where the flight started, or the last ricochet.</summary>
    public Vector3 StartPos;

    public Vector3 EndPos;
    public float ElapsedTime;

    /// <summary>The unscaled size, by default that of the skill's row.</summary>
    public float SkillSize = 1;

    public bool IsProjectileTypeSkill;

    /// <summary>Passes through everything it hits.</summary>
    public bool IsPiercingProjectile;

    public bool IsGuidedProjectile;

    /// <summary>A piercing object may ricochet, too.</summary>
    public bool CanRicochet;

    public bool IsNoDamageProjectile;
    public bool IsNoTargetProjectile;
    public float Duration;
    public bool IsInfinityDuration;

    /// <summary>Neither ages nor moves yet.</summary>
    public bool IsSkillPreparing;

    public float Speed;
    public float Range;

    private SkillController? _skillCon;
    private SkillMovementEffects _movementEffects;
    private float _sustainedSize;
    private float _skillSizeDamageMult;

    public virtual Character? MovementEffectOwner => Owner;

    /// <summary>Read during setup, before the object first wakes.</summary>
    public virtual bool IsNotCritical => false;

    /// <summary>Zero-based, as formulas expect.</summary>
    public int Level =>
        Owner.Stats.SkillLevels.TryGetValue(SkillData.GetSkillKey(), out var ownedLevel) ? ownedLevel - 1 : 0;

    /// <summary>Which size of the skill's row it has; most rows have only one.</summary>
    protected virtual int SizeIndex => 0;

    /// <summary>Played whenever the object appears.</summary>
    protected virtual SFXType? StartSound => null;

    protected SkillManager SkillManager => Owner.SkillManager!;

    protected float MovementDeltaTime => ScaleMovementDeltaTime(World.DeltaTime);

    /// <summary>Whether this object strikes monsters; all others strike heroes.</summary>
    protected bool IsHeroOwned => Owner.Type == CharacterType.Player;

    public SkillController? GetSkillController()
    {
        if (!_skillCon.Exists() && SkillData is not null)
            _skillCon = Owner.OwnSkills.GetValueOrDefault(SkillData.GetSkillKey());
        return _skillCon;
    }

    public float ScaleMovementDeltaTime(float deltaTime) => _movementEffects.ScaleDeltaTime(World, deltaTime);

    public virtual void ApplyMovementEffect(SkillEffectName effectName, float multiplier, float effectDuration)
    {
        if (IsRunning)
            _movementEffects.Apply(World, effectName, multiplier, effectDuration);
    }

    /// <summary>Prepares the object for its next use, before it is activated.</summary>
    public virtual void SetSkill(Character owner, DamageInfo hit, Character? target, SkillData skill, int uniqueId)
    {
        _movementEffects.Clear();
        // The tag is only a default: what the class sets when it first wakes must survive later reuse.
        if (SkillData is null)
            IsProjectileTypeSkill = skill.HasTag(SkillTag.Projectile);
        if (Owner != owner || SkillData?.SkillKey != skill.SkillKey)
            _skillCon = null;
        (Owner, Damage, Target, SkillData, UniqueId) = (owner, hit, target, skill, uniqueId);
        SkillCollider ??= Get<Collider>();
        StartPos = Object.Position;
        var layer = IsHeroOwned ? BattleLayers.Skill : BattleLayers.EnemySkill;
        if (Object.Layer != layer)
            Object.SetLayerOfTree(layer);
        ResetState();
    }

    public virtual void ResetState()
    {
        Duration = SkillData.GetSkillDuration(Level, Owner);
        ElapsedTime = 0;
        ResetHits();
        RefreshState();
        RollPiercesAndRicochets();
    }

    /// <summary>Applies the owner's current stats.</summary>
    public void RefreshState()
    {
        Resize();
        Speed = SkillData.GetSkillSpeed(Level, Owner);
        Range = GetSkillController()?.GetSkillRange() ?? 0;
        PierceChance = SkillData.GetSkillPierceChance(Level, Owner);
        RicochetChance = SkillData.GetSkillRicochetChance(Level, Owner);
        _sustainedSize = SkillData.GetTotalStat(StatType.Sustained_DurationSize_Mult, Level, Owner);
        _skillSizeDamageMult = SkillData.GetTotalStat(StatType.SkillSize_DamageMult, Level, Owner);
    }

    public virtual void SetEmissionSource(ArrowEmissionSource? source) { }

    /// <summary>Sets a class's fixed values, once.</summary>
    protected virtual void InitSkillValues() { }

    protected override void Wake()
    {
        SkillSize = SizeIndex < SkillData.Size.Length ? SkillData.Size[SizeIndex] : 1;
        InitSkillValues();
    }

    protected override void Activated()
    {
        if (SkillData.Size.Length > 0)
            Resize();
        if (StartSound is { } sound)
            PlaySound(sound);
    }

    protected override void FixedStep()
    {
        if (IsSkillPreparing)
            return;
        ElapsedTime += World.DeltaTime;
        // Ends at the nearest step, or rounding would give an area one extra hit at some frame rates.
        if (!IsInfinityDuration && Duration > 0 && (Duration -= World.DeltaTime) <= World.DeltaTime / 2)
        {
            InactiveSkillObject(true);
            return;
        }
        if (_sustainedSize > 0)
            Resize(1 + Math.Min(_sustainedSize * ElapsedTime, 1));
        if (_skillSizeDamageMult > 0)
            Damage.SkillSizeDamageMult = _skillSizeDamageMult * Object.LocalScale.X;
    }

    /// <summary>Scales the object by its owner's current stats.</summary>
    protected virtual void Resize(float growth = 1) => Object.LocalScale = SkillData.GetSkillSize(SkillSize, Level, Owner) * growth;

    /// <summary>For weapons, each frame: they vanish when their owner falls, and return when he revives.</summary>
    protected void ShowWhileOwnerLives()
    {
        for (var i = 0; i < Object.Components.Count; i++)
        {
            if (Object.Components[i] is View view)
                view.Enabled = !Owner.IsDead;
        }
    }

    /// <summary>For beams and rings around their owner, each frame.</summary>
    protected void StayWithOwner() => Object.Position = Owner.HitPos.Position with { Y = BodyHeight };

    protected override void Deactivated() => _movementEffects.Clear();

    /// <summary>The collider's fighter, if it is a living opponent.</summary>
    protected Character? OpponentOf(Collider other) =>
        other.Object.Tag == (IsHeroOwned ? BattleLayers.EnemyTag : BattleLayers.PlayerTag) && other.Object.Get<Character>() is { IsDead: false } fighter
            ? fighter
            : null;
}
