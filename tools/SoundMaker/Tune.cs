namespace Quorvane.SoundMaker;

/// <summary>
/// A piece of music that repeats. Bars have eight steps, written with blanks between them: a note begins, "-" holds it, "."
/// is silence. The bass and the accompaniment are written once, as steps of each bar's chord.
/// </summary>
internal sealed record Tune
{
    private const int Steps = 8;

    public required int Tempo { get; init; }
    public required string Lead { get; init; }

    /// <summary>One chord a bar: C, Am, G7.</summary>
    public required string Chords { get; init; }

    /// <summary>One line a bar.</summary>
    public required string[] Melody { get; init; }

    /// <summary>1 is the chord's root, 3 its second and 5 its third note, 8 the root above.</summary>
    public required string Bass { get; init; }

    /// <summary>"x" where the chord sounds.</summary>
    public required string Chop { get; init; }

    /// <summary>k: drum, s: snare, h: cymbal.</summary>
    public required string Drums { get; init; }

    private int StepLength => WaveFile.Rate * 30 / Tempo;

    public float[] Play()
    {
        var chords = Chords.Split(' ').Select(Chord.Read).ToArray();
        var samples = new float[chords.Length * Steps * StepLength];
        var melody = Melody.SelectMany(static bar => bar.Split(' ')).ToArray();
        foreach (var (at, length, note) in Notes(melody))
        {
            Add(samples, at, length + 0.6f, Lead, Pitch.Read(note), 0.26f, vibrato: length >= 3);
            // An echo makes the room larger.
            Add(samples, at + 3, length + 0.6f, Lead, Pitch.Read(note), 0.07f);
        }
        for (var bar = 0; bar < chords.Length; bar++)
            Accompany(samples, bar * Steps, chords[bar]);
        return samples;
    }

    private void Accompany(float[] samples, int first, Chord chord)
    {
        foreach (var (at, length, step) in Notes(Bass.Split(' ')))
            Add(samples, first + at, length + 0.2f, "triangle", chord.Bass(step[0] - '0'), 0.34f);
        for (var i = 0; i < Steps; i++)
        {
            if (Chop[i] == 'x')
            {
                foreach (var pitch in chord.Notes)
                    Add(samples, first + i, 1.6f, "organ", pitch, 0.055f);
            }
            AddDrum(samples, first + i, Drums[i]);
        }
    }

    private void AddDrum(float[] samples, int step, char drum)
    {
        var (wave, from, to, seconds, volume) = drum switch
        {
            'k' => ("sine", 130.0, 42.0, 0.2f, 0.5f),
            's' => ("noise", 6000.0, 2500.0, 0.13f, 0.16f),
            'h' => ("noise", 14000.0, 14000.0, 0.04f, 0.06f),
            _ => ("", 0, 0, 0, 0),
        };
        var (voice, count) = (new Voice(wave, step + 7), (int)(seconds * WaveFile.Rate));
        for (var i = 0; i < count; i++)
        {
            var way = (float)i / count;
            samples[(step * StepLength + i) % samples.Length] += voice.Next(from * Math.Pow(to / from, way)) * (1 - way) * (1 - way) * volume;
        }
    }

    /// <summary>What rings on over the end is heard at the beginning, so that the repeat has no seam.</summary>
    private void Add(float[] samples, int step, float steps, string wave, double pitch, float volume, bool vibrato = false)
    {
        var (voice, count, attack) = (new Voice(wave), (int)(steps * StepLength), 0.008f * WaveFile.Rate);
        for (var i = 0; i < count; i++)
        {
            var way = (float)i / count;
            var sway = vibrato ? 1 + 0.006 * way * Math.Sin(i * 34.0 / WaveFile.Rate) : 1;
            samples[(step * StepLength + i) % samples.Length] += voice.Next(pitch * sway) * Math.Min(1, i / attack) * MathF.Pow(1 - way, 1.4f) * volume;
        }
    }

    private static IEnumerable<(int At, int Length, string Note)> Notes(string[] steps)
    {
        for (var at = 0; at < steps.Length; at++)
        {
            if (steps[at] is "-" or ".")
                continue;
            var end = at + 1;
            while (end < steps.Length && steps[end] == "-")
                end++;
            yield return (at, end - at, steps[at]);
        }
    }
}
