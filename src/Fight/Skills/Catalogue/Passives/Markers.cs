namespace Quorvane;

// Skills that others ask for by name.

/// <summary>Projectiles look for their targets themselves.</summary>
public sealed class GuideProjectile : SkillController;

/// <summary>Thorns hit harder while their owner is shielded.</summary>
public sealed class ThornsShield : SkillController;

public sealed class EchoingSkill : PassiveStatApplier;
