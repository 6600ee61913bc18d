namespace Quorvane.SoundMaker;

/// <summary>What one player of a band does: a melody, a pattern that follows the chords, or drums.</summary>
internal sealed record Part
{
    /// <summary>The instrument; drums name theirs beat by beat.</summary>
    public string Plays { get; init; } = "";

    public required double Volume { get; init; }
    public int Octave { get; init; } = 4;

    /// <summary>The role that <see cref="Piece.Cast"/> fills.</summary>
    public string? Melody { get; init; }

    /// <summary>Plays the melody this many degrees higher.</summary>
    public int Above { get; init; }

    /// <summary>A line whose notes count from the root of the chord.</summary>
    public string? Pattern { get; init; }

    /// <summary>Keeps a chord's notes within one octave, so that chords flow into each other.</summary>
    public bool IsClose { get; init; }

    public string? Drums { get; init; }

    /// <summary>One mark for each section: "x" where it plays, "." where it rests. Without any it always plays.</summary>
    public string? Sections { get; init; }

    /// <summary>Where it is heard: -1 is left, 1 right.</summary>
    public double Side { get; init; }

    public double Room { get; init; }
    public double Echo { get; init; }
}

/// <summary>Players, and how loud they are together, in decibels.</summary>
internal sealed record Band(double Loudness, Part[] Parts);
