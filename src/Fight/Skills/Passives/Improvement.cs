namespace Quorvane.Skills;

/// <summary>Only makes another skill better. What strengthens its owner's skills strengthens that one, not this.</summary>
public abstract class Improvement : SkillController;
