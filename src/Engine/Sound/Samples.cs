using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Engine.Sound;

/// <summary>A sound in memory: 16-bit samples of one channel, at the rate of its file.</summary>
internal sealed class Samples(short[] values, int rate)
{
    private static readonly Samples Silence = new([], Mixer.Rate);

    public int Length => values.Length;

    /// <summary>How far the mixer moves on with each of its own samples.</summary>
    public double Step { get; } = (double)rate / Mixer.Rate;

    /// <summary>The sound of that name, or silence.</summary>
    public static Samples Load(string name, bool isOptional = false)
    {
        try
        {
            if (Resources.Find($"Sound/{name}.wav") is { } path)
                return Read(path);
            if (!isOptional)
                Log.Error($"[Sound] \"{name}\" stays silent: there is none of that name");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Error($"[Sound] \"{name}\" stays silent: {exception.Message}");
        }
        return Silence;
    }

    /// <summary>The sound between its samples, on the curve through the four around the place.</summary>
    public float At(double place, bool isLoop = false)
    {
        var index = (int)place;
        var way = (float)(place - index);
        var (before, here, next, after) = (Value(index - 1, isLoop), Value(index, isLoop), Value(index + 1, isLoop), Value(index + 2, isLoop));
        var (slope, bend) = ((next - before) / 2, before - 2.5f * here + 2 * next - after / 2);
        return (((((after - before) / 2 + 1.5f * (here - next)) * way + bend) * way + slope) * way + here) / short.MaxValue;
    }

    private float Value(int index, bool isLoop)
    {
        if ((uint)index < (uint)values.Length)
            return values[index];
        return isLoop ? values[(index + values.Length) % values.Length] : 0;
    }

    private static Samples Read(string path)
    {
        ReadOnlySpan<byte> file = File.ReadAllBytes(path);
        if (file.Length < 12 || !file[..4].SequenceEqual("RIFF"u8) || !file[8..12].SequenceEqual("WAVE"u8))
            throw new InvalidDataException("not a WAV file");
        var rate = 0;
        for (var at = 12; at + 8 <= file.Length;)
        {
            var size = BinaryPrimitives.ReadInt32LittleEndian(file[(at + 4)..]);
            var chunk = file[(at + 8)..].Slice(0, Math.Clamp(size, 0, file.Length - at - 8));
            if (file.Slice(at, 4).SequenceEqual("fmt "u8))
                rate = ReadRate(chunk);
            else if (file.Slice(at, 4).SequenceEqual("data"u8) && rate > 0)
                return new Samples(MemoryMarshal.Cast<byte, short>(chunk).ToArray(), rate);
            at += 8 + chunk.Length + chunk.Length % 2;
        }
        throw new InvalidDataException("the file holds no sound");
    }

    private static int ReadRate(ReadOnlySpan<byte> form)
    {
        var isPlain = form.Length >= 16 && BinaryPrimitives.ReadInt16LittleEndian(form) == 1;
        if (!isPlain || BinaryPrimitives.ReadInt16LittleEndian(form[2..]) != 1 || BinaryPrimitives.ReadInt16LittleEndian(form[14..]) != 16)
            throw new InvalidDataException("only plain 16-bit samples of one channel are understood");
        return BinaryPrimitives.ReadInt32LittleEndian(form[4..]);
    }
}
