namespace Quorvane.Skills;

// Access to the object's own skill and its owner's other skills.
public abstract partial class Skill
{
    /// <summary>False during teardown.</summary>
    protected bool IsInBattle => Session.IsRunning && Owner.Battle is not null;

    protected BigNumber CurrentDamage => SkillData.GetSkillDamage(Owner, Level, 0);

    protected T? FindSkill<T>() where T : SkillController => Owner.FindSkill<T>();

    /// <summary>Spawns another object of the same skill, as part of the same cast.</summary>
    protected Skill? Spawn(string assetName, Vector3 position, BigNumber damage, Character? target = null, float angle = 0) =>
        GetSkillController()?.CreateSkillObject(new SkillShot(assetName, position, damage)
        {
            Target = target,
            Angle = angle,
            UniqueId = UniqueId,
        })?.Get<Skill>();

    /// <summary>The skill's own value, without its owner's stats.</summary>
    protected float OwnStat(StatType stat) => SkillData.GetOnlySkillLevelStat(stat, Level, Owner);

    protected void PlaySound(SFXType sound) => Owner.Battle?.Sound?.PlaySound(sound, true);
}
