namespace Quorvane.SoundMaker;

internal static class WaveFile
{
    /// <summary>Writes a track as 16-bit mono.</summary>
    public static void Write(string path, Track track)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = new BinaryWriter(File.Create(path));
        var size = track.Samples.Length * sizeof(short);
        file.Write("RIFF"u8);
        file.Write(36 + size);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)1);
        file.Write(track.Rate);
        file.Write(track.Rate * sizeof(short));
        file.Write((short)sizeof(short));
        file.Write((short)16);
        file.Write("data"u8);
        file.Write(size);
        foreach (var sample in track.Samples)
            file.Write((short)MathF.Round(sample * short.MaxValue));
    }
}
