using System.Runtime.InteropServices;

namespace Engine.Sound;

/// <summary>A short sound in memory: samples of one channel, at the rate of its file.</summary>
internal sealed class Samples(short[] values, int rate)
{
    private static readonly Samples Silence = new([], Mixer.Rate);

    public int Length => values.Length;

    /// <summary>How far to advance here for each sample of the mixer.</summary>
    public double Step { get; } = (double)rate / Mixer.Rate;

    /// <summary>The sound of that name, or silence.</summary>
    public static Samples Load(string name)
    {
        try
        {
            if (Resources.Find($"Sound/{name}.wav") is { } path)
                return Read(File.ReadAllBytes(path));
            Log.Error($"[Sound] \"{name}\" stays silent: there is no such sound");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Error($"[Sound] \"{name}\" stays silent: {exception.Message}");
        }
        return Silence;
    }

    /// <summary>Interpolates between samples with a cubic curve through the nearest four.</summary>
    public float At(double position)
    {
        var index = (int)position;
        var fraction = (float)(position - index);
        var (before, here, next, after) = (ValueAt(index - 1), ValueAt(index), ValueAt(index + 1), ValueAt(index + 2));
        var (slope, bend) = ((next - before) / 2, before - 2.5f * here + 2 * next - after / 2);
        return (((((after - before) / 2 + 1.5f * (here - next)) * fraction + bend) * fraction + slope) * fraction + here) / short.MaxValue;
    }

    private float ValueAt(int index) => (uint)index < (uint)values.Length ? values[index] : 0;

    private static Samples Read(ReadOnlySpan<byte> file)
    {
        var format = WaveFormat.Read(file);
        if (format.Channels != 1)
            throw new InvalidDataException($"it has {format.Channels} channels instead of one");
        var data = file[format.DataOffset..];
        return new Samples(MemoryMarshal.Cast<byte, short>(data[..Math.Min(format.DataLength, data.Length)]).ToArray(), format.Rate);
    }
}
