namespace Engine.Sound;

/// <summary>Lets one piece of music fade into the next.</summary>
internal sealed class MusicPlayer
{
    private const float FadeSeconds = 1.2f;

    private readonly List<Piece> _pieces = [];
    private string _wanted = "";

    public void AddTo(Span<float> buffer, string wanted, bool isDriven, float volume)
    {
        if (_wanted != wanted)
            Change(wanted);
        for (var i = _pieces.Count - 1; i >= 0; i--)
        {
            if (_pieces[i].AddTo(buffer, _pieces[i].Name == wanted, isDriven, volume))
                continue;
            _pieces[i].Dispose();
            _pieces.RemoveAt(i);
        }
    }

    /// <summary>A piece that is still fading away rises again instead of beginning anew.</summary>
    private void Change(string wanted)
    {
        _wanted = wanted;
        if (wanted.Length > 0 && !_pieces.Exists(piece => piece.Name == wanted))
            _pieces.Add(new Piece(wanted));
    }

    private sealed class Piece(string name) : IDisposable
    {
        private const float FadeStep = 1 / (FadeSeconds * Mixer.Rate);

        private readonly MusicFile? _music = MusicFile.Open(name);

        /// <summary>They play along unheard until they join in, so that they keep the beat.</summary>
        private readonly MusicFile? _drums = MusicFile.Open(name + "_Drive", isOptional: true);

        private float _level;
        private float _drive;

        public string Name { get; } = name;

        /// <summary>False when it has faded away.</summary>
        public bool AddTo(Span<float> buffer, bool isWanted, bool isDriven, float volume)
        {
            for (var i = 0; i + 1 < buffer.Length; i += 2)
            {
                _level = Math.Clamp(_level + (isWanted ? FadeStep : -FadeStep), 0, 1);
                _drive = Math.Clamp(_drive + (isDriven ? FadeStep : -FadeStep), 0, 1);
                var (left, right) = _music?.Next() ?? default;
                var (drumsLeft, drumsRight) = _drums?.Next() ?? default;
                buffer[i] += (left + drumsLeft * _drive) * _level * volume;
                buffer[i + 1] += (right + drumsRight * _drive) * _level * volume;
            }
            return _level > 0;
        }

        public void Dispose()
        {
            _music?.Dispose();
            _drums?.Dispose();
        }
    }
}
