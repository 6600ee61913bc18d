namespace Quorvane.Skills;

/// <summary>Only improves another skill. Bonuses to its owner's skills apply to that one, not to this.</summary>
public abstract class Improvement : SkillController;
