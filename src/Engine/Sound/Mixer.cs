using System.Collections.Concurrent;

namespace Engine.Sound;

/// <summary>
/// The game only says what should sound; a sound device asks for the mixed samples from its own thread, and where there is
/// none, nothing is ever loaded.
/// </summary>
public sealed class Mixer : IMixer
{
    public const int Rate = 44100;
    private const int MostVoices = 32;
    private const float Knee = 0.6f;

    /// <summary>In this order, so that chance stays with the game.</summary>
    private static readonly float[] Pitches = [1, 1.05f, 0.96f, 1.02f, 0.94f, 1.07f, 0.98f];

    private readonly ConcurrentQueue<Voice> _asked = new();
    private readonly List<Voice> _voices = [];
    private readonly Dictionary<string, Samples> _effects = [];
    private readonly MusicPlayer _music = new();
    private int _played;

    public float EffectVolume { get; set; } = 1;
    public float MusicVolume { get; set; } = 1;
    public string Music { get; set; } = "";
    public bool IsMusicDriven { get; set; }

    /// <summary>With too many sounds at once the oldest one ends.</summary>
    public void Play(string name, float volume = 1, bool isVaried = false)
    {
        if (_asked.Count >= MostVoices)
            _asked.TryDequeue(out _);
        _asked.Enqueue(new Voice(name, volume * EffectVolume, isVaried ? Pitches[_played++ % Pitches.Length] : 1));
    }

    /// <summary>Fills the buffer with what sounds next, left and right in turn.</summary>
    public void Mix(Span<float> buffer)
    {
        buffer.Clear();
        while (_asked.TryDequeue(out var voice))
            _voices.Add(voice);
        if (_voices.Count > MostVoices)
            _voices.RemoveRange(0, _voices.Count - MostVoices);
        for (var i = _voices.Count - 1; i >= 0; i--)
        {
            if (!_voices[i].AddTo(buffer, SamplesOf(_voices[i].Name)))
                _voices.RemoveAt(i);
        }
        _music.AddTo(buffer, Music, IsMusicDriven, MusicVolume);
        foreach (ref var sample in buffer)
            sample = Soften(sample);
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

    private sealed class Voice(string name, float volume, float pitch)
    {
        private double _place;

        public string Name { get; } = name;

        /// <summary>False when the sound has ended.</summary>
        public bool AddTo(Span<float> buffer, Samples samples)
        {
            for (var i = 0; i + 1 < buffer.Length && _place < samples.Length; i += 2)
            {
                var sample = samples.At(_place) * volume;
                buffer[i] += sample;
                buffer[i + 1] += sample;
                _place += samples.Step * pitch;
            }
            return _place < samples.Length;
        }
    }
}
