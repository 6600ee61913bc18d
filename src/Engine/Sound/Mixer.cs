using System.Collections.Concurrent;

namespace Engine.Sound;

/// <summary>The game only requests sounds; the sound device fetches the mixed samples on its own thread. Without a device, nothing is ever loaded.</summary>
public sealed class Mixer : IMixer
{
    public const int Rate = 48000;
    private const int MaxVoices = 32;
    private const float Knee = 0.6f;
    private const float MuteStep = 1 / (0.05f * Rate);

    private readonly ConcurrentQueue<Cue> _requestedCues = new();
    private readonly List<Voice> _voices = [];
    private readonly Dictionary<string, Samples> _effects = [];
    private readonly MusicPlayer _music = new();
    private float _level = 1;

    public string Music { get; set; } = "";
    public string Interlude { get; set; } = "";
    public bool PlaysRhythm { get; set; }

    /// <summary>Silences everything; sounds requested meanwhile are never played.</summary>
    public bool IsMuted { get; set; }

    /// <summary>If there are too many sounds, the oldest ends.</summary>
    public void Play(Cue cue)
    {
        if (IsMuted)
            return;
        if (_requestedCues.Count >= MaxVoices)
            _requestedCues.TryDequeue(out _);
        _requestedCues.Enqueue(cue);
    }

    /// <summary>Drops what was requested while there was no device; otherwise, it would all play at once.</summary>
    public void SkipRequested() => _requestedCues.Clear();

    /// <summary>Fills the buffer with the next samples, left and right interleaved.</summary>
    public void Mix(Span<float> buffer)
    {
        buffer.Clear();
        if (IsMuted && _level == 0)
            return;
        while (_requestedCues.TryDequeue(out var cue))
            _voices.Add(new Voice(cue, SamplesOf(cue.Name), cue.IsTuned ? _music.Pitch : 1));
        if (_voices.Count > MaxVoices)
            _voices.RemoveRange(0, _voices.Count - MaxVoices);
        var musicShare = 1f;
        for (var i = _voices.Count - 1; i >= 0; i--)
        {
            musicShare = Math.Min(musicShare, _voices[i].MusicShare);
            if (!_voices[i].AddTo(buffer))
                _voices.RemoveAt(i);
        }
        _music.AddTo(buffer, this, musicShare);
        for (var i = 0; i < buffer.Length; i++)
        {
            if (i % 2 == 0)
                _level = Math.Clamp(_level + (IsMuted ? -MuteStep : MuteStep), 0, 1);
            buffer[i] = Soften(buffer[i] * _level);
        }
        if (_level == 0)
            _voices.Clear();
    }

    /// <summary>Rounds off loud peaks instead of clipping them.</summary>
    private static float Soften(float sample) =>
        MathF.Abs(sample) < Knee ? sample : MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh((MathF.Abs(sample) - Knee) / (1 - Knee)), sample);

    private Samples SamplesOf(string name)
    {
        if (!_effects.TryGetValue(name, out var samples))
            _effects[name] = samples = Samples.Load(name);
        return samples;
    }

    private sealed class Voice(Cue cue, Samples samples, float tuning)
    {
        private readonly double _step = samples.Step * cue.Pitch * tuning;
        private double _position = -cue.Delay * Rate * samples.Step * cue.Pitch * tuning;

        public float MusicShare => cue.MusicShare;

        /// <summary>False when the sound has ended.</summary>
        public bool AddTo(Span<float> buffer)
        {
            for (var i = 0; i + 1 < buffer.Length && _position < samples.Length; i += 2)
            {
                var sample = samples.At(_position);
                buffer[i] += sample;
                buffer[i + 1] += sample;
                _position += _step;
            }
            return _position < samples.Length;
        }
    }
}
