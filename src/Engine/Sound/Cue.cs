namespace Engine.Sound;

/// <summary>A sound that shall be heard now, and how.</summary>
/// <param name="Name">Its file.</param>
public readonly record struct Cue(string Name)
{
    /// <summary>So many times as high as it was recorded.</summary>
    public float Pitch { get; init; } = 1;

    /// <summary>Whether it also moves into the key of the music. It is recorded in F major.</summary>
    public bool IsTuned { get; init; }

    /// <summary>Seconds until it begins.</summary>
    public float Delay { get; init; }

    /// <summary>How much of the music is heard meanwhile.</summary>
    public float MusicShare { get; init; } = 1;
}
