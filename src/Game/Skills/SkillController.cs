namespace Quorvane.Skills;

/// <summary>
/// One skill that a fighter owns. Every concrete skill is a class of this kind, named like its <see cref="SkillName"/>
/// member, in the namespace Quorvane; it overrides the hooks that it answers.
/// </summary>
public abstract partial class SkillController : Component
{
    public Character owner = null!;

    /// <summary>This skill's own copy of its definition.</summary>
    public SkillData skillData = null!;

    /// <summary>The definition of the skill that this one hangs below.</summary>
    public SkillData? parentSkill;

    /// <summary>Zero-based: the owned level minus one.</summary>
    public int level;

    public int OwnedLevel => level + 1;

    /// <summary>Whether the owner holds every skill that hangs below this one.</summary>
    public bool isMastered =>
        skillData.childSkills is { } children && children.All(child => owner.ownSkills.ContainsKey(SkillNameCache.Get(child)));

    protected SkillManager SkillManager => owner.SkillManager!;

    protected IBattle? Battle => owner.Battle;

    protected bool IsOwnerHero => Battle?.player == owner;

    /// <summary>Binds the component to its fighter. Every override calls it first.</summary>
    public virtual void InitSkillData(Character owner, SkillData skill, int level)
    {
        this.owner = owner;
        skillData = skill;
        if (skill.parentSkill != SkillName.None)
            parentSkill = SkillManager.GetSkill(skill.parentSkill);
        LevelupSkill(level);
        remainCooltime = 0;
        if (skill.skillCategory is not (SkillCategory.Normal or SkillCategory.Monster))
            SetCooltime();
        if (skill is { skillCategory: SkillCategory.Normal, IsModular: false } && GetParentSkillController() is { } parent)
            parent.SlotTier = Math.Max(parent.SlotTier, skill.tier);
    }

    /// <summary>Adds levels to what the owner has, within 1 and the skill's highest level.</summary>
    public void LevelupSkill(int amount)
    {
        var levels = owner.stats.skillLevels;
        var isOwned = levels.TryGetValue(skillData.skillName, out var owned);
        owned = Math.Clamp(owned + amount, 1, Math.Max(1, skillData.maxLevel));
        levels[skillData.skillName] = owned;
        level = owned - 1;
        if (!isOwned)
            SkillManager.Activate_AddSkill_ownSkills(owner);
        UpdateSkillStat();
    }

    /// <summary>Called whenever the skill's values may have changed.</summary>
    public virtual void UpdateSkillStat() { }

    /// <summary>Attacks this target at once, ready or not.</summary>
    public virtual void ForceAttack(Character target, SkillAttackType attackType) { }

    public virtual void SkillUse(bool forceUse) { }

    public virtual void SkillUse(Vector3 startPos, Character target) { }

    public SkillController? GetParentSkillController() =>
        skillData.parentSkill == SkillName.None ? null : owner.GetSkillController(skillData.parentSkill);

    /// <summary>Another skill of the same owner, if there is one.</summary>
    protected T? Linked<T>() where T : SkillController =>
        owner.ownSkills.TryGetValue(typeof(T).Name, out var found) ? found as T : null;

    protected bool Owns(SkillName skill) => owner.ownSkills.ContainsKey(SkillNameCache.Get(skill));

    /// <summary>Dead, or held by a crowd control that stops all behaviour.</summary>
    public static bool CheckOwnerInability(Character? skillOwner) =>
        skillOwner is null || skillOwner.isDead || skillOwner.isCC_StopBehaviour;

    protected override void FrameStep()
    {
        if (owner.isDead || Battle?.IsBattleStop() != false)
            return;
        CountDown(World.DeltaTime);
    }

    protected override void Destroyed() => DestroyAllPooledSkillObjects();
}
