namespace Engine.Sound;

/// <summary>Plays sounds and music by name.</summary>
public interface IMixer
{
    /// <summary>The looping music. Another name fades it out before the new piece begins; an empty one ends it.</summary>
    string Music { get; set; }

    /// <summary>
    /// Replaces the music for one round after every three, so that nobody tires of it. Music that always starts over, such as a
    /// boss's, is never interrupted.
    /// </summary>
    string Interlude { get; set; }

    /// <summary>Whether the music's rhythm section joins in, if it has one: the file of the same name plus "_Rhythm".</summary>
    bool PlaysRhythm { get; set; }

    void Play(Cue cue);
}
