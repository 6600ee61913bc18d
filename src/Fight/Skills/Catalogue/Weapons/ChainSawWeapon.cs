namespace Quorvane
{
    /// <summary>Turns the hero's weapons into chainsaws.</summary>
    public sealed class ChainSawWeapon : SkillController
    {
        /// <summary>The saw's damage per second, owned or not.</summary>
        public override ShownValue[] ShownValues
        {
            get
            {
                var (saw, level) = (Weapon.SkillData.Clone(), Weapon.Level);
                if (Owner?.FindSkill<ChainSawWeapon>() is null)
                {
                    WeaponSkillController.TurnIntoChainsaw(saw);
                    var damageStat = saw.GetSkillStat(StatType.Damage)!;
                    damageStat.BaseStat += OwnStat(StatType.Damage);
                    saw.Stats = [damageStat, .. SkillData.Stats.Where(static skillStat => skillStat.StatType != StatType.Damage)];
                }
                var strikes = saw.GetSkillAttackCount(level, Owner) + Weapon.GuaranteedRepeats;
                return [ShownValue.Share(saw.GetDamageShare(level, Owner) * strikes / saw.GetSkillCooltime(level, Owner))];
            }
        }

        public override void InitSkillData(Character owner, SkillData skill, int level)
        {
            base.InitSkillData(owner, skill, level);
            if (owner.WeaponSkill is not { } weapon)
                return;
            weapon.SetChainsawMode();
            AddModifiersTo(weapon.SkillData.SkillKey);
        }
    }
}

namespace Quorvane.Skills
{
    /// <summary>The blades of a chainsaw weapon: ten small cuts per strike, of which only the last triggers other skills.</summary>
    public sealed class ChainSawWeapon_SkillObject : AreaDotSkill
    {
        private const int CutsPerStrike = 10;

        private int _hitCount;
        private int _cycleAttackCount = 1;

        private WeaponSkillController? Weapon => GetSkillController() as WeaponSkillController;

        public override void SetSkill(Character owner, DamageInfo hit, Character? target, SkillData skill, int uniqueId)
        {
            base.SetSkill(owner, hit, target, skill, uniqueId);
            RollCycleAttackCount();
        }

        protected override void InitSkillValues() => IsInfinityDuration = true;

        protected override void FrameStep()
        {
            ShowWhileOwnerLives();
            base.FrameStep();
        }

        protected override float GetCurrentInterval() => SkillData.GetSkillCooltime(Level, Owner) / CutsPerStrike / _cycleAttackCount;

        protected override void CalcTickDamage()
        {
            // Takes over the strike's damage with all its bonuses.
            Damage.Damage = Object.Parent!.Get<BaseSkillObject>()!.Damage.Damage / CutsPerStrike;
            Damage.StartPos = Object.Position;
            Damage.CriticalTier = Weapon?.CalcCritical() ?? 0;
            // A new id per cut, because repeated hits of arrows and thrown shields deal less damage.
            Damage.UniqueId = Owner.GetSkillUniqueId();
            Damage.IsSkillEffectActivate = ++_hitCount == CutsPerStrike;
            if (!Damage.IsSkillEffectActivate)
                return;
            _hitCount = 0;
            RollCycleAttackCount();
        }

        private void RollCycleAttackCount()
        {
            _cycleAttackCount = Math.Max(1, SkillData.GetSkillAttackCount(Level, Owner) + (Weapon?.RemainDoubleAttackCount ?? 0));
            if (_cycleAttackCount > 1)
                FindSkill<EQ_MultiStrike>()?.RaiseWeaponSpeed();
        }
    }
}
