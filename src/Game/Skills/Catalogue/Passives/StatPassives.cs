/*
 * Gives each purely numerical passive its own type. No class here has a body: Passive_StatApplyer
 * does all the work, and the classes differ in nothing but their names. A change to that base
 * therefore reaches all of them, along with the elemental damage passives and the increase and
 * speed skills of the spirit stones. A passive that must also react to hits or frames needs
 * overrides, as in HeavyBlow, which has the same base.
 */
namespace Quorvane;

// Skills that are nothing but the stats of their rows.

public sealed class IncreaseAttack_1 : Passive_StatApplyer;
public sealed class IncreaseAttack_2 : Passive_StatApplyer;
public sealed class IncreaseAttack_3 : Passive_StatApplyer;
public sealed class IncreaseAttack_4 : Passive_StatApplyer;

/// <summary>
/// A family apart from AttackSpeed and SkillAttackSpeed further down; none of them derives from
/// another.
/// </summary>
public sealed class IncreaseAttackSpeed_1 : Passive_StatApplyer;
public sealed class IncreaseAttackSpeed_2 : Passive_StatApplyer;
public sealed class IncreaseAttackSpeed_3 : Passive_StatApplyer;
public sealed class IncreaseAttackSpeed_4 : Passive_StatApplyer;

public sealed class IncreaseCounter_1 : Passive_StatApplyer;
public sealed class IncreaseCounter_2 : Passive_StatApplyer;
public sealed class IncreaseCounter_3 : Passive_StatApplyer;
public sealed class IncreaseCounter_4 : Passive_StatApplyer;

public sealed class IncreaseCritical_1 : Passive_StatApplyer;
public sealed class IncreaseCritical_2 : Passive_StatApplyer;
public sealed class IncreaseCritical_3 : Passive_StatApplyer;
public sealed class IncreaseCritical_4 : Passive_StatApplyer;

public sealed class IncreaseDuration_1 : Passive_StatApplyer;
public sealed class IncreaseDuration_2 : Passive_StatApplyer;
public sealed class IncreaseDuration_3 : Passive_StatApplyer;
public sealed class IncreaseDuration_4 : Passive_StatApplyer;

public sealed class IncreaseEvade_1 : Passive_StatApplyer;
public sealed class IncreaseEvade_2 : Passive_StatApplyer;
public sealed class IncreaseEvade_3 : Passive_StatApplyer;
public sealed class IncreaseEvade_4 : Passive_StatApplyer;

public sealed class IncreaseHp_1 : Passive_StatApplyer;
public sealed class IncreaseHp_2 : Passive_StatApplyer;
public sealed class IncreaseHp_3 : Passive_StatApplyer;
public sealed class IncreaseHp_4 : Passive_StatApplyer;

/// <summary>
/// The passives from here on have no numbered variants. Being sealed like the rest, they cannot
/// serve as a base for a stronger version, which would need a class of its own.
/// </summary>
public sealed class Agility : Passive_StatApplyer;
public sealed class Armory : Passive_StatApplyer;
public sealed class AttackSpeed : Passive_StatApplyer;
public sealed class ColdMind : Passive_StatApplyer;
public sealed class Conscription : Passive_StatApplyer;
public sealed class CriticalChance : Passive_StatApplyer;
/// <summary>
/// Takes its stats from the base class, unlike AbsoluteCritical, which names the critical damage
/// stat in its own code.
/// </summary>
public sealed class CriticalDamage : Passive_StatApplyer;
public sealed class Diffusion : Passive_StatApplyer;
/// <summary>
/// MOD_DoubleAttack is a different type with another base, so finding one of them on a hero says
/// nothing about the other.
/// </summary>
public sealed class DoubleAttack : Passive_StatApplyer;
public sealed class DuplicateSkill : Passive_StatApplyer;
public sealed class Evasion : Passive_StatApplyer;
/// <summary>
/// The spelling is part of the type's name, so references must match it letter by letter.
/// </summary>
public sealed class Exprience : Passive_StatApplyer;
public sealed class Forge : Passive_StatApplyer;
public sealed class GainEXP : Passive_StatApplyer;
public sealed class GiantSlayer : Passive_StatApplyer;
public sealed class GlassCannon : Passive_StatApplyer;
public sealed class Growth : Passive_StatApplyer;
public sealed class HitBlock : Passive_StatApplyer;
public sealed class HugeAttack : Passive_StatApplyer;
/// <summary>
/// The boosts named Major, Medium and Minor are siblings, not steps of one class; nothing here
/// makes one replace another.
/// </summary>
public sealed class MajorAttackBoost : Passive_StatApplyer;
public sealed class MajorHPBoost : Passive_StatApplyer;
public sealed class Mastery : Passive_StatApplyer;
public sealed class MediumAttackBoost : Passive_StatApplyer;
public sealed class MediumHPBoost : Passive_StatApplyer;
public sealed class MinorAttackBoost : Passive_StatApplyer;
public sealed class MinorHPBoost : Passive_StatApplyer;
public sealed class ProjectileFlatSkill : Passive_StatApplyer;
public sealed class ProjectileIncrease : Passive_StatApplyer;
public sealed class ProjectilePierceIncrease : Passive_StatApplyer;
public sealed class ProjectileRicochetIncrease : Passive_StatApplyer;
public sealed class Purist : Passive_StatApplyer;
public sealed class Resonance : Passive_StatApplyer;
public sealed class SecondWind : Passive_StatApplyer;
public sealed class ShieldBreaker : Passive_StatApplyer;
public sealed class SkillAggregation : Passive_StatApplyer;
/// <summary>
/// Separate from AttackSpeed above, just as StatType keeps the speed of skills and weapons apart.
/// </summary>
public sealed class SkillAttackSpeed : Passive_StatApplyer;
public sealed class SkillDuration : Passive_StatApplyer;
public sealed class SkillRampage : Passive_StatApplyer;
public sealed class SkillSize : Passive_StatApplyer;
public sealed class SpiritCaller : Passive_StatApplyer;
public sealed class TriggerChance : Passive_StatApplyer;
public sealed class TrinityForce : Passive_StatApplyer;
