namespace Quorvane.SoundMaker;

/// <summary>Samples to play into. What rings on over the end of a loop is heard at its beginning, so it has no seam.</summary>
internal sealed class Track(int rate, int length, bool isLoop)
{
    public int Rate => rate;
    public bool IsLoop => isLoop;
    public float[] Samples { get; } = new float[length];

    public int IndexOf(double seconds) => (int)Math.Round(seconds * rate);

    public void Add(int index, double value)
    {
        if (isLoop)
            index %= length;
        if (index < length)
            Samples[index] += (float)value;
    }

    /// <summary>Ends where nothing is heard any more.</summary>
    public Track WithoutEnd()
    {
        var inaudible = Samples.Max(Math.Abs) * 0.002f;
        var heard = new Track(rate, Array.FindLastIndex(Samples, sample => Math.Abs(sample) > inaudible) + 1, isLoop);
        heard.Add(this);
        return heard;
    }

    /// <summary>Adds another track, later or softer if wanted.</summary>
    public void Add(Track other, double volume = 1, int delay = 0)
    {
        if (volume == 0)
            return;
        for (var i = 0; i < other.Samples.Length; i++)
            Add(i + delay, other.Samples[i] * volume);
    }
}
