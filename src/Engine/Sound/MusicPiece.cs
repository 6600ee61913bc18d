namespace Engine.Sound;

/// <summary>
/// A piece being played, with its drums if it has any. A task opens its files and decodes half a second ahead, so that the
/// mixer doesn't wait.
/// </summary>
internal sealed class MusicPiece
{
    private const int PacketsAhead = 25;
    private const int Ahead = MusicFile.Packet * PacketsAhead;
    private const float FadeSeconds = 1.2f;
    private const float FadeStep = 1 / (FadeSeconds * Mixer.Rate);

    /// <summary>Music makes room for a sound faster than it fades out.</summary>
    private const float ShareStep = 4 * FadeStep;

    private const int PacketsPerFade = (int)(FadeSeconds * Mixer.Rate * 2 / MusicFile.Packet);

    private MusicFile? _tune;
    private MusicFile? _drums;
    private (short[] Tune, short[] Drums) _now = (new short[Ahead], new short[Ahead]);
    private (short[] Tune, short[] Drums) _next = (new short[Ahead], new short[Ahead]);
    private Task _coming;
    private int _first;
    private int _at = Ahead;
    private bool _hasBegun;
    private float _level;
    private float _drive;
    private float _share = 1;

    /// <param name="place">Where to resume, in packets.</param>
    public MusicPiece(string name, int place, bool isDriven)
    {
        (Name, _first) = (name, place - PacketsAhead);
        (_level, _drive) = (place == 0 ? 1 : 0, isDriven ? 1 : 0);
        _coming = Task.Run(() =>
        {
            (_tune, _drums) = (MusicFile.Open(name), MusicFile.Open(name + "_Drive", isOptional: true));
            Unpack(place, isDriven);
        });
    }

    public string Name { get; }

    /// <summary>Null until it is open, or if it is missing.</summary>
    public MusicFile? Tune => _hasBegun ? _tune : null;

    /// <summary>The packets played since its beginning, across all rounds.</summary>
    public int Place => _first + _at / MusicFile.Packet;

    /// <summary>Whether a fade-out now would reach that many rounds.</summary>
    public bool Ends(int rounds) => Tune is { } tune && Place + PacketsPerFade >= rounds * tune.Length;

    /// <param name="share">How much of it is heard.</param>
    /// <returns>False when it has faded away.</returns>
    public bool AddTo(Span<float> buffer, bool isWanted, bool isDriven, float share)
    {
        if (!_hasBegun && !_coming.IsCompleted)
            return isWanted;
        // While fading, isDriven is the next piece's.
        isDriven = isWanted ? isDriven : _drive > 0;
        for (var i = 0; i + 1 < buffer.Length; i += 2, _at += 2)
        {
            if (_at == Ahead)
                SwapBuffers(isDriven);
            _level = Math.Clamp(_level + (isWanted ? FadeStep : -FadeStep), 0, 1);
            _drive = Math.Clamp(_drive + (isDriven ? FadeStep : -FadeStep), 0, 1);
            _share += Math.Clamp(share - _share, -ShareStep, ShareStep);
            var volume = _level * _share / short.MaxValue;
            buffer[i] += (_now.Tune[_at] + _now.Drums[_at] * _drive) * volume;
            buffer[i + 1] += (_now.Tune[_at + 1] + _now.Drums[_at + 1] * _drive) * volume;
        }
        return _level > 0;
    }

    private void SwapBuffers(bool isDriven)
    {
        _coming.Wait();
        _hasBegun = true;
        (_now, _next, _at, _first) = (_next, _now, 0, _first + PacketsAhead);
        var (following, hasDrums) = (_first + PacketsAhead, isDriven || _drive > 0);
        _coming = Task.Run(() => Unpack(following, hasDrums));
    }

    /// <summary>Inaudible drums aren't decoded.</summary>
    private void Unpack(int packet, bool hasDrums)
    {
        _tune?.Unpack(packet, _next.Tune);
        if (hasDrums && _drums is not null)
            _drums.Unpack(packet, _next.Drums);
        else
            Array.Clear(_next.Drums);
    }
}
