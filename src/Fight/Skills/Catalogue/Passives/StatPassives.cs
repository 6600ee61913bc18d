namespace Quorvane;

// Skills that only apply the stats of their rows.

public sealed class IncreaseAttack_1 : PassiveStatApplier;
public sealed class IncreaseAttack_2 : PassiveStatApplier;
public sealed class IncreaseAttack_3 : PassiveStatApplier;
public sealed class IncreaseAttack_4 : PassiveStatApplier;

public sealed class IncreaseAttackSpeed_1 : PassiveStatApplier;
public sealed class IncreaseAttackSpeed_2 : PassiveStatApplier;
public sealed class IncreaseAttackSpeed_3 : PassiveStatApplier;
public sealed class IncreaseAttackSpeed_4 : PassiveStatApplier;

public sealed class IncreaseCounter_1 : PassiveStatApplier;
public sealed class IncreaseCounter_2 : PassiveStatApplier;
public sealed class IncreaseCounter_3 : PassiveStatApplier;
public sealed class IncreaseCounter_4 : PassiveStatApplier;

public sealed class IncreaseCritical_1 : PassiveStatApplier;
public sealed class IncreaseCritical_2 : PassiveStatApplier;
public sealed class IncreaseCritical_3 : PassiveStatApplier;
public sealed class IncreaseCritical_4 : PassiveStatApplier;

public sealed class IncreaseDuration_1 : PassiveStatApplier;
public sealed class IncreaseDuration_2 : PassiveStatApplier;
public sealed class IncreaseDuration_3 : PassiveStatApplier;
public sealed class IncreaseDuration_4 : PassiveStatApplier;

public sealed class IncreaseEvade_1 : PassiveStatApplier;
public sealed class IncreaseEvade_2 : PassiveStatApplier;
public sealed class IncreaseEvade_3 : PassiveStatApplier;
public sealed class IncreaseEvade_4 : PassiveStatApplier;

public sealed class IncreaseHp_1 : PassiveStatApplier;
public sealed class IncreaseHp_2 : PassiveStatApplier;
public sealed class IncreaseHp_3 : PassiveStatApplier;
public sealed class IncreaseHp_4 : PassiveStatApplier;

public sealed class Agility : PassiveStatApplier;
public sealed class Armory : PassiveStatApplier;
public sealed class AttackSpeed : PassiveStatApplier;
public sealed class ColdMind : PassiveStatApplier;
public sealed class Conscription : PassiveStatApplier;
public sealed class CriticalChance : PassiveStatApplier;
public sealed class CriticalDamage : PassiveStatApplier;
public sealed class Diffusion : PassiveStatApplier;
public sealed class DoubleAttack : PassiveStatApplier;
public sealed class DuplicateSkill : PassiveStatApplier;
public sealed class Evasion : PassiveStatApplier;
public sealed class Exprience : PassiveStatApplier;
public sealed class Forge : PassiveStatApplier;
public sealed class GainEXP : PassiveStatApplier;
public sealed class GiantSlayer : PassiveStatApplier;
public sealed class GlassCannon : PassiveStatApplier;
public sealed class HugeAttack : PassiveStatApplier;
public sealed class MajorAttackBoost : PassiveStatApplier;
public sealed class MajorHPBoost : PassiveStatApplier;
public sealed class Mastery : PassiveStatApplier;
public sealed class MediumAttackBoost : PassiveStatApplier;
public sealed class MediumHPBoost : PassiveStatApplier;
public sealed class MinorAttackBoost : PassiveStatApplier;
public sealed class MinorHPBoost : PassiveStatApplier;
public sealed class ProjectileFlatSkill : PassiveStatApplier;
public sealed class ProjectileIncrease : PassiveStatApplier;
public sealed class ProjectilePierceIncrease : PassiveStatApplier;
public sealed class ProjectileRicochetIncrease : PassiveStatApplier;
public sealed class Purist : PassiveStatApplier;
public sealed class Resonance : PassiveStatApplier;
public sealed class SecondWind : PassiveStatApplier;
public sealed class ShieldBreaker : PassiveStatApplier;
public sealed class SkillAggregation : PassiveStatApplier;
public sealed class SkillAttackSpeed : PassiveStatApplier;
public sealed class SkillDuration : PassiveStatApplier;
public sealed class SkillRampage : PassiveStatApplier;
public sealed class SkillSize : PassiveStatApplier;
public sealed class SpiritCaller : PassiveStatApplier;
public sealed class TriggerChance : PassiveStatApplier;
public sealed class TrinityForce : PassiveStatApplier;
