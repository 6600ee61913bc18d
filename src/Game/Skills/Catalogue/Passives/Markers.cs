namespace Quorvane;

// Skills that others ask for by name.

/// <summary>Projectiles look for their targets themselves.</summary>
public sealed class GuideProjectile : SkillController;
