namespace Quorvane.Ui;

/// <summary>How a recording is played.</summary>
internal sealed record PlaybackStyle
{
    public static readonly PlaybackStyle Plain = new();

    /// <summary>Varies its pitch a little when repeated soon.</summary>
    public static readonly PlaybackStyle Noise = new() { Pitches = [1, 1.05f, 0.96f, 1.02f, 0.94f, 1.07f, 0.98f] };

    /// <summary>A long noise that would drown its repeats.</summary>
    public static readonly PlaybackStyle Gust = Noise with { MinInterval = 0.3f, MaxOverlap = 1 };

    public static readonly PlaybackStyle Chord = new() { IsTuned = true };

    /// <summary>Repeats fast enough for a spinning wheel.</summary>
    public static readonly PlaybackStyle Ratchet = Chord with { MinInterval = 0.04f };

    /// <summary>Goes up and down a scale when repeated soon.</summary>
    public static readonly PlaybackStyle Climb = Chord with { Pitches = [1, 9f / 8, 5f / 4, 3f / 2, 5f / 3, 2, 5f / 3, 3f / 2, 5f / 4, 9f / 8] };

    /// <summary>Must not be missed.</summary>
    public static readonly PlaybackStyle Warning = new() { MusicShare = 0.5f };

    /// <summary>A warning whose cause may keep recurring, so it repeats less often.</summary>
    public static readonly PlaybackStyle Alarm = new() { MinInterval = 5 };

    public static readonly PlaybackStyle Jingle = Chord with { MusicShare = 0 };

    /// <summary>The pitch of each quick repeat, in turn.</summary>
    public float[] Pitches { get; private init; } = [1];

    /// <summary>Whether it is tuned to the music's key.</summary>
    public bool IsTuned { get; private init; }

    /// <summary>The music's volume meanwhile, up to 1.</summary>
    public float MusicShare { get; private init; } = 1;

    /// <summary>Seconds before it may play again.</summary>
    public float MinInterval { get; private init; } = 0.1f;

    /// <summary>How many may start together, if the sound may overlap itself.</summary>
    public int MaxOverlap { get; private init; } = 2;
}
