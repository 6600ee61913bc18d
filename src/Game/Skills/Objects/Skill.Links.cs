using Quorvane.Ui;

namespace Quorvane.Skills;

// What an object asks of its own skill, and of the other skills that its owner has learnt.
public abstract partial class Skill
{
    /// <summary>False while everything is being cleared away.</summary>
    protected bool IsInBattle => Session.IsRunning && owner.Battle is not null;

    protected BigNumber CurrentDamage => skillData.GetSkillDamage(owner, level, 0);

    protected SkillController? Owned(SkillName skill) => owner.GetSkillController(skill);

    protected T? Owned<T>(SkillName skill) where T : class => owner.GetSkillController(skill) as T;

    /// <summary>Sets another object of the same skill into the field, as part of the same cast.</summary>
    protected Skill? Spawn(string assetName, Vector3 place, BigNumber damage, Character? target = null, float angle = 0) =>
        GetSkillController()?.CreateSkillObejct(new SkillShot(assetName, place, damage)
        {
            Target = target, Angle = angle, UniqueID = uniqueID,
        })?.Get<Skill>();

    /// <summary>Sets an object of any skill of the owner into the field, as a cast of its own.</summary>
    protected static Skill? SpawnFrom(SkillController skill, string assetName, Vector3 place, BigNumber damage, Character? target = null, float angle = 0) =>
        skill.CreateSkillObejct(new SkillShot(assetName, place, damage)
        {
            Target = target, Angle = angle, UniqueID = skill.owner.GetSkillUniqueID(),
        })?.Get<Skill>();

    /// <summary>One of the sizes that the skill's definition lists for its objects; most have only the first.</summary>
    protected float SizeAt(int index) => index < skillData.size.Length ? skillData.size[index] : 1;

    /// <summary>What the skill itself gives, without its owner's stats.</summary>
    protected float OwnStat(StatType stat) => skillData.GetOnlySkillLevelStat(stat, level, owner);

    protected void PlaySound(SFXType sound) => owner.Battle?.Sound?.PlaySound(sound, true);
}
