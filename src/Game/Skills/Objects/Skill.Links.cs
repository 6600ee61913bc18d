using Quorvane.Ui;

namespace Quorvane.Skills;

// What an object asks of its own skill, and of the other skills that its owner has learnt.
public abstract partial class Skill
{
    /// <summary>The first size of the skill's definition; most objects have it.</summary>
    protected float FirstSize => skillData.size.Length > 0 ? skillData.size[0] : 1;

    protected BigNumber CurrentDamage => skillData.GetSkillDamage(owner, level, 0);

    protected SkillController? Owned(SkillName skill) => owner.GetSkillController(skill);

    protected T? Owned<T>(SkillName skill) where T : class => owner.GetSkillController(skill) as T;

    /// <summary>Sets another object of the same skill into the field, as part of the same cast unless told otherwise.</summary>
    protected Skill? Spawn(string assetName, Vector3 place, BigNumber damage, Character? target = null, float angle = 0, int? uniqueID = null) =>
        GetSkillController()?.CreateSkillObejct(new SkillShot(assetName, place, damage)
        {
            Target = target, Angle = angle, UniqueID = uniqueID ?? this.uniqueID,
        })?.Get<Skill>();

    protected void PlaySound(SFXType sound) => owner.Battle?.Sound?.PlaySound(sound, true);
}
