namespace Quorvane.SoundMaker;

internal static class WaveFile
{
    /// <summary>Writes a track with 16 bits per sample.</summary>
    public static void Write(string path, Track track)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = new BinaryWriter(File.Create(path));
        var frameSize = track.Channels.Length * sizeof(short);
        var dataSize = track.Length * frameSize;
        file.Write("RIFF"u8);
        file.Write(36 + dataSize);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)track.Channels.Length);
        file.Write(Track.Rate);
        file.Write(Track.Rate * frameSize);
        file.Write((short)frameSize);
        file.Write((short)16);
        file.Write("data"u8);
        file.Write(dataSize);
        for (var i = 0; i < track.Length; i++)
        {
            foreach (var channel in track.Channels)
                file.Write((short)MathF.Round(channel[i] * short.MaxValue));
        }
    }
}
