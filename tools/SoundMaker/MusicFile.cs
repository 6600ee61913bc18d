using Concentus;
using Concentus.Enums;

namespace Quorvane.SoundMaker;

/// <summary>Music as the game's mixer reads it: the fanfare's rise and whether it always starts over, a byte each, then Opus packets, each after its length.</summary>
internal static class MusicFile
{
    /// <summary>Samples per channel in a packet: a fiftieth of a second.</summary>
    public const int Packet = 960;

    private const int MaxPacketBytes = 4000;

    /// <summary>How many packets of the end the encoder hears before the beginning, so that the seam is inaudible.</summary>
    private const int Before = 25;

    public static void Write(string path, Track track, Piece piece, int bitsPerSecond)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = new BinaryWriter(File.Create(path));
        file.Write((sbyte)piece.FanfareRise);
        file.Write(piece.BeginsAnew);
        using var encoder = OpusCodecFactory.CreateEncoder(Track.Rate, 2, OpusApplication.OPUS_APPLICATION_AUDIO);
        (encoder.Bitrate, encoder.UseVBR) = (bitsPerSecond, true);
        var (samples, packet) = (new float[Packet * 2], new byte[MaxPacketBytes]);
        for (var first = -Before * Packet; first < track.Length; first += Packet)
        {
            for (var i = 0; i < samples.Length; i++)
                samples[i] = track.Channels[i % 2][(first + i / 2 + track.Length) % track.Length];
            var length = encoder.Encode(samples, Packet, packet, packet.Length);
            if (first < 0)
                continue;
            file.Write((ushort)length);
            file.Write(packet, 0, length);
        }
    }
}
