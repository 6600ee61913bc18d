namespace Quorvane.SoundMaker;

internal enum Wave
{
    Sine,
    Triangle,
    Square,

    /// <summary>Thinner than a square, like a reed.</summary>
    Pulse,

    Saw,
    Noise,

    /// <summary>Struck metal.</summary>
    Bell,

    /// <summary>A struck bar of wood.</summary>
    Wood,
}

/// <summary>One running wave. Its noise is the same in every build.</summary>
internal sealed class Oscillator(Wave wave, int seed)
{
    private readonly Random _random = new(seed);
    private double _cycles;
    private double _time;

    public double Next(double frequency)
    {
        var step = frequency / Track.Rate;
        _cycles += step;
        _time += 1.0 / Track.Rate;
        var phase = _cycles - Math.Floor(_cycles);
        return wave switch
        {
            Wave.Sine => Sine(_cycles),
            Wave.Triangle => 1 - Math.Abs(phase * 4 - 2),
            Wave.Square => 0.6 * (Saw(phase, step) - Saw((phase + 0.5) % 1, step)),
            Wave.Pulse => 0.6 * (Saw(phase, step) - Saw((phase + 0.25) % 1, step)),
            Wave.Saw => 0.7 * Saw(phase, step),
            Wave.Noise => _random.NextDouble() * 2 - 1,
            Wave.Bell => Struck(frequency, 3.5, 1.8, 5),
            _ => Struck(frequency, 4, 1.1, 28),
        };
    }

    private static double Sine(double cycles) => Math.Sin(cycles * Math.Tau);

    /// <summary>The jump of a saw is rounded, or high notes would whistle.</summary>
    private static double Saw(double phase, double step)
    {
        var value = phase * 2 - 1;
        var (after, before) = (1 - phase / step, 1 - (1 - phase) / step);
        return after > 0 ? value + after * after : before > 0 ? value - before * before : value;
    }

    /// <summary>A second wave modulates the first, less and less, as struck things lose their brightness.</summary>
    private double Struck(double frequency, double ratio, double depth, double depthDecay)
    {
        // High notes are modulated less, or their overtones would alias.
        var maxDepth = (Track.Rate / 2 / frequency - 1) / ratio - 1;
        return Math.Sin(_cycles * Math.Tau + Math.Clamp(maxDepth, 0, depth) * Math.Exp(-_time * depthDecay) * Sine(_cycles * ratio));
    }
}
