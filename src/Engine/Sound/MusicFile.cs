using System.Buffers.Binary;
using Concentus;

namespace Engine.Sound;

/// <summary>
/// Music for two ears that repeats for ever. Its file begins with a byte for each of the two things that are said of it; Opus
/// packets follow, each after its length.
/// </summary>
public sealed class MusicFile
{
    private const int Head = 2;

    /// <summary>Samples of both ears, a fiftieth of a second.</summary>
    public const int Packet = Mixer.Rate / 50 * 2;

    /// <summary>Opus builds on what it has just played, so after a leap it listens to so many packets before.</summary>
    private const int Before = 4;

    private readonly string _name;
    private readonly byte[] _file;
    private readonly List<int> _packets = [];
    private readonly IOpusDecoder _decoder = OpusCodecFactory.CreateDecoder(Mixer.Rate, 2);
    private int _last = -1;
    private bool _isBroken;

    private MusicFile(string name, byte[] file)
    {
        (_name, _file) = (name, file);
        for (var at = Head; at + sizeof(ushort) < file.Length; at += sizeof(ushort) + BinaryPrimitives.ReadUInt16LittleEndian(file.AsSpan(at)))
            _packets.Add(at);
        if (_packets.Count == 0)
            throw new InvalidDataException("the file holds no music");
    }

    /// <summary>By how many half steps a fanfare in F major has to rise to suit this music.</summary>
    public int FanfareRise => (sbyte)_file[0];

    /// <summary>Whether it always begins at its beginning; other music goes on where it was left.</summary>
    public bool BeginsAnew => _file[1] != 0;

    /// <summary>In packets.</summary>
    public int Length => _packets.Count;

    /// <summary>The music of that name; null where there is none.</summary>
    public static MusicFile? Open(string name, bool isOptional = false)
    {
        try
        {
            if (Resources.Find($"Sound/{name}.music") is { } path)
                return new MusicFile(name, File.ReadAllBytes(path));
            if (!isOptional)
                Log.Error($"[Sound] \"{name}\" stays silent: there is none of that name");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Error($"[Sound] \"{name}\" stays silent: {exception.Message}");
        }
        return null;
    }

    /// <summary>Fills whole packets with what is heard from that one on.</summary>
    public void Unpack(int packet, Span<short> samples)
    {
        for (var before = _last + 1 == packet ? 0 : Before; before > 0; before--)
            DecodePacket(packet + Length - before, samples[..Packet]);
        for (; samples.Length > 0; samples = samples[Packet..])
            DecodePacket(_last = packet++, samples[..Packet]);
    }

    private void DecodePacket(int packet, Span<short> samples)
    {
        var at = _packets[packet % Length];
        try
        {
            if (!_isBroken)
                _decoder.Decode(_file.AsSpan(at + sizeof(ushort), BinaryPrimitives.ReadUInt16LittleEndian(_file.AsSpan(at))), samples, samples.Length / 2);
        }
        catch (Exception exception) when (exception is OpusException or ArgumentException)
        {
            _isBroken = true;
            Log.Error($"[Sound] \"{_name}\" can't be played on: {exception.Message}");
        }
        if (_isBroken)
            samples.Clear();
    }
}
