namespace Quorvane
{
    /// <summary>Weapon hits may make enemies bleed, which also weakens their healing.</summary>
    public sealed class EQ_Bleed : LastingDamage, ILandsAttack, IAfflicts
    {
        protected override float SecondsPerRoll => SecondsPerAttack;

        public void AttackLanded(Character target, DamageInfo hit)
        {
            if (CheckTriggerChance() && hit.IsWeaponAttack)
                SetBleedEffect(target);
        }

        void IAfflicts.Afflict(Character target, int stacks) => SetBleedEffect(target);

        public void SetBleedEffect(Character target)
        {
            if (SetEffectSkill(SkillEffectType.Debuff, SkillEffectName.Debuff_Bleed, target, effectImageName: "EQ_Bleed") is not { } bleed)
                return;
            ApplySkillStat(target, StatType.Heal_EffectIncrease, forceApply: true);
            bleed.Routine ??= DamageOverTime(bleed, target, startsAtOnce: true);
        }
    }

    public sealed class EQ_Bleed_TakenDamageUp() : DamageRaise(
        static target => target.ExistDebuff(SkillEffectName.Debuff_Bleed) ? 1 : 0);

    /// <summary>Enemies that die while bleeding explode and make others bleed.</summary>
    public sealed class EQ_Bleed_Explosion : SkillController, IKills
    {
        public void Killed(Character target, DamageInfo hit)
        {
            if (!target.ExistDebuff(SkillEffectName.Debuff_Bleed) || !TryTrigger())
                return;
            SetCooltime();
            Spawn("EQ_Bleed_Explosion_Explosion", target.HitPos.Position);
        }
    }
}

namespace Quorvane.Skills
{
    public sealed class EQ_Bleed_Explosion_Explosion : BurstArea
    {
        protected override SFXType? StartSound => SFXType.skill_sword_blood_explosion;

        protected override void OnHitSuccess(Character target)
        {
            base.OnHitSuccess(target);
            FindSkill<EQ_Bleed>()?.SetBleedEffect(target);
        }
    }
}
