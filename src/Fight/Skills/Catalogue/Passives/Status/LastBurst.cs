namespace Quorvane.Skills;

/// <summary>Enemies that die with a debuff explode.</summary>
public abstract class LastBurst(SkillEffectName affliction, string asset, bool isByChance = false) : SkillController, IKills
{
    public void Killed(Character target, DamageInfo damage)
    {
        if (target.ExistDebuff(affliction) && (!isByChance || CheckTriggerChance()))
            Spawn(asset, target.Position);
    }
}
