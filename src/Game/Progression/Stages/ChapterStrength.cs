namespace Quorvane.Progression;

/// <summary>What a footman of a chapter has in its first wave. Everybody else who comes there is as much stronger as his kind is.</summary>
public sealed record ChapterStrength
{
    /// <summary>The chapter, from 0.</summary>
    public int Key { get; init; }

    public float Attack { get; init; }
    public float Hp { get; init; }

    /// <summary>As much penetration is advised to the player.</summary>
    public float Defence { get; init; }
}
