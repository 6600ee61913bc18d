namespace Quorvane.SoundMaker;

/// <summary>A low-pass or high-pass filter with a sliding cutoff.</summary>
internal sealed class Filter(bool keepsLow, double peak = 0.7)
{
    /// <summary>Samples between updates of the cutoff, which slides slowly.</summary>
    private const int Pace = 16;

    private readonly double _damping = 1 / peak;
    private double _band;
    private double _low;
    private double _first;
    private double _second;
    private double _third;

    public double Next(double sample, Slide frequency, double progress, int index)
    {
        if (index % Pace == 0)
            Tune(Math.Min(frequency.At(progress), Track.Rate * 0.45));
        var rest = sample - _low;
        var band = _first * _band + _second * rest;
        var low = _low + _second * _band + _third * rest;
        _band = 2 * band - _band;
        _low = 2 * low - _low;
        return keepsLow ? low : sample - _damping * band - low;
    }

    private void Tune(double frequency)
    {
        var pull = Math.Tan(Math.PI * frequency / Track.Rate);
        _first = 1 / (1 + pull * (pull + _damping));
        _second = pull * _first;
        _third = pull * _second;
    }
}
