namespace Engine.Sound;

/// <summary>
/// A piece being played, with its rhythm section if it has one. A task opens its files and decodes half a second ahead, so that the
/// mixer doesn't wait.
/// </summary>
internal sealed class MusicPiece
{
    private const int PacketsAhead = 25;
    private const int BufferLength = MusicFile.PacketLength * PacketsAhead;
    private const float FadeSeconds = 1.2f;
    private const float FadeStep = 1 / (FadeSeconds * Mixer.Rate);

    /// <summary>Music makes room for a sound faster than it fades out.</summary>
    private const float ShareStep = 4 * FadeStep;

    private const int PacketsPerFade = (int)(FadeSeconds * Mixer.Rate * 2 / MusicFile.PacketLength);

    private MusicFile? _tune;
    private MusicFile? _rhythm;
    private (short[] Tune, short[] Rhythm) _currentBuffers = (new short[BufferLength], new short[BufferLength]);
    private (short[] Tune, short[] Rhythm) _nextBuffers = (new short[BufferLength], new short[BufferLength]);
    private Task _decoding;
    private int _firstPacket;
    private int _position = BufferLength;
    private bool _hasBegun;
    private float _level;
    private float _rhythmLevel;
    private float _musicShare;

    /// <param name="startPacket">Where to resume, in packets.</param>
    public MusicPiece(string name, int startPacket, bool playsRhythm)
    {
        (Name, _firstPacket) = (name, startPacket - PacketsAhead);
        (_level, _rhythmLevel) = (startPacket == 0 ? 1 : 0, playsRhythm ? 1 : 0);
        _decoding = Task.Run(() =>
        {
            (_tune, _rhythm) = (MusicFile.Open(name), MusicFile.Open(name + "_Rhythm", isOptional: true));
            Decode(startPacket);
        });
    }

    public string Name { get; }

    /// <summary>Null until it is open, or if it is missing.</summary>
    public MusicFile? Tune => _hasBegun ? _tune : null;

    /// <summary>The packets played since its beginning, across all rounds.</summary>
    public int PlayedPackets => _firstPacket + _position / MusicFile.PacketLength;

    /// <summary>Whether a fade-out now would reach that many rounds.</summary>
    public bool Ends(int rounds) => Tune is { } tune && PlayedPackets + PacketsPerFade >= rounds * tune.Length;

    /// <param name="musicShare">How much of it is heard.</param>
    /// <returns>False when it has faded away.</returns>
    public bool AddTo(Span<float> buffer, bool isWanted, bool playsRhythm, float musicShare)
    {
        if (!_hasBegun)
        {
            // Its first chord waits for the end of a fanfare, which silences all music.
            if (musicShare == 0 || !_decoding.IsCompleted)
                return isWanted;
            _musicShare = musicShare;
        }
        // While fading, playsRhythm is the next piece's.
        playsRhythm = isWanted ? playsRhythm : _rhythmLevel > 0;
        for (var i = 0; i + 1 < buffer.Length; i += 2, _position += 2)
        {
            if (_position == BufferLength)
                SwapBuffers();
            _level = Math.Clamp(_level + (isWanted ? FadeStep : -FadeStep), 0, 1);
            _rhythmLevel = Math.Clamp(_rhythmLevel + (playsRhythm ? FadeStep : -FadeStep), 0, 1);
            _musicShare += Math.Clamp(musicShare - _musicShare, -ShareStep, ShareStep);
            var volume = _level * _musicShare / short.MaxValue;
            buffer[i] += (_currentBuffers.Tune[_position] + _currentBuffers.Rhythm[_position] * _rhythmLevel) * volume;
            buffer[i + 1] += (_currentBuffers.Tune[_position + 1] + _currentBuffers.Rhythm[_position + 1] * _rhythmLevel) * volume;
        }
        return _level > 0;
    }

    private void SwapBuffers()
    {
        _decoding.Wait();
        _hasBegun = true;
        (_currentBuffers, _nextBuffers, _position, _firstPacket) = (_nextBuffers, _currentBuffers, 0, _firstPacket + PacketsAhead);
        var nextPacket = _firstPacket + PacketsAhead;
        _decoding = Task.Run(() => Decode(nextPacket));
    }

    /// <summary>Decodes the rhythm section even while it is silent, so that it can join in at any moment.</summary>
    private void Decode(int packet)
    {
        _tune?.Decode(packet, _nextBuffers.Tune);
        _rhythm?.Decode(packet, _nextBuffers.Rhythm);
    }
}
