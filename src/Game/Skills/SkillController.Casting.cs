/*
 * Runs one cast of a skill from the request to its last repeat. UseSkill checks readiness and
 * starts ActivateSkill, which renews live channelled objects, looks for targets, starts the
 * cooldown, lets Prepare fix damage and timing in a SkillVolley and hands that to Fire. Repeats
 * that are still owed go back through UseSkill. The counters for cooldown, channel and repeats are
 * shared with the cooldown code, so the order of these steps matters.
 */
namespace Quorvane.Skills;

// The cast: whom it is for, what it costs, what it sets off.
public abstract partial class SkillController
{
    private const float DoubleAttackPause = 0.1f;

    /// <summary>Where the last target of a cast stood.</summary>
    public Vector3 latestTargetPos;

    /// <summary>Degrees.</summary>
    public float latestAttackDir;

    /// <summary>Points at which the skill's objects start, if not at its own place.</summary>
    public SceneObject[] shootPos = [];

    protected Vector3 ShootPosition => shootPos.Length > 0 ? shootPos[0].Position : Object.Position;

    /// <summary>Casts if the skill is ready.</summary>
    public void UseSkill(SkillCast cast)
    {
        if (cast.IsNoCooltime || CheckSkillAvailable())
            StartRoutine(ActivateSkill(cast));
    }

    /// <summary>
    /// The whole cast. The cooldown starts at once, before any other skill hears of it; without a target nothing
    /// happens and the skill stays ready.
    /// </summary>
    public virtual IEnumerator<Wait> ActivateSkill(SkillCast cast)
    {
        // No battle counts as a stopped one, since null != false is true.
        if (Battle?.IsBattleStop() != false || CheckOwnerInability(owner))
            yield break;
        // Live channelled objects count towards the total: with five due and three renewed, two
        // are fired. If all five live, the cast ends below with their time renewed, but without a
        // cooldown or a rise in UseCount.
        var count = GetSkillCount() - RenewChanneledObjects();
        if (count < 1)
            yield break;
        var start = cast.ShootPos ?? ShootPosition;
        var targets = new List<Character>();
        if (cast.MainTarget is { } wanted)
            targets.Add(wanted);
        FindTargets(targets, start, cast.MainTarget, cast.TargetFind, count, GetSkillRange());
        if (!GoesAhead(cast, targets.Count))
            yield break;

        UseCount++;
        if (!cast.IsNoCooltime)
            StartCooldown();
        var mainTarget = ChooseMainTarget(cast.MainTarget, targets);
        var volley = Prepare(cast, start, count, mainTarget);
        yield return Wait.Through(Fire(volley, mainTarget, targets));

        // A repeat is a routine of its own that reaches this loop too and draws on the same
        // counter, so the count drops before the pause: two owed casts give two repeats.
        // IsNoCooltime keeps a repeat from rolling new ones in SetCooltime.
        while (remainDoubleAttackCount > 0 && !CheckOwnerInability(owner))
        {
            remainDoubleAttackCount--;
            yield return Wait.Seconds(DoubleAttackPause);
            UseSkill(cast with
            {
                ShootPos = start,
                MainTarget = mainTarget,
                FireRate = volley.FireRate,
                AttackType = SkillAttackType.Normal,
                IsNoCooltime = true,
                ForceUse = false,
            });
        }
    }

    /// <summary>Whether the player aims this skill by hand.</summary>
    public bool IsAiming() =>
        Battle is { moveMode: false, player: { isPressedJoystick: true } hero } battle && hero == owner
        && battle.battleContents != BattleContents.PVP;

