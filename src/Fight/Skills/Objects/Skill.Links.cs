namespace Quorvane.Skills;

// What an object asks of its own skill, and of the other skills that its owner has learnt.
public abstract partial class Skill
{
    /// <summary>False while everything is being cleared away.</summary>
    protected bool IsInBattle => Session.IsRunning && Owner.Battle is not null;

    protected BigNumber CurrentDamage => SkillData.GetSkillDamage(Owner, Level, 0);

    protected T? Owned<T>() where T : SkillController => Owner.Owned<T>();

    /// <summary>Sets another object of the same skill into the field, as part of the same cast.</summary>
    protected Skill? Spawn(string assetName, Vector3 place, BigNumber damage, Character? target = null, float angle = 0) =>
        GetSkillController()?.CreateSkillObject(new SkillShot(assetName, place, damage)
        {
            Target = target,
            Angle = angle,
            UniqueId = UniqueId,
        })?.Get<Skill>();

    /// <summary>Sets an object of any skill of the owner into the field, as a cast of its own.</summary>
    protected static Skill? SpawnFrom(SkillController skill, string assetName, Vector3 place, BigNumber damage, Character? target = null, float angle = 0) =>
        skill.CreateSkillObject(new SkillShot(assetName, place, damage)
        {
            Target = target,
            Angle = angle,
            UniqueId = skill.Owner.GetSkillUniqueId(),
        })?.Get<Skill>();

    /// <summary>One of the sizes that the skill's definition lists for its objects; most have only the first.</summary>
    protected float SizeAt(int index) => index < SkillData.Size.Length ? SkillData.Size[index] : 1;

    /// <summary>What the skill itself gives, without its owner's stats.</summary>
    protected float OwnStat(StatType stat) => SkillData.GetOnlySkillLevelStat(stat, Level, Owner);

    protected void PlaySound(SFXType sound) => Owner.Battle?.Sound?.PlaySound(sound, true);
}
