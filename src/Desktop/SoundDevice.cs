using System.Diagnostics;
using Engine;
using Engine.Sound;
using SDL;
using static SDL.SDL3;

namespace Quorvane.Desktop;

/// <summary>Plays the mixer's samples on its own thread, from the moment there is a sound device.</summary>
internal sealed class SoundDevice : IDisposable
{
    private const int BytesPerFrame = 2 * sizeof(float);
    private const int FramesPerBlock = 512;
    private const int BytesPerBlock = FramesPerBlock * BytesPerFrame;

    /// <summary>Long enough to bridge a busy moment, short enough for a click to sound at once.</summary>
    private const int FramesAhead = Mixer.Rate * 50 / 1000;

    /// <summary>For devices that take more than <see cref="FramesAhead"/> at once. Many Linux users set that against crackling.</summary>
    private const int MaxFramesAhead = Mixer.Rate * 250 / 1000;

    private static readonly TimeSpan RetryInterval = TimeSpan.FromSeconds(2);

    private readonly Mixer _mixer;
    private readonly float[] _samples = new float[FramesPerBlock * 2];
    private readonly Thread _thread;
    private volatile bool _isClosing;
    private unsafe SDL_AudioStream* _stream;
    private int _framesAhead = FramesAhead;
    private long _emptiedAt;

    public SoundDevice(Mixer mixer)
    {
        _mixer = mixer;
        _thread = new Thread(Feed) { Name = "Sound", IsBackground = true, Priority = ThreadPriority.AboveNormal };
        // Otherwise, SDL would ask PipeWire for blocks of 2048 frames (see TryOpen), and the sounds of all programs would come later.
        if (OperatingSystem.IsLinux())
            SDL_setenv_unsafe("PIPEWIRE_LATENCY", "1024/48000", 0);
        var start = Stopwatch.GetTimestamp();
        if (TryOpen())
            return;
        Log.Error("[Sound] There is no sound device, so the game is silent. " + SDL_GetError());
        // If the sound server doesn't answer, each attempt would freeze the game for that long.
        if (Stopwatch.GetElapsedTime(start) < RetryInterval)
            _ = AwaitDevice();
    }

    public unsafe void Dispose()
    {
        if (_stream is null)
            return;
        _isClosing = true;
        _thread.Join();
        SDL_DestroyAudioStream(_stream);
    }

    private unsafe bool TryOpen()
    {
        var spec = new SDL_AudioSpec { freq = Mixer.Rate, channels = 2, format = SDL_AUDIO_F32 };
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            return false;
        // On a busy machine, SDL's usual blocks of 1024 frames leave gaps in the music. PipeWire 1.0 also leaves one after each block
        // that is smaller than its own, and many users raise those to 2048 against crackling. PulseAudio would only delay clicks.
        if (OperatingSystem.IsLinux())
            SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, SDL_GetCurrentAudioDriver() == "pipewire" ? "2048" : "1536");
        _stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &spec, null, 0);
        if (_stream is null)
            return false;
        SDL_ResumeAudioStreamDevice(_stream);
        _thread.Start();
        return true;
    }

    /// <summary>The player's headphones may be the only device, and be turned on after the game.</summary>
    private async Task AwaitDevice()
    {
        // PipeWire answers to that, too. Its own library hangs once in a few thousand attempts, and ALSA complains in the terminal each time.
        if (OperatingSystem.IsLinux())
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "pulseaudio");
        do
        {
            // Only a new start of SDL's sound finds every kind of device, and sound servers that start late. It has to happen on the
            // main thread: SDL reads events there, and would use memory that another thread has just freed.
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            await Task.Delay(RetryInterval);
            _mixer.SkipRequested();
        }
        while (!TryOpen());
    }

    private unsafe void Feed()
    {
        while (!_isClosing && TryFill())
        {
            var filledAt = Stopwatch.GetTimestamp();
            Thread.Sleep(5);
            // Unless this thread was late, the device took that much at once.
            if (SDL_GetAudioStreamQueued(_stream) < BytesPerBlock && Stopwatch.GetElapsedTime(filledAt).TotalMilliseconds < 20)
                KeepMoreReady(filledAt);
        }
    }

    private unsafe bool TryFill()
    {
        while (!_isClosing && SDL_GetAudioStreamQueued(_stream) < _framesAhead * BytesPerFrame)
        {
            _mixer.Mix(_samples);
            fixed (float* data = _samples)
            {
                if (!SDL_PutAudioStreamData(_stream, (nint)data, BytesPerBlock))
                    return false;
            }
        }
        return true;
    }

    /// <summary>Once may be a busy moment. A device with large blocks empties the queue again and again.</summary>
    private void KeepMoreReady(long emptiedAt)
    {
        if (Stopwatch.GetElapsedTime(_emptiedAt, emptiedAt).TotalMilliseconds < 500 && _framesAhead < MaxFramesAhead)
            _framesAhead += _framesAhead / 2;
        _emptiedAt = emptiedAt;
    }
}
