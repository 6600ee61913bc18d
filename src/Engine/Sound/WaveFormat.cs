using System.Buffers.Binary;

namespace Engine.Sound;

/// <summary>The format of a WAV file: interleaved 16-bit samples, starting at a place in the file.</summary>
internal readonly record struct WaveFormat(int Channels, int Rate, int First, int Length)
{
    public static WaveFormat Read(ReadOnlySpan<byte> file)
    {
        if (file.Length < 12 || !file[..4].SequenceEqual("RIFF"u8) || !file[8..12].SequenceEqual("WAVE"u8))
            throw new InvalidDataException("not a WAV file");
        var form = default(WaveFormat);
        for (var at = 12; at + 8 <= file.Length;)
        {
            var size = Math.Max(0, BinaryPrimitives.ReadInt32LittleEndian(file[(at + 4)..]));
            if (file.Slice(at, 4).SequenceEqual("fmt "u8))
                form = ReadForm(file[(at + 8)..]);
            else if (file.Slice(at, 4).SequenceEqual("data"u8) && form.Rate > 0)
                return form with { First = at + 8, Length = size };
            at += 8 + Math.Min(size, file.Length) + size % 2;
        }
        throw new InvalidDataException("the file contains no samples");
    }

    private static WaveFormat ReadForm(ReadOnlySpan<byte> form)
    {
        if (form.Length < 16 || BinaryPrimitives.ReadInt16LittleEndian(form) != 1 || BinaryPrimitives.ReadInt16LittleEndian(form[14..]) != 16)
            throw new InvalidDataException("only uncompressed 16-bit samples are supported");
        return new WaveFormat(BinaryPrimitives.ReadInt16LittleEndian(form[2..]), BinaryPrimitives.ReadInt32LittleEndian(form[4..]), 0, 0);
    }
}
