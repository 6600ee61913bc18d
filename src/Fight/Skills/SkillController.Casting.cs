namespace Quorvane.Skills;

// Casting: choosing targets, starting the cooldown, firing.
public abstract partial class SkillController
{
    private const float DoubleAttackPause = 0.1f;

    /// <summary>Where the last target of a cast stood.</summary>
    public Vector3 LatestTargetPos;

    /// <summary>Degrees.</summary>
    public float LatestAttackDir;

    /// <summary>Casts if the skill is ready.</summary>
    public void UseSkill(SkillCast cast)
    {
        if (cast.IsNoCooltime || CheckSkillAvailable())
            StartRoutine(ActivateSkill(cast));
    }

    /// <summary>The whole cast. The cooldown starts before any other skill reacts; without a target nothing happens and the skill stays ready.</summary>
    public virtual IEnumerator<Wait> ActivateSkill(SkillCast cast)
    {
        if (Battle?.IsBattleStop() != false || CheckOwnerInability(Owner))
            yield break;
        var count = GetSkillCount() - RenewChanneledObjects();
        if (count < 1)
            yield break;
        var startPos = cast.ShootPos ?? Object.Position;
        // The chosen target may have died since.
        var chosenTarget = cast.MainTarget.IsAlive() ? cast.MainTarget : null;
        var targets = new List<Character>();
        if (chosenTarget is not null)
            targets.Add(chosenTarget);
        FindTargets(targets, startPos, chosenTarget, cast.TargetFind, count, GetSkillRange());
        if (!CanCast(cast, targets.Count))
            yield break;

        UseCount++;
        if (!cast.IsNoCooltime)
            StartCooldownAndChanneling();
        // Repeats are part of this cast, so they are canceled with it.
        var repeats = ConsumeDoubleAttacks();
        var mainTarget = chosenTarget ?? (targets.Count == 0 ? null : targets[World.Random.Range(0, targets.Count)]);
        var preparedCast = Prepare(cast, startPos, count, mainTarget);
        yield return Wait.Through(Fire(preparedCast, mainTarget, targets));

        for (; repeats > 0 && !CheckOwnerInability(Owner); repeats--)
        {
            yield return Wait.Seconds(DoubleAttackPause);
            UseSkill(cast with
            {
                ShootPos = startPos,
                MainTarget = mainTarget,
                FireRate = preparedCast.FireRate,
                AttackType = SkillAttackType.Normal,
                IsNoCooltime = true,
                ForceUse = false,
            });
        }
    }

    /// <summary>Whether the player aims this skill by hand.</summary>
    public bool IsAiming() =>
        IsAimAvailable() && Battle?.BattleContents is not BattleContents.PVP && Owner is Player { IsPressedJoystick: true };

    /// <summary>A channeled skill that is cast again renews its objects; it only adds those that are missing.</summary>
    private int RenewChanneledObjects()
    {
        if (RemainChannelingTime <= 0)
            return 0;
        var renewed = 0;
        RemainChannelingTime = SkillChannelingTimeOrigin = GetSkillDuration();
        foreach (var pooled in EnumerateAllSkillObjects())
        {
            if (!pooled.IsActive || pooled.Get<Skill>() is not { } skill)
                continue;
            skill.Duration = RemainChannelingTime;
            renewed++;
        }
        return renewed;
    }

    private bool CanCast(in SkillCast cast, int targetCount) =>
        targetCount > 0 || cast.TargetFind == TargetFindType.None || cast.IsNoCooltime || cast.ForceUse
        || SkillData.Cooltime <= 0 && RemainTriggerCount < 1
        || cast.TargetFind != TargetFindType.BaseOnCenter && IsAiming();

    private void StartCooldownAndChanneling()
    {
        SetCooltime();
        if (SkillData.IsChannelingSkill)
            RemainChannelingTime = SkillChannelingTimeOrigin = GetSkillDuration();
    }

    private PreparedCast Prepare(in SkillCast cast, Vector3 startPos, int count, Character? mainTarget)
    {
        var uniqueId = Owner.GetSkillUniqueId();
        var damage = FinalizeDamage();
        if (SkillData.SkillAttribute != SkillAttribute.None)
            (Owner as Player)?.Elementals.Find(spirit => spirit.SkillAttribute == SkillData.SkillAttribute)?.ShowUseSkillEffect();
        var cooldown = SkillData.GetSkillCooltime(Level, Owner);
        var volleyCount = SkillData.GetSkillAttackCount(Level, Owner);
        return new PreparedCast(cast, startPos, damage, uniqueId)
        {
            AimPoint = mainTarget?.Object.Position ?? LatestTargetPos,
            CountPerVolley = count,
            VolleyCount = volleyCount,
            FireRate = Math.Min(cast.FireRate, cooldown / count),
            Pause = Math.Min(cooldown / volleyCount, 0.1f) * 0.5f,
        };
    }

    /// <summary>Lets the owner's skills modify an attack, and returns its final damage.</summary>
    public BigNumber FinalizeDamage()
    {
        foreach (var skill in Owner.SkillsOfType<IStartsAttack>())
            skill.AttackStarts(SkillData);
        var damage = GetAttackDamage();
        foreach (var skill in Owner.SkillsOfType<IStrengthensAttack>())
            damage = skill.Strengthen(damage, SkillData);
        foreach (var skill in Owner.SkillsOfType<IEndsAttack>())
            skill.AttackEnds(SkillData);
        return damage;
    }
}
