namespace Quorvane.SoundMaker;

/// <summary>
/// One wave of a sound, written as "saw 220>440 0.5 0.3 at=0.1 low=3000>500": the wave, its pitch, its decay in seconds, its
/// volume, then any options. An instrument's pitch is a multiple of its note's; the pitch of noise is the frequency above which
/// it is cut off.
/// </summary>
internal sealed record Layer
{
    private const double VibratoSpeed = 5.5;

    public required Wave Wave { get; init; }
    public required Slide Pitch { get; init; }
    public required double DecaySeconds { get; init; }
    public required double Volume { get; init; }

    /// <summary>Whether it keeps sounding while the note is held.</summary>
    public bool IsHeld { get; init; }

    public double Start { get; init; }
    public double Attack { get; init; }
    public Slide? Low { get; init; }
    public Slide? High { get; init; }
    public double Peak { get; init; }
    public double Vibrato { get; init; }

    /// <summary>Where it is heard relative to its part: -1 is left, 1 right. Two similar layers widen the sound.</summary>
    public double Side { get; init; }

    /// <summary>How often a second the loudness flutters, which makes a growl.</summary>
    public double Growl { get; init; }

    public static Layer Read(string text)
    {
        var words = text.Split(' ');
        var options = words.Skip(4).Select(static word => word.Split('=')).ToDictionary(static pair => pair[0], static pair => pair[^1]);
        var (wave, pitch) = (Enum.Parse<Wave>(words[0], ignoreCase: true), Slide.Read(words[1]));
        var layer = new Layer
        {
            Wave = wave,
            Pitch = pitch,
            DecaySeconds = Slide.Number(words[2]),
            Volume = Slide.Number(words[3]),
            IsHeld = options.Remove("held"),
            Start = TakeOption("at", 0),
            Attack = TakeOption("attack", 0.003),
            Peak = TakeOption("peak", 0.7),
            Vibrato = TakeOption("vibrato", 0),
            Growl = TakeOption("growl", 0),
            Side = TakeOption("side", 0),
            Low = options.Remove("low", out var low) ? Slide.Read(low) : wave == Wave.Noise ? pitch : null,
            High = options.Remove("high", out var high) ? Slide.Read(high) : null,
        };
        return options.Count == 0 ? layer : throw new FormatException($"\"{text}\" has an unknown option: {options.First().Key}");

        double TakeOption(string key, double fallback) => options.Remove(key, out var value) ? Slide.Number(value) : fallback;
    }

    public void Render(Track track, double start, double pitch, double heldSeconds, double volume, int seed, double side = 0)
    {
        var gains = track.GainsFor(side + Side);
        heldSeconds = IsHeld ? heldSeconds : 0;
        var oscillator = new Oscillator(Wave, seed);
        var (lowPass, highPass) = (new Filter(isLowPass: true, Peak), new Filter(isLowPass: false));
        var (firstIndex, count) = (track.IndexOf(start + Start), (int)((heldSeconds + DecaySeconds) * Track.Rate));
        for (var i = 0; i < count; i++)
        {
            var (time, progress) = ((double)i / Track.Rate, (double)i / count);
            var sample = oscillator.Next(pitch * Pitch.At(progress) * VibratoAt(time));
            if (Low is { } lowCutoff)
                sample = lowPass.Next(sample, lowCutoff, progress, i);
            if (High is { } highCutoff)
                sample = highPass.Next(sample, highCutoff, progress, i);
            track.Add(firstIndex + i, sample * LoudnessAt(time, heldSeconds) * volume, gains);
        }
    }

    private double LoudnessAt(double time, double heldSeconds)
    {
        var decay = Math.Max(0, 1 - Math.Max(0, time - heldSeconds) / DecaySeconds);
        var growl = Growl > 0 ? 0.6 + 0.4 * Math.Sin(time * Growl * Math.Tau) : 1;
        return Math.Min(1, time / Attack) * decay * decay * growl * Volume / (1 + 0.5 * Math.Min(time, heldSeconds));
    }

    /// <summary>Only long notes get vibrato.</summary>
    private double VibratoAt(double time) =>
        Vibrato > 0 ? 1 + Vibrato * Math.Clamp(time * 4 - 0.6, 0, 1) * Math.Sin(time * VibratoSpeed * Math.Tau) : 1;
}
