using System.Diagnostics;
using Engine;
using Engine.Sound;
using SDL;
using static SDL.SDL3;

namespace Quorvane.Desktop;

/// <summary>Plays the mixer's samples on its own thread, from the moment there is a sound device.</summary>
internal sealed unsafe class SoundDevice : IDisposable
{
    private const int BytesPerFrame = 2 * sizeof(float);
    private const int FramesPerBlock = 512;

    /// <summary>Long enough to bridge a busy moment, short enough for a click to sound at once.</summary>
    private const int FramesAhead = Mixer.Rate * 50 / 1000;

    /// <summary>For devices that take more than <see cref="FramesAhead"/> at once. Many Linux users set that against crackling.</summary>
    private const int MaxFramesAhead = Mixer.Rate * 250 / 1000;

    private static readonly TimeSpan RetryInterval = TimeSpan.FromSeconds(2);

    private readonly Mixer _mixer;
    private readonly Thread _thread;
    private readonly ManualResetEventSlim _closing = new();
    private SDL_AudioStream* _stream;

    public SoundDevice(Mixer mixer)
    {
        _mixer = mixer;
        // On a busy Linux machine, SDL's usual 1024 leave gaps in the music. 2048 would use up FramesAhead at once.
        if (OperatingSystem.IsLinux())
            SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "1536");
        if (!TryOpen())
            Log.Error("[Sound] There is no sound device, so the game is silent. " + SDL_GetError());
        _thread = new Thread(Play) { Name = "Sound", IsBackground = true, Priority = ThreadPriority.AboveNormal };
        _thread.Start();
    }

    public void Dispose()
    {
        _closing.Set();
        _thread.Join();
        if (_stream is not null)
            SDL_DestroyAudioStream(_stream);
    }

    private bool TryOpen()
    {
        var spec = new SDL_AudioSpec { freq = Mixer.Rate, channels = 2, format = SDL_AUDIO_F32 };
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            _stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &spec, null, 0);
        if (_stream is null)
            return false;
        SDL_ResumeAudioStreamDevice(_stream);
        return true;
    }

    private void Play()
    {
        if (_stream is null)
            AwaitDevice();
        Feed();
    }

    /// <summary>The player's headphones may be the only device, and be turned on after the game.</summary>
    private void AwaitDevice()
    {
        // ALSA would complain in the terminal each time.
        if (OperatingSystem.IsLinux())
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "pulseaudio,pipewire");
        // Only a new start of SDL's sound finds every kind of device, and sound servers that start late.
        do
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        while (!_closing.Wait(RetryInterval) && !TryOpen());
        _mixer.SkipRequested();
    }

    private void Feed()
    {
        var samples = new float[FramesPerBlock * 2];
        var framesAhead = FramesAhead;
        var emptiedAt = 0L;
        while (!_closing.IsSet)
        {
            while (SDL_GetAudioStreamQueued(_stream) < framesAhead * BytesPerFrame)
            {
                _mixer.Mix(samples);
                fixed (float* data = samples)
                {
                    if (!SDL_PutAudioStreamData(_stream, (nint)data, FramesPerBlock * BytesPerFrame))
                        return;
                }
            }
            var filledAt = Stopwatch.GetTimestamp();
            Thread.Sleep(5);
            // Unless this thread was late, the device took that much at once.
            if (SDL_GetAudioStreamQueued(_stream) >= FramesPerBlock * BytesPerFrame || Stopwatch.GetElapsedTime(filledAt).TotalMilliseconds > 20)
                continue;
            // Once may be a busy moment. A device with large blocks does it again and again.
            if (Stopwatch.GetElapsedTime(emptiedAt, filledAt).TotalMilliseconds < 500 && framesAhead < MaxFramesAhead)
                framesAhead += framesAhead / 2;
            emptiedAt = filledAt;
        }
    }
}
