namespace Quorvane.Progression;

/// <summary>A footman's stats in the chapter's first wave. All other monsters are scaled in proportion.</summary>
public sealed record ChapterStrength
{
    /// <summary>The chapter, from 0.</summary>
    public int Key { get; init; }

    public float Attack { get; init; }
    public float Hp { get; init; }

    /// <summary>Also shown as the recommended penetration.</summary>
    public float Defence { get; init; }
}
