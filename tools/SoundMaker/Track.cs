namespace Quorvane.SoundMaker;

/// <summary>Samples to render into, mono or stereo. What rings on past the end of a loop is heard at its beginning, so it has no seam.</summary>
internal sealed class Track(int length, bool isLoop, bool isStereo = false)
{
    /// <summary>As in Opus and the game's mixer.</summary>
    public const int Rate = 48000;

    public int Length => length;
    public bool IsLoop => isLoop;
    public bool IsStereo => isStereo;
    public float[][] Channels { get; } = isStereo ? [new float[length], new float[length]] : [new float[length]];

    public int IndexOf(double seconds) => (int)Math.Round(seconds * Rate);

    /// <summary>Each channel's share of a sound from this side: -1 is left, 1 right. It is equally loud from everywhere.</summary>
    public double[] GainsFor(double side)
    {
        var angle = (Math.Clamp(side, -1, 1) + 1) * Math.PI / 4;
        return isStereo ? [Math.Cos(angle) * Math.Sqrt(2), Math.Sin(angle) * Math.Sqrt(2)] : [1];
    }

    public void Add(int index, double value, double[] gains)
    {
        if (isLoop)
            index %= length;
        if (index >= length)
            return;
        for (var channel = 0; channel < Channels.Length; channel++)
            Channels[channel][index] += (float)(value * gains[channel]);
    }

    public void Clear() => Array.ForEach(Channels, Array.Clear);

    /// <summary>Cuts off the inaudible end.</summary>
    public Track Trimmed()
    {
        var threshold = Channels.Max(static channel => channel.Max(Math.Abs)) * 0.002f;
        var end = Channels.Max(channel => Array.FindLastIndex(channel, sample => Math.Abs(sample) > threshold)) + 1;
        var trimmed = new Track(end, isLoop, isStereo);
        trimmed.Add(this);
        return trimmed;
    }

    /// <summary>Adds another track, optionally softer, later or with its sides swapped.</summary>
    public void Add(Track other, double volume = 1, int delay = 0, bool isMirrored = false)
    {
        if (volume == 0)
            return;
        for (var channel = 0; channel < Channels.Length; channel++)
        {
            var (target, source) = (Channels[channel], other.Channels[isMirrored ? Channels.Length - 1 - channel : channel]);
            for (var i = 0; i < source.Length; i++)
            {
                var index = isLoop ? (i + delay) % length : i + delay;
                if (index < length)
                    target[index] += (float)(source[i] * volume);
            }
        }
    }
}