    /// <summary>A channelled skill that is cast again renews its objects; it only adds those that are missing.</summary>
    private int RenewChanneledObjects()
    {
        if (remainChannelingTime <= 0)
            return 0;
        var renewed = 0;
        remainChannelingTime = skillChannelingTime_origin = GetSkillDuration();
        foreach (var pooled in EnumerateAllSkillObjects())
        {
            if (!pooled.IsActive || pooled.Get<Skill>() is not { } skill)
                continue;
            // Only the remaining time starts again; elapsedTime runs on, and with it any growth
            // that depends on it.
            skill.duration = remainChannelingTime;
            renewed++;
        }
        return renewed;
    }

    /// <summary>
    /// Without targets, a cast still goes ahead if it needs none, is forced or free of cooldown, if
    /// the skill has neither a cooldown nor charges left, or if the player aims by hand and the
    /// search is not BaseOnCenter.
    /// </summary>
    private bool GoesAhead(in SkillCast cast, int targets) =>
        targets > 0 || cast.TargetFind == TargetFindType.None || cast.IsNoCooltime || cast.ForceUse
        || skillData.cooltime <= 0 && remainTriggerCount < 1
        || cast.TargetFind != TargetFindType.BaseOnCenter && IsAiming();

    /// <summary>
    /// CountDown drains the channel before the cooldown. Outside the Ultimate category, a full
    /// channel of three seconds and a cooldown of eight make the skill ready after about eleven.
    /// </summary>
    private void StartCooldown()
    {
        SetCooltime();
        if (skillData.isChannelingSkill)
            remainChannelingTime = skillChannelingTime_origin = GetSkillDuration();
    }

    private Character? ChooseMainTarget(Character? wanted, List<Character> targets)
    {
        if (wanted.Exists() && wanted != owner && !wanted.isDead)
            return wanted;
        return targets.Count == 0 ? null : targets[World.Random.Range(0, targets.Count)];
    }

    /// <summary>Lets the owner's other skills have their say, then fixes the damage.</summary>
    private SkillVolley Prepare(in SkillCast cast, Vector3 start, int count, Character? mainTarget)
    {
        var isWeapon = skillData.IsWeaponLine;
        var uniqueID = owner.GetSkillUniqueID();
        // These hooks run before the damage is read, so that what they change can count in it; the
        // removal comes after it for the same reason.
        SkillManager.Activate_PassiveSkillWhenStartCasting(owner, skillData);
        SkillManager.Activate_Attack_ownSkills(owner, mainTarget, isWeapon);
        // Zero means that the cast brings no damage of its own, so the skill's is used.
        var damage = cast.Dmg == 0 ? GetSkillDamage() : cast.Dmg;
        damage = SkillManager.Add_SkillValue(owner, damage, isWeapon);
        SkillManager.Remove_PassiveEffectAfterAttack(owner, isWeapon);
        SetOffElementFollowers();
        var cooldown = skillData.GetSkillCooltime(level, owner);
        var volleys = skillData.GetSkillAttackCount(level, owner);
        // The count is at least 1 here. A cooldown of 4 with two objects caps FireRate at 2; Pause
        // is never above 0.05.
        return new SkillVolley(cast, start, damage, uniqueID)
        {
            AimPoint = mainTarget?.Object.Position ?? latestTargetPos,
            Count = count,
            Volleys = volleys,
            FireRate = Math.Min(cast.FireRate, cooldown / count),
            Pause = Math.Min(cooldown / volleys, 0.1f) * 0.5f,
        };
    }

    private void SetOffElementFollowers()
    {
        if (skillData.skillKey == SkillName.Tornado)
        {
            owner.GetSkillController(SkillName.Disarm)?.Activate_PassiveEffect();
            owner.GetSkillController(SkillName.Hurricane)?.Activate_PassiveEffect();
        }
        if (skillData.skillAttribute == SkillAttribute.Lightning)
            owner.GetSkillController(SkillName.ElectricCharge)?.Activate_PassiveEffect(owner);
        if (skillData.skillAttribute != SkillAttribute.None)
            (owner as Player)?.elementals.Find(spirit => spirit.skillAttribute == skillData.skillAttribute)?.ShowUseSkillEffect();
    }
}
