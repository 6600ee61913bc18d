namespace Quorvane
{
    /// <summary>Each weapon hit launches a missile.</summary>
    public sealed class EchoStrike : MissileThrower, ILandsAttack
    {
        public void AttackLanded(Character target, DamageInfo hit)
        {
            if (hit.IsWeaponAttack)
                StartRoutine(Throw(target, 2, World.Random.Range(-3f, 3f)));
        }
    }

    /// <summary>Throws missiles at attackers; its owner's defense makes them stronger.</summary>
    public sealed class Thorns : MissileThrower, ITakesAttack
    {
        public override ShownValue[] ShownValues => [ShownValue.Share(SkillData.GetDamageShare(Level, Owner) * DefenseBonusFactor)];

        public void AttackTaken(DamageInfo hit)
        {
            if (hit.Attacker == Owner)
                return;
            var damage = GetSkillDamage() * DefenseBonusFactor;
            if (Owner.Stats.TotalShield > 0 && FindSkill<ThornsShield>() is { } shield)
                damage *= shield.OwnStat(StatType.Defence_ScalingDamage);
            StartRoutine(Throw(hit.Attacker, 6, 0, true, CreateHit(Owner, damage)));
        }
    }
}

namespace Quorvane.Skills
{
    /// <summary>Throws homing missiles.</summary>
    public abstract class MissileThrower : SkillController
    {
        private const float ThrowDelay = 0.01f;

        /// <param name="hit">The missile's hit, if not the skill's own.</param>
        protected IEnumerator<Wait> Throw(Character target, float minHeight, float curveWidth, bool ricochets = false, DamageInfo? hit = null)
        {
            yield return Wait.Seconds(ThrowDelay);
            if (!target.Exists() || target.IsDead)
                yield break;
            var (startPos, endPos) = (Object.Position, target.Position);
            if (Spawn("EchoStrike_Projectile", startPos, target, angle: SkillManager.CalculateBaseAngle(startPos, endPos))
                ?.Get<EchoStrike_Projectile>() is not { } missile)
                yield break;
            missile.SetParabolaValue(startPos, endPos, target, ParabolaProjectile.GetHeightValue(minHeight, startPos, endPos), curveWidth, ricochets, false);
            if (hit is not null)
                missile.Damage = hit;
        }
    }
}
