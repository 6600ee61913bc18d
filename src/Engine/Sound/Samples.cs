using System.Runtime.InteropServices;

namespace Engine.Sound;

/// <summary>A short sound in memory: samples of one channel, at the rate of its file.</summary>
internal sealed class Samples(short[] values, int rate)
{
    private static readonly Samples Silence = new([], Mixer.Rate);

    public int Length => values.Length;

    /// <summary>How far the mixer moves on with each of its own samples.</summary>
    public double Step { get; } = (double)rate / Mixer.Rate;

    /// <summary>The sound of that name, or silence.</summary>
    public static Samples Load(string name)
    {
        try
        {
            if (Resources.Find($"Sound/{name}.wav") is { } path)
                return Read(File.ReadAllBytes(path));
            Log.Error($"[Sound] \"{name}\" stays silent: there is none of that name");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Error($"[Sound] \"{name}\" stays silent: {exception.Message}");
        }
        return Silence;
    }

    /// <summary>The sound between its samples, on the curve through the four around the place.</summary>
    public float At(double place)
    {
        var index = (int)place;
        var way = (float)(place - index);
        var (before, here, next, after) = (Value(index - 1), Value(index), Value(index + 1), Value(index + 2));
        var (slope, bend) = ((next - before) / 2, before - 2.5f * here + 2 * next - after / 2);
        return (((((after - before) / 2 + 1.5f * (here - next)) * way + bend) * way + slope) * way + here) / short.MaxValue;
    }

    private float Value(int index) => (uint)index < (uint)values.Length ? values[index] : 0;

    private static Samples Read(ReadOnlySpan<byte> file)
    {
        var form = WaveForm.Read(file);
        if (form.Channels != 1)
            throw new InvalidDataException("a sound has one channel");
        var data = file[form.First..];
        return new Samples(MemoryMarshal.Cast<byte, short>(data[..Math.Min(form.Length, data.Length)]).ToArray(), form.Rate);
    }
}
