namespace Quorvane.Skills;

/// <summary>A skill whose stats also change its owner's size.</summary>
public abstract class BodyShaper : PassiveStatApplier
{
    public static void Resize(Character owner) =>
        owner.Object.LocalScale = new Vector3(1 + owner.Stats.GetStat(StatType.CharacterSize).ToFloat());

    public override void UpdateSkillStat()
    {
        base.UpdateSkillStat();
        Resize(Owner);
    }
}
