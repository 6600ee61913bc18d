using Concentus;
using Concentus.Enums;

namespace Quorvane.SoundMaker;

/// <summary>
/// Music as the game's mixer reads it: the fanfare's rise and whether it always starts over, a byte each, then Opus
/// packets, each after its length.
/// </summary>
internal static class MusicFile
{
    /// <summary>Samples per channel in a packet: a fiftieth of a second.</summary>
    public const int PacketLength = 960;

    private const int MaxPacketBytes = 4000;

    /// <summary>How many packets of the end the encoder hears before the beginning, so that the seam is inaudible.</summary>
    private const int WarmUpPackets = 25;

    public static void Write(string path, Track track, Piece piece, int bitrate)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = new BinaryWriter(File.Create(path));
        file.Write((sbyte)piece.FanfareRise);
        file.Write(piece.BeginsAnew);
        using var encoder = OpusCodecFactory.CreateEncoder(Track.Rate, 2, OpusApplication.OPUS_APPLICATION_AUDIO);
        (encoder.Bitrate, encoder.UseVBR) = (bitrate, true);
        var (samples, packet) = (new float[PacketLength * 2], new byte[MaxPacketBytes]);
        for (var start = -WarmUpPackets * PacketLength; start < track.Length; start += PacketLength)
        {
            for (var i = 0; i < samples.Length; i++)
                samples[i] = track.Channels[i % 2][(start + i / 2 + track.Length) % track.Length];
            var length = encoder.Encode(samples, PacketLength, packet, packet.Length);
            if (start < 0)
                continue;
            file.Write((ushort)length);
            file.Write(packet, 0, length);
        }
    }
}
