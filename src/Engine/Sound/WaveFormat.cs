using System.Buffers.Binary;

namespace Engine.Sound;

/// <summary>The format of a WAV file: interleaved 16-bit samples, starting at an offset in the file.</summary>
internal readonly record struct WaveFormat(int Channels, int Rate, int DataOffset, int DataLength)
{
    public static WaveFormat Read(ReadOnlySpan<byte> file)
    {
        if (file.Length < 12 || !file[..4].SequenceEqual("RIFF"u8) || !file[8..12].SequenceEqual("WAVE"u8))
            throw new InvalidDataException("not a WAV file");
        var format = default(WaveFormat);
        for (var offset = 12; offset + 8 <= file.Length;)
        {
            var size = Math.Max(0, BinaryPrimitives.ReadInt32LittleEndian(file[(offset + 4)..]));
            if (file.Slice(offset, 4).SequenceEqual("fmt "u8))
                format = ReadFormat(file[(offset + 8)..]);
            else if (file.Slice(offset, 4).SequenceEqual("data"u8) && format.Rate > 0)
                return format with { DataOffset = offset + 8, DataLength = size };
            offset += 8 + Math.Min(size, file.Length) + size % 2;
        }
        throw new InvalidDataException("the file contains no samples");
    }

    private static WaveFormat ReadFormat(ReadOnlySpan<byte> chunk)
    {
        if (chunk.Length < 16 || BinaryPrimitives.ReadInt16LittleEndian(chunk) != 1 || BinaryPrimitives.ReadInt16LittleEndian(chunk[14..]) != 16)
            throw new InvalidDataException("only uncompressed 16-bit samples are supported");
        return new WaveFormat(BinaryPrimitives.ReadInt16LittleEndian(chunk[2..]), BinaryPrimitives.ReadInt32LittleEndian(chunk[4..]), 0, 0);
    }
}
