/*
 * Sends guided missiles in answer to hits. EchoStrike and Thorns start the routine Throw, which
 * waits briefly, checks the target, spawns the projectile and sets its curve. The projectile
 * carries either its own damage or the packet handed to Throw, and deals it when it lands.
 */
namespace Quorvane
{
    /// <summary>Every weapon hit sends a missile after it.</summary>
    public sealed class EchoStrike : MissileThrower
    {
        public override void Hit_PassiveEffect_Once(Character target, DamageInfo damage)
        {
            // The random bend gives the missiles different curves, to one side or the other.
            if (damage.isWeaponAttack)
                StartRoutine(Throw(target, 2, World.Random.Range(-3f, 3f)));
        }
    }

    /// <summary>Throws missiles at whoever strikes its owner. They hit as hard as he is tough.</summary>
    public sealed class Thorns : MissileThrower
    {
        public override void Damaged_PassiveEffect_Once(Character target, DamageInfo damage)
        {
            // Wounds that the owner deals to himself must not send missiles back at him.
            if (damage.attacker == owner)
                return;
            // The defence stat works as a bonus: a damage of 100 with a value of 0.5 gives 150.
            var strength = GetSkillDamage() * (1 + GetSkillStat(StatType.Defence));
            // ThornsShield only raises the strength while a shield is up, and is asked for its
            // stat through its controller.
            if (owner.stats.totalShield > 0 && owner.GetSkillController(SkillName.ThornsShield) is { } shield)
                strength *= shield.GetSkillStat(StatType.Defence_ScalingDamage, true);
            StartRoutine(Throw(damage.attacker, 6, 0, true, CreateHit(owner, strength)));
        }
    }
}

namespace Quorvane.Skills
{
    /// <summary>Throws missiles that find their targets.</summary>
    public abstract class MissileThrower : SkillController
    {
        private const float Delay = 0.01f;

        /// <param name="packet">What the missile deals, if not the skill's own hit.</param>
        protected IEnumerator<Wait> Throw(Character target, float leastHeight, float bend, bool ricochets = false, DamageInfo? packet = null)
        {
            yield return Wait.Seconds(Delay);
            // The target may have died or vanished during the delay, so it is checked here and not
            // by the callers.
            if (!target.Exists() || target.isDead)
                yield break;
            var (from, to) = (Object.Position, target.Position);
            if (Spawn("EchoStrike_Projectile", from, target, angle: SkillManager.CalculateBaseAngle(from, to))?.Get<EchoStrike_Projectile>() is not { } missile)
                yield break;
            missile.SetParabolaValue(from, to, target, Parabola_Projectile.GetHeightValue(leastHeight, from, to), bend, ricochets, false);
            // Set only after spawning, so that it replaces the damage the missile already has;
            // without a packet that damage stays.
            if (packet is not null)
                missile.damage = packet;
        }
    }

    public sealed class EchoStrike_Projectile : Parabola_Projectile
    {
        protected override void InitSkillValues()
        {
            base.InitSkillValues();
            (skillSize, isGuidedProjectile) = (SizeAt(0), true);
        }

        protected override void FrameStep()
        {
            // A missile whose target has died is put away instead of flying on.
            if (target?.isDead == true)
                InactiveSkillObject(true);
            else
                base.FrameStep();
        }

        /// <summary>
        /// Deals the packet as it stands and leaves out the base reaction to a hit.
        /// </summary>
        protected override void OnHitSuccess(Character? enemy) => enemy?.Damaged(damage);
    }
}
