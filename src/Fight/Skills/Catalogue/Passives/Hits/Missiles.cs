namespace Quorvane
{
    /// <summary>Each weapon hit launches a missile.</summary>
    public sealed class EchoStrike : MissileThrower, ILandsAttack
    {
        public void AttackLanded(Character target, DamageInfo damage)
        {
            if (damage.IsWeaponAttack)
                StartRoutine(Throw(target, 2, World.Random.Range(-3f, 3f)));
        }
    }

    /// <summary>Throws missiles at attackers; its owner's defence makes them stronger.</summary>
    public sealed class Thorns : MissileThrower, IAttacked
    {
        public override ShownValue[] ShownValues => [ShownValue.Share(SkillData.GetDamageShare(Level, Owner) * Toughness)];

        public void Attacked(DamageInfo damage)
        {
            if (damage.Attacker == Owner)
                return;
            var strength = GetSkillDamage() * Toughness;
            if (Owner.Stats.TotalShield > 0 && Owned<ThornsShield>() is { } shield)
                strength *= shield.GetSkillStat(StatType.Defence_ScalingDamage, true);
            StartRoutine(Throw(damage.Attacker, 6, 0, true, CreateHit(Owner, strength)));
        }
    }
}

namespace Quorvane.Skills
{
    /// <summary>Throws homing missiles.</summary>
    public abstract class MissileThrower : SkillController
    {
        private const float Delay = 0.01f;

        /// <param name="packet">The missile's hit, if not the skill's own.</param>
        protected IEnumerator<Wait> Throw(Character target, float minHeight, float bend, bool ricochets = false, DamageInfo? packet = null)
        {
            yield return Wait.Seconds(Delay);
            if (!target.Exists() || target.IsDead)
                yield break;
            var (from, to) = (Object.Position, target.Position);
            if (Spawn("EchoStrike_Projectile", from, target, angle: SkillManager.CalculateBaseAngle(from, to))?.Get<EchoStrike_Projectile>() is not { } missile)
                yield break;
            missile.SetParabolaValue(from, to, target, ParabolaProjectile.GetHeightValue(minHeight, from, to), bend, ricochets, false);
            if (packet is not null)
                missile.Damage = packet;
        }
    }

    public sealed class EchoStrike_Projectile : ParabolaProjectile
    {
        protected override void InitSkillValues()
        {
            base.InitSkillValues();
            (SkillSize, IsGuidedProjectile) = (SizeAt(0), true);
        }

        protected override void FrameStep()
        {
            if (Target?.IsDead == true)
                InactiveSkillObject(true);
            else
                base.FrameStep();
        }

        protected override void OnHitSuccess(Character? enemy) => enemy?.Damaged(Damage);
    }
}
