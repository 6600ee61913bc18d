namespace Engine.Sound;

/// <summary>Plays sounds and music by name.</summary>
public interface IMixer
{
    /// <summary>The music that plays for ever; another name lets it fade away before that piece begins, an empty one ends it.</summary>
    string Music { get; set; }

    /// <summary>
    /// Takes the place of the music for one round whenever that has come round three times, so that nobody tires of it. Music
    /// that begins anew, as for a boss, is never interrupted.
    /// </summary>
    string Interlude { get; set; }

    /// <summary>Whether the music's drums join in, where it has any: the file named like it with "_Drive" at the end.</summary>
    bool IsMusicDriven { get; set; }

    void Play(Cue cue);
}
