namespace Quorvane.Skills;

/// <summary>Enemies that die with a debuff explode.</summary>
public abstract class LastBurst(SkillEffectName debuff, string assetName, bool isByChance = false) : SkillController, IKills
{
    public void Killed(Character target, DamageInfo hit)
    {
        if (target.ExistDebuff(debuff) && (!isByChance || CheckTriggerChance()))
            Spawn(assetName, target.Position);
    }
}
