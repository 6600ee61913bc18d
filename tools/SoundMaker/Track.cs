namespace Quorvane.SoundMaker;

/// <summary>
/// Samples to play into, for one ear or for both. What rings on over the end of a loop is heard at its beginning, so it
/// has no seam.
/// </summary>
internal sealed class Track(int length, bool isLoop, bool isStereo = false)
{
    /// <summary>That of Opus, and of the game's mixer.</summary>
    public const int Rate = 48000;

    public int Length => length;
    public bool IsLoop => isLoop;
    public bool IsStereo => isStereo;
    public float[][] Ears { get; } = isStereo ? [new float[length], new float[length]] : [new float[length]];

    public int IndexOf(double seconds) => (int)Math.Round(seconds * Rate);

    /// <summary>How much each ear hears of what stands on a side: -1 is left, 1 right. From everywhere it is equally loud.</summary>
    public double[] SharesOf(double side)
    {
        var angle = (Math.Clamp(side, -1, 1) + 1) * Math.PI / 4;
        return isStereo ? [Math.Cos(angle) * Math.Sqrt(2), Math.Sin(angle) * Math.Sqrt(2)] : [1];
    }

    public void Add(int index, double value, double[] shares)
    {
        if (isLoop)
            index %= length;
        if (index >= length)
            return;
        for (var ear = 0; ear < Ears.Length; ear++)
            Ears[ear][index] += (float)(value * shares[ear]);
    }

    public void Clear() => Array.ForEach(Ears, Array.Clear);

    /// <summary>Ends where nothing is heard any more.</summary>
    public Track WithoutEnd()
    {
        var inaudible = Ears.Max(static ear => ear.Max(Math.Abs)) * 0.002f;
        var end = Ears.Max(ear => Array.FindLastIndex(ear, sample => Math.Abs(sample) > inaudible)) + 1;
        var heard = new Track(end, isLoop, isStereo);
        heard.Add(this);
        return heard;
    }

    /// <summary>Adds another track, later or softer if wanted, or with its sides exchanged.</summary>
    public void Add(Track other, double volume = 1, int delay = 0, bool isMirrored = false)
    {
        if (volume == 0)
            return;
        for (var ear = 0; ear < Ears.Length; ear++)
        {
            var (heard, played) = (Ears[ear], other.Ears[isMirrored ? Ears.Length - 1 - ear : ear]);
            for (var i = 0; i < played.Length; i++)
            {
                var index = isLoop ? (i + delay) % length : i + delay;
                if (index < length)
                    heard[index] += (float)(played[i] * volume);
            }
        }
    }
}
