namespace Quorvane.Skills;

// What happens when the object meets a fighter: it hits, passes through, turns to the next one, or ends.
public abstract partial class Skill
{
    private const float DefaultSearchRange = 6;
    private const float MaxFlightFactor = 5;

    /// <summary>Damage gained per pierce or ricochet, with the right skill.</summary>
    internal const float DamageBonusPerHit = 0.1f;

    /// <summary>Pierces left.</summary>
    public int PierceCount;

    public float PierceChance;

    /// <summary>Ricochets left.</summary>
    public int RicochetCount;

    public float RicochetChance;
    public int BouncingCount;

    /// <summary>Whether it has hit since the last pierce or ricochet.</summary>
    public bool HasHitTarget;

    public Character? LastHitTarget;

    private long _lastRicochetFrame;
    private bool _pendingRicochetCharge;

    /// <summary>Hits a fighter; false if it doesn't count.</summary>
    public virtual bool HitTarget(Character? hitTarget, bool isNoDamage = false)
    {
        if (hitTarget is null || !Object.IsActiveInScene || !IsGuidedProjectile && (hitTarget == LastHitTarget || HasHitTarget))
            return false;
        if (IsProjectileTypeSkill || IsPiercingProjectile)
            (LastHitTarget, HasHitTarget) = (hitTarget, true);
        Strike(hitTarget, isNoDamage);
        _pendingRicochetCharge = true;
        InactiveSkillObject(!IsProjectileTypeSkill);
        PlayHitSound();
        return true;
    }

    /// <summary>Ends the object, unless it pierces or ricochets and <paramref name="forceRemove"/> is false.</summary>
    public virtual void InactiveSkillObject(bool forceRemove)
    {
        if (!Object.IsActive)
            return;
        if (forceRemove)
        {
            Object.IsActive = false;
            return;
        }
        if (IsPiercingProjectile)
        {
            HasHitTarget = false;
            GrowDamageWith<EQ_PierceFixedDamage>();
            if (CanRicochet)
                RicochetProjectile();
            return;
        }
        if (!RicochetProjectile() && !PiercingProjectile())
            Object.IsActive = false;
    }

    /// <summary>Ends objects that have flown too far.</summary>
    protected virtual void InactiveByDistance()
    {
        var maxDistance = MaxFlightFactor * Range;
        if (Vector3.DistanceSquared(Object.Position, StartPos) > maxDistance * maxDistance)
            InactiveSkillObject(true);
    }

    /// <summary>Hook for extra hit effects.</summary>
    protected virtual void OnHitSuccess(Character enemy) { }

    protected void Strike(Character hitTarget, bool isNoDamage)
    {
        if (!isNoDamage)
            hitTarget.Damaged(Damage);
        hitTarget.FindSkill<Monster_BlockProjectile>()?.Stop(this);
    }

    /// <summary>Pushes a fighter away from the object, for as long as the skill's own stat says.</summary>
    protected void PushAway(Character target) => target.KnockBack(Owner, target.Position - Object.Position, OwnStat(StatType.Knockback));

    protected void PlayHitSound() => Owner.Battle?.Sound?.PlaySkillSound(SkillData.SkillKey);

    /// <summary>False if none is left. Without a new hit, spends at most one per frame.</summary>
    public bool RicochetProjectile()
    {
        var isHit = _pendingRicochetCharge;
        _pendingRicochetCharge = false;
        if (!isHit && _lastRicochetFrame == World.Frame)
            return true;
        if (RicochetCount < 1)
            return false;
        RicochetCount--;
        _lastRicochetFrame = World.Frame;
        StartPos = Object.Position;
        HasHitTarget = false;
        Ricochet();
        return true;
    }

    protected bool PiercingProjectile()
    {
        if (PierceCount <= 0)
            return false;
        PierceCount--;
        HasHitTarget = false;
        GrowDamageWith<EQ_PierceFixedDamage>();
        return true;
    }

    protected void Ricochet()
    {
        GrowDamageWith<EQ_RicochetFixedDamage>();
        var searchRange = Range == 0 ? DefaultSearchRange : Range;
        Target = IsNoTargetProjectile
            ? null
            : Owner.Battle?.EnemyFinder.FindClosestProjectileEnemyLinear(Owner.Opponents, Object.Position, searchRange, LastHitTarget);
        if (Target is not null)
        {
            Object.Yaw = Flat.YawOf(Target.Object.Position - Object.Position);
            EndPos = Target.Object.Position;
            Object.Position += Object.Forward * 0.1f;
            return;
        }
        if (TurnsWithoutTarget)
            Object.Yaw += World.Random.Range(0, 2) == 0 ? 90 : -90;
        EndPos = GetForwardRangePosition(Range);
    }

    /// <summary>Whether a ricochet without a target turns sideways.</summary>
    protected virtual bool TurnsWithoutTarget => true;

    protected Vector3 GetForwardRangePosition(float range) => Object.Position + Object.Forward * range;

    private void ResetHits()
    {
        LastHitTarget = null;
        HasHitTarget = _pendingRicochetCharge = false;
        _lastRicochetFrame = -1;
        BouncingCount = (int)SkillData.GetTotalStat(StatType.Projectile_BouncingCount, Level, Owner);
    }

    private void RollPiercesAndRicochets()
    {
        PierceCount = (Gambler.Gamble(PierceChance) ? 1 : 0) + SkillData.GetSkillPierceCount(Level, Owner);
        RicochetCount = (Gambler.Gamble(RicochetChance) ? 1 : 0) + SkillData.GetSkillRicochetCount(Level, Owner);
    }

    /// <summary>With skill T, each pierce or ricochet adds a tenth of the original damage.</summary>
    protected void GrowDamageWith<T>() where T : SkillController
    {
        if (FindSkill<T>() is null)
            return;
        Damage.HitCount++;
        Damage.Damage = Damage.OriginDamage * (1 + DamageBonusPerHit * Damage.HitCount);
    }
}
