namespace Engine.Sound;

/// <summary>Plays one piece after another: each fades away before the next one begins.</summary>
internal sealed class MusicPlayer
{
    private const int MaxRounds = 3;

    /// <summary>Where pieces resume when played again, except as an interlude.</summary>
    private readonly Dictionary<string, int> _resumePackets = [];

    private MusicPiece? _piece;
    private string _wantedMusic = "";
    private bool _isInterlude;

    /// <summary>The factor from F major to the key of the music.</summary>
    public float Pitch => MathF.Pow(2, (_piece?.Tune?.FanfareRise ?? 0) / 12f);

    /// <param name="musicShare">How much of it is heard.</param>
    public void AddTo(Span<float> buffer, IMixer mixer, float musicShare)
    {
        if (_wantedMusic != mixer.Music)
            (_wantedMusic, _isInterlude) = (mixer.Music, false);
        var nextMusic = _isInterlude ? mixer.Interlude : _wantedMusic;
        if (_piece is null && nextMusic.Length > 0)
            _piece = new MusicPiece(nextMusic, _isInterlude ? 0 : _resumePackets.GetValueOrDefault(nextMusic), mixer.PlaysRhythm);
        if (_piece is null)
            return;
        var isFinished = _piece.Name == nextMusic && mixer.Interlude.Length > 0 && _piece.Tune?.BeginsAnew != true && _piece.Ends(_isInterlude ? 1 : MaxRounds);
        if (_piece.AddTo(buffer, _piece.Name == nextMusic && !isFinished, mixer.PlaysRhythm, musicShare))
            return;
        _resumePackets[_piece.Name] = isFinished || _piece.Tune?.BeginsAnew == true ? 0 : _piece.PlayedPackets;
        _isInterlude = isFinished && !_isInterlude;
        _piece = null;
    }
}
