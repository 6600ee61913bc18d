/*
 * When an enemy dies bearing the given affliction, spawns the asset where it stood, rolling for
 * chance only if isByChance is set.
 */
namespace Quorvane.Skills;

/// <summary>Enemies that die under an affliction burst.</summary>
public abstract class LastBurst(SkillEffectName affliction, string asset, bool isByChance = false) : SkillController
{
    public override void DeadPassiveEffect(Character attacker, Character target, DamageInfo damageInfo)
    {
        if (target.ExistDebuff(affliction) && (!isByChance || CheckTriggerChance()))
            Spawn(asset, target.Position);
    }
}
