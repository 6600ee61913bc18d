namespace Quorvane.SoundMaker;

internal static class WaveFile
{
    public const int Rate = 44100;

    private const float Loudest = 0.9f;

    /// <summary>Writes samples as 16-bit mono; what is too loud is turned down as a whole.</summary>
    public static void Write(string path, float[] samples)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = new BinaryWriter(File.Create(path));
        file.Write("RIFF"u8);
        file.Write(36 + samples.Length * 2);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)1);
        file.Write(Rate);
        file.Write(Rate * 2);
        file.Write((short)2);
        file.Write((short)16);
        file.Write("data"u8);
        file.Write(samples.Length * 2);
        var volume = Loudest / Math.Max(Loudest, samples.Max(Math.Abs)) * short.MaxValue;
        foreach (var sample in samples)
            file.Write((short)(sample * volume));
    }
}
