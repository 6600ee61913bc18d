/*
 * Grants a stat for a fixed time after an activation from outside. AdBuff sets the timed effect,
 * stores the stat and starts a routine that takes the stat away when the effect's duration has run
 * out.
 */
namespace Quorvane
{
    // What the player gets for watching an advertisement during a battle.

    public sealed class AD_AttackBuff() : AdBuff(SkillEffectName.Buff_AD_Attack, StatType.Attack_Mult);
    public sealed class AD_SpeedBuff() : AdBuff(SkillEffectName.Buff_AD_Speed, StatType.All_AttackSpeed_Mult);
}

namespace Quorvane.Skills
{
    public abstract class AdBuff(SkillEffectName buff, StatType stat) : SkillController
    {
        private const float Seconds = 60;

        public override void Activate_PassiveEffect()
        {
            if (SetEffectSkillFixedDuration(SkillEffectType.Buff, buff, owner, Seconds) is not { } effect)
                return;
            owner.stats.SetADStat(stat, GetSkillStat(stat, true));
            // A routine the effect already holds is kept, so a renewed buff is not watched by two
            // loops that would both remove the stat.
            effect.routine ??= RemoveAtEnd(effect);
        }

        private IEnumerator<Wait> RemoveAtEnd(EffectSkill effect)
        {
            while (effect.duration > 0)
                yield return Wait.Frame;
            owner.stats.RemoveADStat(stat);
        }
    }
}
