namespace Engine.Sound;

/// <summary>Plays sounds and music by name.</summary>
public interface IMixer
{
    float EffectVolume { get; set; }
    float MusicVolume { get; set; }

    /// <summary>The music that plays for ever; another name lets it fade into that piece, an empty one ends it.</summary>
    string Music { get; set; }

    /// <summary>Whether the music's drums join in, where it has any: the file named like it with "_Drive" at the end.</summary>
    bool IsMusicDriven { get; set; }

    /// <param name="isVaried">Whether it sounds a little higher or deeper each time, as hits do.</param>
    void Play(string name, float volume = 1, bool isVaried = false);
}
