namespace Quorvane.SoundMaker;

/// <summary>Waves, and noise that a filter makes duller. The noise is the same in every build.</summary>
internal sealed class Voice(string wave, int seed = 1)
{
    private readonly Random _random = new(seed);
    private double _phase;
    private double _dull;

    /// <summary>The next sample at a frequency; for noise that is where the filter begins.</summary>
    public float Next(double frequency)
    {
        _phase = (_phase + frequency / WaveFile.Rate) % 1;
        if (wave == "noise")
        {
            _dull += (_random.NextDouble() * 2 - 1 - _dull) * (1 - Math.Exp(-2 * Math.PI * frequency / WaveFile.Rate));
            return (float)(_dull * 1.6);
        }
        return (float)(wave switch
        {
            "square" => _phase < 0.5 ? 0.6 : -0.6,
            "saw" => (_phase * 2 - 1) * 0.7,
            "triangle" => Math.Abs(_phase * 4 - 2) - 1,
            "bell" => Math.Sin(_phase * Math.Tau) * 0.7 + Math.Sin(_phase * Math.Tau * 3) * 0.2 + Math.Sin(_phase * Math.Tau * 7) * 0.1,
            "organ" => Math.Sin(_phase * Math.Tau) * 0.6 + Math.Sin(_phase * Math.Tau * 2) * 0.25 + Math.Sin(_phase * Math.Tau * 4) * 0.15,
            _ => Math.Sin(_phase * Math.Tau),
        });
    }
}
