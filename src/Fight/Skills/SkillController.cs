namespace Quorvane.Skills;

/// <summary>
/// One skill that a fighter owns. Each concrete skill is a subclass in the namespace Quorvane, named
/// after its <see cref="SkillName"/> member. It implements an interface for each event it answers.
/// </summary>
public abstract partial class SkillController : Component
{
    public Character Owner = null!;

    /// <summary>This skill's own copy of its definition.</summary>
    public SkillData SkillData = null!;

    public SkillData? ParentSkill;

    /// <summary>Zero-based: the owned level minus one.</summary>
    public int Level;

    public int OwnedLevel => Level + 1;

    private SkillManager? _skillManager;

    protected SkillManager SkillManager => _skillManager ?? Owner.SkillManager!;

    protected IBattle? Battle => Owner.Battle;

    protected bool IsOwnerHero => Battle?.Player == Owner;

    /// <summary>Binds the component to its fighter. Every override calls it first.</summary>
    public virtual void InitSkillData(Character owner, SkillData skill, int level)
    {
        Owner = owner;
        SkillData = skill;
        if (skill.ParentSkill != SkillName.None)
            ParentSkill = SkillManager.GetSkill(skill.ParentSkill);
        LevelUpSkill(level);
        RemainCooltime = 0;
        if (skill.SkillCategory is not (SkillCategory.Normal or SkillCategory.Monster))
            SetCooltime();
        if (skill is not { SkillCategory: SkillCategory.Normal, IsModular: false })
            return;
        SlotTier = Math.Max(SlotTier, skill.Tier);
        if (GetParentSkillController() is { } parent)
            parent.SlotTier = Math.Max(parent.SlotTier, skill.Tier);
    }

    /// <summary>Adds levels, clamped between 1 and the skill's highest level.</summary>
    public void LevelUpSkill(int amount)
    {
        var levels = Owner.Stats.SkillLevels;
        var isOwned = levels.TryGetValue(SkillData.GetSkillKey(), out var oldLevel);
        var newLevel = Math.Clamp(oldLevel + amount, 1, Math.Max(1, SkillData.MaxLevel));
        LineLevel += newLevel - oldLevel;
        GetParentSkillController()?.LineLevel += newLevel - oldLevel;
        levels[SkillData.GetSkillKey()] = newLevel;
        Level = newLevel - 1;
        if (!isOwned)
        {
            foreach (var skill in Owner.SkillsOfType<ILearns>())
                skill.SkillLearned();
        }
        UpdateSkillStat();
    }

    /// <summary>Called whenever the skill's values may have changed.</summary>
    public virtual void UpdateSkillStat() { }

    public SkillController? GetParentSkillController() =>
        SkillData.ParentSkill == SkillName.None ? null : Owner.GetSkillController(SkillData.ParentSkill);

    /// <summary>Another skill of the same owner, if he has learned it.</summary>
    protected T? FindSkill<T>() where T : SkillController => Owner?.FindSkill<T>();

    /// <summary>Dead, or held by a crowd control that stops all behavior.</summary>
    public static bool CheckOwnerInability(Character? skillOwner) =>
        skillOwner is null || skillOwner.IsDead || skillOwner.IsCCStopBehavior;

    protected override void FrameStep()
    {
        // Most of a crowd's skills have no cooldown to count.
        if (RemainChannelingTime <= 0 && RemainCooltime <= 0 || Owner.IsDead || Battle?.IsBattleStop() != false)
            return;
        CountDown(World.DeltaTime);
    }

    protected override void Destroyed() => DestroyAllPooledSkillObjects();
}
