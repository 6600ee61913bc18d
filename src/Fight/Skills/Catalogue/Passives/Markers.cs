namespace Quorvane;

// Skills without code of their own. The first two are markers that other code checks for.

/// <summary>Projectiles home in on enemies.</summary>
public sealed class GuideProjectile : SkillController;

/// <summary>Thorns hit harder while their owner is shielded.</summary>
public sealed class ThornsShield : SkillController;

public sealed class EchoingSkill : PassiveStatApplier;
