namespace Engine.Sound;

/// <summary>Lets one piece of music fade into the next, and gives it the width that its files lack.</summary>
internal sealed class MusicPlayer
{
    private const float FadeSeconds = 1.2f;
    private const float Width = 0.35f;

    /// <summary>Deep tones stay in the middle.</summary>
    private const float DeepTones = 0.04f;

    private readonly List<Piece> _pieces = [];
    private readonly float[] _past = new float[Mixer.Rate * 11 / 1000];
    private string _wanted = "";
    private float _deep;
    private int _now;

    public void AddTo(Span<float> buffer, string wanted, bool isDriven, float volume)
    {
        if (_wanted != wanted)
            Change(wanted);
        if (_pieces.Count == 0)
            return;
        for (var i = 0; i + 1 < buffer.Length; i += 2)
        {
            var sample = 0f;
            foreach (var piece in _pieces)
                sample += piece.Next(piece.Name == wanted, isDriven);
            var side = Beside(sample);
            buffer[i] += (sample + side) * volume;
            buffer[i + 1] += (sample - side) * volume;
        }
        _pieces.RemoveAll(static piece => piece.HasFaded);
    }

    /// <summary>A piece that is still fading away rises again instead of beginning anew.</summary>
    private void Change(string wanted)
    {
        _wanted = wanted;
        if (wanted.Length > 0 && !_pieces.Exists(piece => piece.Name == wanted))
            _pieces.Add(new Piece(wanted));
    }

    /// <summary>What one ear hears more and the other less: the music of a moment ago.</summary>
    private float Beside(float sample)
    {
        var side = _past[_now];
        _deep += (sample - _deep) * DeepTones;
        _past[_now] = (sample - _deep) * Width;
        _now = (_now + 1) % _past.Length;
        return side;
    }

    private sealed class Piece(string name)
    {
        private const float FadeStep = 1 / (FadeSeconds * Mixer.Rate);

        private readonly Samples _music = Samples.Load(name);
        private readonly Samples _drums = Samples.Load(name + "_Drive", isOptional: true);
        private double _place;
        private float _level;
        private float _drive;

        public string Name { get; } = name;
        public bool HasFaded => _level <= 0;

        public float Next(bool isWanted, bool isDriven)
        {
            _level = Math.Clamp(_level + (isWanted ? FadeStep : -FadeStep), 0, 1);
            _drive = Math.Clamp(_drive + (isDriven ? FadeStep : -FadeStep), 0, 1);
            if (_music.Length == 0)
                return 0;
            var sample = _music.At(_place, isLoop: true);
            if (_drive > 0 && _drums.Length > 0)
                sample += _drums.At(_place % _drums.Length, isLoop: true) * _drive;
            _place += _music.Step;
            if (_place >= _music.Length)
                _place -= _music.Length;
            return sample * _level;
        }
    }
}
