namespace Quorvane.Skills;

/// <summary>The skill of a weapon that hovers around its hero.</summary>
public abstract class WeaponSkillController : SkillController;
