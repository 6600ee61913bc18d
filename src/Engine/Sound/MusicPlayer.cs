namespace Engine.Sound;

/// <summary>Plays one piece after another: each fades away before the next one begins.</summary>
internal sealed class MusicPlayer
{
    private const int MaxRounds = 3;

    /// <summary>Where pieces resume when played again.</summary>
    private readonly Dictionary<string, int> _places = [];

    private MusicPiece? _piece;
    private string _wanted = "";
    private bool _isInterlude;

    /// <summary>The factor from F major to the key of the music.</summary>
    public float Pitch => MathF.Pow(2, (_piece?.Tune?.FanfareRise ?? 0) / 12f);

    /// <param name="share">How much of it is heard.</param>
    public void AddTo(Span<float> buffer, IMixer wish, float share)
    {
        if (_wanted != wish.Music)
            (_wanted, _isInterlude) = (wish.Music, false);
        var next = _isInterlude ? wish.Interlude : _wanted;
        if (_piece is null && next.Length > 0)
            _piece = new MusicPiece(next, _places.GetValueOrDefault(next), wish.IsMusicDriven);
        if (_piece is null)
            return;
        var isOver = _piece.Name == next && wish.Interlude.Length > 0 && _piece.Tune?.BeginsAnew != true && _piece.Ends(_isInterlude ? 1 : MaxRounds);
        if (_piece.AddTo(buffer, _piece.Name == next && !isOver, wish.IsMusicDriven, share))
            return;
        _places[_piece.Name] = isOver || _piece.Tune?.BeginsAnew == true ? 0 : _piece.Place;
        _isInterlude = isOver && !_isInterlude;
        _piece = null;
    }
}
