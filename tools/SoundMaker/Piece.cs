namespace Quorvane.SoundMaker;

/// <summary>A piece of music that repeats for ever.</summary>
internal sealed record Piece
{
    private const int BeatsPerBar = 4;
    private const int BarsPerSection = 8;

    /// <summary>How loud a note between the beats is.</summary>
    private const double OffBeatVolume = 0.8;

    public required int Tempo { get; init; }
    public required string Scale { get; init; }

    /// <summary>How late the notes between two beats come: 0 suits a march, 0.3 a dance.</summary>
    public double Swing { get; init; }

    public required string Chords { get; init; }
    public required string Band { get; init; }

    /// <summary>The band that joins in when a fight begins.</summary>
    public string? Rhythm { get; init; }

    /// <summary>Whether it always starts from the beginning; others go on where they were left.</summary>
    public bool BeginsAnew { get; init; }

    /// <summary>The instrument or melodies of each role in the band, such as the lead.</summary>
    public Dictionary<string, string> Cast { get; init; } = [];

    /// <summary>Rounded, so that bands playing together never drift apart, and a section fills whole packets of its file.</summary>
    private int BarLength => Track.Rate * 60 * BeatsPerBar / Tempo / BarStep * BarStep;

    /// <summary>By how many half steps a fanfare in F major rises to suit this piece.</summary>
    public int FanfareRise => SoundMaker.Scale.Read(Scale).FanfareRise;

    private const int BarStep = MusicFile.PacketLength / BarsPerSection;

    public Track Render(Score score, Band band)
    {
        var chords = Score.Join(score.Chords, Chords);
        var lines = Array.ConvertAll(band.Parts,
            part => part.Melody is { } role ? Score.Join(score.Melodies, Cast[role]) : new Line((part.Pattern ?? part.Drums)!));
        var bars = lines.Append(chords).Max(static line => line.Bars);
        Track Silence() => new(bars * BarLength, isLoop: true, isStereo: true);
        var (music, reverbInput, track) = (Silence(), Silence(), Silence());
        for (var i = 0; i < lines.Length; i++)
        {
            var part = band.Parts[i];
            track.Clear();
            for (var bar = 0; bar < bars; bar += lines[i].Bars)
                RenderPart(score, part, lines[i], chords, bar, track);
            music.Add(track);
            music.Add(track, part.Echo, BarLength * 3 / 16, isMirrored: true);
            reverbInput.Add(track, part.Room);
        }
        music.Add(Reverb.EchoesOf(reverbInput));
        Mastering.Finish(music, band.Loudness);
        return music;
    }

    private void RenderPart(Score score, Part part, Line line, Line chords, int bar, Track track)
    {
        foreach (var note in line.Notes)
        {
            if (part.Sections is { } sections && sections[(bar + (int)note.Start) / BarsPerSection % sections.Length] == '.')
                continue;
            var (start, end) = (TimeOf(bar + note.Start), TimeOf(bar + note.Start + note.Length));
            var volume = part.Volume * (note.Start * BeatsPerBar % 1 == 0 ? 1 : OffBeatVolume);
            var pitch = part.Drums is null ? SoundMaker.Scale.Frequency(KeyOf(part, note.Name, chords.NameAt(bar + note.Start))) : 1;
            var instrument = part.Drums is null ? Cast.GetValueOrDefault(part.Plays, part.Plays) : note.Name;
            foreach (var layer in score.Instruments[instrument])
                Layer.Read(layer).Render(track, start, pitch, (end - start) * 0.95, volume, seed: (int)(note.Start * 64) + 1, part.Side);
        }
    }

    private int KeyOf(Part part, string note, string chord)
    {
        var scale = SoundMaker.Scale.Read(Scale);
        var (degree, octaves, halfSteps) = Line.Read(note);
        var root = int.Parse(chord);
        degree += part.Pattern is null ? part.Above : root - 1;
        // A third above the chord's fifth lies outside of it, a fourth above is its root.
        if (part.Above == 2 && (degree - root + 7) % 7 == 6)
            degree++;
        var key = scale.KeyOf(degree, part.Octave) + 12 * octaves + halfSteps;
        var lowest = 12 * (part.Octave + 1);
        return part.IsClose ? lowest + (key - lowest + 12) % 12 : key;
    }

    private double TimeOf(double bar)
    {
        var beat = Math.Floor(bar * BeatsPerBar);
        var fraction = bar * BeatsPerBar - beat;
        var swung = fraction < 0.5 ? fraction * (1 + Swing) : 1 - (1 - fraction) * (1 - Swing);
        return (beat + swung) * BarLength / BeatsPerBar / Track.Rate;
    }
}
