namespace Quorvane.SoundMaker;

/// <summary>A low-pass or high-pass filter with a sliding cutoff.</summary>
internal sealed class Filter(bool isLowPass, double peak = 0.7)
{
    /// <summary>Samples between updates of the cutoff, which slides slowly.</summary>
    private const int UpdateInterval = 16;

    private readonly double _damping = 1 / peak;
    private double _band;
    private double _low;
    private double _a1;
    private double _a2;
    private double _a3;

    public double Next(double sample, Slide frequency, double progress, int index)
    {
        if (index % UpdateInterval == 0)
            Tune(Math.Min(frequency.At(progress), Track.Rate * 0.45));
        var difference = sample - _low;
        var band = _a1 * _band + _a2 * difference;
        var low = _low + _a2 * _band + _a3 * difference;
        _band = 2 * band - _band;
        _low = 2 * low - _low;
        return isLowPass ? low : sample - _damping * band - low;
    }

    private void Tune(double frequency)
    {
        var warpedCutoff = Math.Tan(Math.PI * frequency / Track.Rate);
        _a1 = 1 / (1 + warpedCutoff * (warpedCutoff + _damping));
        _a2 = warpedCutoff * _a1;
        _a3 = warpedCutoff * _a2;
    }
}
