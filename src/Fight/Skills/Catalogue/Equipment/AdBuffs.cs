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
        private const float BuffSeconds = 60;

        /// <summary>Another ad restarts the full duration.</summary>
        public void Grant()
        {
            if (SetEffectSkillFixedDuration(SkillEffectType.Buff, buff, Owner, BuffSeconds) is not { } effect)
                return;
            Owner.Stats.SetAdStat(stat, OwnStat(stat));
            effect.Routine ??= RemoveAtEnd(effect);
        }

        private IEnumerator<Wait> RemoveAtEnd(EffectSkill effect)
        {
            while (effect.Duration > 0)
                yield return effect.WaitUntilEnd();
            Owner.Stats.RemoveAdStat(stat);
        }
    }
}
