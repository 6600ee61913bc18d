using System.Collections.Concurrent;

namespace Engine.Sound;

/// <summary>
/// Plays sounds by name. The game only says what should sound; a sound device asks for the mixed samples from its own
/// thread, and where there is none, nothing is ever loaded.
/// </summary>
public sealed class Mixer
{
    public const int Rate = 44100;
    private const int MostVoices = 32;

    private readonly Lock _turn = new();
    private readonly List<Voice> _effects = [];
    private readonly List<Voice> _music = [];
    private readonly ConcurrentDictionary<string, Samples> _samples = new();

    public float EffectVolume { get; set; } = 1;
    public float MusicVolume { get; set; } = 1;

    /// <summary>The music that plays or is fading in; empty for none.</summary>
    public string Music { get; private set; } = "";

    /// <summary>Starts an effect. With too many at once the oldest one ends.</summary>
    public void Play(string name, float volume = 1)
    {
        if (EffectVolume <= 0 || volume <= 0)
            return;
        lock (_turn)
        {
            if (_effects.Count == MostVoices)
                _effects.RemoveAt(0);
            _effects.Add(new Voice(name, volume));
        }
    }

    /// <summary>Lets one piece of music fade into another; it repeats until the next one. An empty name ends it.</summary>
    public void PlayMusic(string name, float fadeSeconds = 1)
    {
        if (Music == name)
            return;
        Music = name;
        var step = 1 / (Rate * Math.Max(0.01f, fadeSeconds));
        lock (_turn)
        {
            foreach (var playing in _music)
                playing.Fade = -step;
            // A piece that never sounded has nothing to fade out.
            _music.RemoveAll(static voice => voice.Level <= 0);
            if (name.Length > 0)
                _music.Add(new Voice(name, 1) { Level = 0, Fade = step, IsLooping = true });
        }
    }

    /// <summary>Fills the buffer with what sounds next, left and right in turn.</summary>
    public void Mix(Span<float> buffer)
    {
        buffer.Clear();
        lock (_turn)
        {
            Mix(_effects, buffer, EffectVolume);
            Mix(_music, buffer, MusicVolume);
        }
        foreach (ref var sample in buffer)
            sample = Soften(sample);
    }

    /// <summary>Loud moments are rounded off instead of being cut.</summary>
    private static float Soften(float sample) => MathF.Abs(sample) < 0.6f ? sample : MathF.CopySign(0.6f + 0.4f * MathF.Tanh((MathF.Abs(sample) - 0.6f) / 0.4f), sample);

    private void Mix(List<Voice> voices, Span<float> buffer, float volume)
    {
        for (var i = voices.Count - 1; i >= 0; i--)
        {
            if (!voices[i].AddTo(buffer, volume, _samples.GetOrAdd(voices[i].Name, Load)))
                voices.RemoveAt(i);
        }
    }

    private static Samples Load(string name)
    {
        try
        {
            return Samples.Read(Resources.Find($"Sound/{name}.wav") ?? throw new FileNotFoundException("there is none of that name"));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Error($"[Sound] \"{name}\" stays silent: {exception.Message}");
            return Samples.Silence;
        }
    }

    private sealed class Voice(string name, float volume)
    {
        private int _next;

        public string Name { get; } = name;
        public float Level { get; set; } = 1;

        /// <summary>What is added to the level with each sample.</summary>
        public float Fade { get; set; }

        public bool IsLooping { get; init; }

        /// <summary>False when the voice has ended.</summary>
        public bool AddTo(Span<float> buffer, float mixVolume, Samples samples)
        {
            var values = samples.Values;
            var scale = volume * mixVolume / short.MaxValue;
            for (var i = 0; i + 1 < buffer.Length; i += 2)
            {
                if (_next + 1 >= values.Length)
                {
                    if (!IsLooping || values.Length < 2)
                        return IsLooping;
                    _next = 0;
                }
                Level = Math.Min(1, Level + Fade);
                if (Level <= 0)
                    return false;
                buffer[i] += values[_next++] * scale * Level;
                buffer[i + 1] += values[_next++] * scale * Level;
            }
            return true;
        }
    }
}
