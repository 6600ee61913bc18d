/*
 * Switches the hero's weapon to chainsaw mode and works out what the blades deal. ChainSawWeapon
 * does the switching when its skill data is set, and adds modifiers only if there is a weapon. The
 * area object takes its pace from GetCurrentInterval and its damage from CalcTickDamage, while
 * hitCount and _cycleAttackCount carry the current strike from one cut to the next.
 */
namespace Quorvane
{
    /// <summary>Turns the hero's weapons into chainsaws.</summary>
    public sealed class ChainSawWeapon : SkillController
    {
        public override void InitSkillData(Character owner, SkillData skill, int level)
        {
            base.InitSkillData(owner, skill, level);
            if (owner.weaponSkill is not { } weapon)
                return;
            weapon.SetChainsawMode();
            AddModifiersTo(weapon.skillData.skillKey);
        }
    }
}

namespace Quorvane.Skills
{
    /// <summary>The blades around a weapon: ten small cuts for each of its strikes, the last of which lets other skills react.</summary>
    public sealed class ChainSawWeapon_SkillObject : AreaDot_Skill
    {
        private const int CutsPerStrike = 10;

        private int hitCount;
        private int _cycleAttackCount = 1;

        private WeaponSkillController? Weapon => GetSkillController() as WeaponSkillController;

        public override void SetSkill(Character owner, DamageInfo damage, Character? target, SkillData skill, int uniqueID)
        {
            base.SetSkill(owner, damage, target, skill, uniqueID);
            RollCycleAttackCount();
        }

        protected override void InitSkillValues() => isInfinityDuration = true;

        /// <summary>
        /// A higher attack count makes the cuts faster, not harder: with a cooltime of 1 and a
        /// count of 2, a cut falls every 0.05 and all ten take 0.5.
        /// </summary>
        protected override float GetCurrentInterval() => skillData.GetSkillCooltime(level, owner) / CutsPerStrike / _cycleAttackCount;

        protected override void CalcTickDamage()
        {
            damage.damage = skillData.GetSkillDamage(owner, level, elapsedTime) / CutsPerStrike;
            damage.criticalTier = Weapon?.CalcCritical() ?? 0;
            damage.isSkillEffectActivate = ++hitCount == CutsPerStrike;
            if (!damage.isSkillEffectActivate)
                return;
            hitCount = 0;
            damage.uniqueID = owner.GetSkillUniqueID();
            RollCycleAttackCount();
        }

        private void RollCycleAttackCount()
        {
            // Held at 1 or more because GetCurrentInterval divides by it; rolled again only on the
            // tenth cut, so that one strike keeps one pace.
            _cycleAttackCount = Math.Max(1, skillData.GetSkillAttackCount(level, owner) + (Weapon?.remainDoubleAttackCount ?? 0));
            if (_cycleAttackCount > 1)
                owner.GetSkillController(SkillName.EQ_MultiStrike)?.Activate_PassiveEffect(owner);
        }
    }
}
