using System.Buffers.Binary;
using Concentus;

namespace Engine.Sound;

/// <summary>
/// Looping stereo music. The file starts with a byte each for <see cref="FanfareRise"/> and <see cref="BeginsAnew"/>; Opus
/// packets follow, each after its length.
/// </summary>
public sealed class MusicFile
{
    private const int HeaderLength = 2;

    /// <summary>Samples of both channels in 20 ms.</summary>
    public const int PacketLength = Mixer.Rate / 50 * 2;

    /// <summary>Opus depends on earlier packets, so after a jump this many are decoded first.</summary>
    private const int WarmUpPackets = 4;

    private readonly string _name;
    private readonly byte[] _file;
    private readonly List<int> _packetOffsets = [];
    private readonly IOpusDecoder _decoder = OpusCodecFactory.CreateDecoder(Mixer.Rate, 2);
    private int _lastPacket = -1;
    private bool _isBroken;

    /// <summary>Concentus would look for the system's Opus, and first delete any such library in the current folder.</summary>
    static MusicFile() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    private MusicFile(string name, byte[] file)
    {
        (_name, _file) = (name, file);
        for (var offset = HeaderLength; offset + sizeof(ushort) < file.Length;
            offset += sizeof(ushort) + BinaryPrimitives.ReadUInt16LittleEndian(file.AsSpan(offset)))
            _packetOffsets.Add(offset);
        if (_packetOffsets.Count == 0)
            throw new InvalidDataException("the file contains no music");
    }

    /// <summary>The semitones that raise a fanfare in F major to the key of this music.</summary>
    public int FanfareRise => (sbyte)_file[0];

    /// <summary>Whether it always starts over; other music resumes where it stopped.</summary>
    public bool BeginsAnew => _file[1] != 0;

    /// <summary>In packets.</summary>
    public int Length => _packetOffsets.Count;

    /// <summary>The music of that name; null where there is none.</summary>
    public static MusicFile? Open(string name, bool isOptional = false)
    {
        try
        {
            if (Resources.Find($"Sound/{name}.music") is { } path)
                return new MusicFile(name, File.ReadAllBytes(path));
            if (!isOptional)
                Log.Error($"[Sound] \"{name}\" stays silent: there is no such music");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Error($"[Sound] \"{name}\" stays silent: {exception.Message}");
        }
        return null;
    }

    /// <summary>Decodes whole packets, starting with that one.</summary>
    public void Decode(int packet, Span<short> samples)
    {
        for (var remaining = _lastPacket + 1 == packet ? 0 : WarmUpPackets; remaining > 0; remaining--)
            DecodePacket(packet + Length - remaining, samples[..PacketLength]);
        for (; samples.Length > 0; samples = samples[PacketLength..])
            DecodePacket(_lastPacket = packet++, samples[..PacketLength]);
    }

    private void DecodePacket(int packet, Span<short> samples)
    {
        var offset = _packetOffsets[packet % Length];
        try
        {
            if (!_isBroken)
                _decoder.Decode(_file.AsSpan(offset + sizeof(ushort), BinaryPrimitives.ReadUInt16LittleEndian(_file.AsSpan(offset))),
                    samples, samples.Length / 2);
        }
        catch (Exception exception) when (exception is OpusException or ArgumentException)
        {
            _isBroken = true;
            Log.Error($"[Sound] The rest of \"{_name}\" stays silent: {exception.Message}");
        }
        if (_isBroken)
            samples.Clear();
    }
}
