namespace Quorvane.Core;

/// <summary>The element of a skill.</summary>
public enum SkillAttribute
{
    None = -1,
    Fire = 0,
    Ice = 1,
    Lightning = 2,
    Wind = 3,
    Light = 4,
    Dark = 5,
}
