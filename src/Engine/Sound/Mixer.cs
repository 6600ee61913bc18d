using System.Collections.Concurrent;

namespace Engine.Sound;

/// <summary>
/// The game only says what should sound; a sound device asks for the mixed samples from its own thread, and where there is
/// none, nothing is ever loaded.
/// </summary>
public sealed class Mixer : IMixer
{
    public const int Rate = 48000;
    private const int MaxVoices = 32;
    private const float Knee = 0.6f;
    private const float MuteStep = 1 / (0.05f * Rate);

    private readonly ConcurrentQueue<Cue> _asked = new();
    private readonly List<Voice> _voices = [];
    private readonly Dictionary<string, Samples> _effects = [];
    private readonly MusicPlayer _music = new();
    private float _level = 1;

    public string Music { get; set; } = "";
    public string Interlude { get; set; } = "";
    public bool IsMusicDriven { get; set; }

    /// <summary>Nothing is heard, and what is asked for meanwhile is never played.</summary>
    public bool IsMuted { get; set; }

    /// <summary>With too many sounds at once the oldest one ends.</summary>
    public void Play(Cue cue)
    {
        if (IsMuted)
            return;
        if (_asked.Count >= MaxVoices)
            _asked.TryDequeue(out _);
        _asked.Enqueue(cue);
    }

    /// <summary>Fills the buffer with what sounds next, left and right in turn.</summary>
    public void Mix(Span<float> buffer)
    {
        buffer.Clear();
        if (IsMuted && _level == 0)
            return;
        while (_asked.TryDequeue(out var cue))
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

    /// <summary>Loud moments are rounded off instead of being cut.</summary>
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
        private double _place = -cue.Delay * Rate * samples.Step * cue.Pitch * tuning;

        public float MusicShare => cue.MusicShare;

        /// <summary>False when the sound has ended.</summary>
        public bool AddTo(Span<float> buffer)
        {
            for (var i = 0; i + 1 < buffer.Length && _place < samples.Length; i += 2)
            {
                var sample = samples.At(_place);
                buffer[i] += sample;
                buffer[i + 1] += sample;
                _place += _step;
            }
            return _place < samples.Length;
        }
    }
}
