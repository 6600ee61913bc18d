namespace Quorvane.Skills;

// What happens when the object meets a fighter: it hits, passes through, turns to the next one, or ends.
public abstract partial class Skill
{
    private const float DefaultSearchRange = 6;
    private const float FarthestFlight = 5;

    /// <summary>Passes left through fighters that it hits.</summary>
    public int pierceCount;

    public float pierceChance;

    /// <summary>Turns left towards another fighter.</summary>
    public int ricochetCount;

    public float ricochetChance;
    public int bouncingCount;

    /// <summary>A hit has been taken since the last pierce or ricochet.</summary>
    public bool hasHitTarget;

    public Character? lastHitTarget;

    private long _lastRicochetFrame;
    private bool _pendingRicochetCharge;

    /// <summary>The usual hit; false when it doesn't count.</summary>
    public virtual bool HitTarget(Character? hitTarget, bool isNoDamage = false)
    {
        if (hitTarget is null || !Object.IsActiveInScene || !isGuidedProjectile && (hitTarget == lastHitTarget || hasHitTarget))
            return false;
        if (isProjectileTypeSkill || isPiercingProjectile)
            (lastHitTarget, hasHitTarget) = (hitTarget, true);
        Strike(hitTarget, isNoDamage);
        _pendingRicochetCharge = true;
        InactiveSkillObject(!isProjectileTypeSkill);
        PlayHitSound();
        return true;
    }

    /// <summary>Decides after a hit, or at the end of its life, whether the object goes on.</summary>
    public virtual void InactiveSkillObject(bool forceRemove)
    {
        if (!Object.IsActive)
            return;
        if (forceRemove)
        {
            Object.IsActive = false;
            return;
        }
        if (isPiercingProjectile)
        {
            hasHitTarget = false;
            GrowDamageWith(SkillName.EQ_PierceFixedDamage);
            if (canRicochet)
                RicochetProjectile();
            return;
        }
        if (!RicochetProjectile() && !PiercingProjectile())
            Object.IsActive = false;
    }

    /// <summary>Ends objects that have flown out of the fight.</summary>
    protected virtual void InactiveByDistance()
    {
        var farthest = FarthestFlight * range;
        if (Vector3.DistanceSquared(Object.Position, startPos) > farthest * farthest)
            InactiveSkillObject(true);
    }

    /// <summary>What a kind adds to its hits.</summary>
    protected virtual void OnHitSuccess(Character enemy) { }

    protected void Strike(Character hitTarget, bool isNoDamage)
    {
        if (!isNoDamage)
            hitTarget.Damaged(damage);
        hitTarget.GetSkillController(SkillName.Monster_BlockProjectile)?.Activate_PassiveEffect(Object);
    }

    protected void PlayHitSound() => owner.Battle?.Sound?.PlaySkillSound(skillData.skillKey);

    /// <summary>False when no ricochet is left. Only hits spend one, and only one in a frame.</summary>
    public bool RicochetProjectile()
    {
        var isHit = _pendingRicochetCharge;
        _pendingRicochetCharge = false;
        if (!isHit && _lastRicochetFrame == World.Frame)
            return true;
        if (ricochetCount < 1)
            return false;
        ricochetCount--;
        _lastRicochetFrame = World.Frame;
        startPos = Object.Position;
        hasHitTarget = false;
        Ricochet();
        return true;
    }

    protected bool PiercingProjectile()
    {
        if (pierceCount <= 0)
            return false;
        pierceCount--;
        hasHitTarget = false;
        GrowDamageWith(SkillName.EQ_PierceFixedDamage);
        return true;
    }

    protected void Ricochet()
    {
        GrowDamageWith(SkillName.EQ_RicochetFixedDamage);
        var reach = range == 0 ? DefaultSearchRange : range;
        target = isNoTargetProjectile
            ? null
            : owner.Battle?.enemyFinder.FindClosestProjectileEnemyLinear(owner.opponents, Object.Position, reach, lastHitTarget);
        if (target is not null)
        {
            Object.Yaw = Flat.YawOf(target.Object.Position - Object.Position);
            endPos = target.Object.Position;
            Object.Position += Object.Forward * 0.1f;
            return;
        }
        if (TurnsWithoutTarget)
            Object.Yaw += World.Random.Range(0, 2) == 0 ? 90 : -90;
        endPos = GetFowardRangePosition(range);
    }

    /// <summary>Whether a ricochet that finds nobody leaves to a side.</summary>
    protected virtual bool TurnsWithoutTarget => true;

    protected Vector3 GetFowardRangePosition(float range) => Object.Position + Object.Forward * range;

    private void ResetHits()
    {
        lastHitTarget = null;
        hasHitTarget = _pendingRicochetCharge = false;
        _lastRicochetFrame = -1;
        bouncingCount = (int)skillData.GetTotalStat(StatType.Projectile_BouncingCount, level, owner);
    }

    private void RollPasses()
    {
        pierceCount = (Gambler.Gamble(pierceChance) ? 1 : 0) + skillData.GetSkillPierceCount(level, owner);
        ricochetCount = (Gambler.Gamble(ricochetChance) ? 1 : 0) + skillData.GetSkillRicochetCount(level, owner);
    }

    /// <summary>With these skills a packet gains a tenth of its first damage whenever it goes on.</summary>
    private void GrowDamageWith(SkillName skill)
    {
        if (owner.GetSkillController(skill) is null)
            return;
        damage.hitCount++;
        damage.damage = damage.origin_damage * (1 + 0.1f * damage.hitCount);
    }
}
