using System.Buffers.Binary;

namespace Engine.Sound;

/// <summary>A sound in memory: 16-bit samples, at the mixer's rate, left and right in turn.</summary>
internal sealed class Samples(short[] values)
{
    public static readonly Samples Silence = new([]);

    public short[] Values { get; } = values;

    /// <summary>Reads a WAV file with 16-bit samples.</summary>
    public static Samples Read(string path)
    {
        ReadOnlySpan<byte> file = File.ReadAllBytes(path);
        if (file.Length < 12 || !file[..4].SequenceEqual("RIFF"u8) || !file[8..12].SequenceEqual("WAVE"u8))
            throw new InvalidDataException("not a WAV file");
        var (channels, rate) = (0, 0);
        for (var at = 12; at + 8 <= file.Length;)
        {
            var size = BinaryPrimitives.ReadInt32LittleEndian(file[(at + 4)..]);
            var chunk = file[(at + 8)..].Slice(0, Math.Clamp(size, 0, file.Length - at - 8));
            if (file.Slice(at, 4).SequenceEqual("fmt "u8) && chunk.Length >= 16)
            {
                (channels, rate) = (BinaryPrimitives.ReadInt16LittleEndian(chunk[2..]), BinaryPrimitives.ReadInt32LittleEndian(chunk[4..]));
                if (BinaryPrimitives.ReadInt16LittleEndian(chunk) != 1 || BinaryPrimitives.ReadInt16LittleEndian(chunk[14..]) != 16)
                    throw new InvalidDataException("only plain 16-bit samples are understood");
            }
            else if (file.Slice(at, 4).SequenceEqual("data"u8) && channels is 1 or 2 && rate > 0)
            {
                return new Samples(Convert(chunk, channels, rate));
            }
            at += 8 + chunk.Length + chunk.Length % 2;
        }
        throw new InvalidDataException("the file holds no sound in one or two channels");
    }

    private static short[] Convert(ReadOnlySpan<byte> data, int channels, int rate)
    {
        var frames = data.Length / 2 / channels;
        var result = new short[(int)((long)frames * Mixer.Rate / rate) * 2];
        for (var i = 0; i < result.Length; i++)
        {
            var frame = (int)((long)(i / 2) * rate / Mixer.Rate);
            result[i] = BinaryPrimitives.ReadInt16LittleEndian(data[((frame * channels + i % channels) * 2)..]);
        }
        return result;
    }
}
