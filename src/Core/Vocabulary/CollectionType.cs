namespace Quorvane.Core;

/// <summary>What a codex collection gathers.</summary>
public enum CollectionType
{
    Equipment = 0,
    Skill = 1,
    Monster = 2,
}
