namespace Quorvane.Skills;

/// <summary>Damages everyone in its area at intervals.</summary>
public class LastingArea : AreaDotSkill;
