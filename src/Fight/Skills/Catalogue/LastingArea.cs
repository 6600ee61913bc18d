namespace Quorvane.Skills;

/// <summary>An <see cref="AreaDotSkill"/> with nothing of its own.</summary>
public sealed class LastingArea : AreaDotSkill;
