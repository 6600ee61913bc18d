namespace Engine.Sound;

/// <summary>A sound to play now, and how.</summary>
/// <param name="Name">Its file.</param>
public readonly record struct Cue(string Name)
{
    /// <summary>A factor on the recorded pitch.</summary>
    public float Pitch { get; init; } = 1;

    /// <summary>Whether it is transposed from F major to the key of the music.</summary>
    public bool IsTuned { get; init; }

    /// <summary>Seconds until it begins.</summary>
    public float Delay { get; init; }

    /// <summary>How much of the music is heard meanwhile.</summary>
    public float MusicShare { get; init; } = 1;
}
