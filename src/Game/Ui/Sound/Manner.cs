namespace Quorvane.Ui;

/// <summary>How a recording is played.</summary>
internal sealed record Manner
{
    public static readonly Manner Plain = new();

    /// <summary>A little higher or deeper when it comes again soon.</summary>
    public static readonly Manner Noise = new() { Pitches = [1, 1.05f, 0.96f, 1.02f, 0.94f, 1.07f, 0.98f] };

    /// <summary>A long noise, of which one covers the next.</summary>
    public static readonly Manner Gust = Noise with { Rest = 0.3f, MaxOverlap = 1 };

    public static readonly Manner Chord = new() { IsTuned = true };

    /// <summary>Follows itself as quickly as a wheel turns.</summary>
    public static readonly Manner Ratchet = Chord with { Rest = 0.04f };

    /// <summary>Climbs a scale and down again while it comes again soon.</summary>
    public static readonly Manner Climb = Chord with { Pitches = [1, 9f / 8, 5f / 4, 3f / 2, 5f / 3, 2, 5f / 3, 3f / 2, 5f / 4, 9f / 8] };

    /// <summary>Nobody shall miss it.</summary>
    public static readonly Manner Warning = new() { MusicShare = 0.5f };

    /// <summary>A warning that may be due again and again.</summary>
    public static readonly Manner Alarm = new() { Rest = 5 };

    public static readonly Manner Jingle = Chord with { MusicShare = 0 };

    /// <summary>How high it is each time that it comes again soon.</summary>
    public float[] Pitches { get; private init; } = [1];

    /// <summary>Whether it moves into the key of the music.</summary>
    public bool IsTuned { get; private init; }

    /// <summary>How much of the music is heard meanwhile.</summary>
    public float MusicShare { get; private init; } = 1;

    /// <summary>For so many seconds it isn't heard again.</summary>
    public float Rest { get; private init; } = 0.1f;

    /// <summary>So many may begin together, where a sound may overlap itself.</summary>
    public int MaxOverlap { get; private init; } = 2;
}
