using Engine;
using Engine.Sound;
using SDL;
using static SDL.SDL3;

namespace Quorvane.Desktop;

/// <summary>Plays the mixer's samples on its own thread; does nothing without a sound device.</summary>
internal sealed unsafe class SoundDevice : IDisposable
{
    private const int BytesPerFrame = 2 * sizeof(float);
    private const int FramesPerBlock = 512;

    /// <summary>Long enough to bridge a busy moment, short enough for a click to sound at once.</summary>
    private const int FramesAhead = Mixer.Rate * 50 / 1000;

    private readonly Mixer _mixer;
    private readonly SDL_AudioStream* _stream;
    private readonly Thread? _thread;
    private volatile bool _isClosing;

    public SoundDevice(Mixer mixer)
    {
        _mixer = mixer;
        // On a busy Linux machine, SDL's usual 1024 leave gaps in the music. 2048 would use up FramesAhead at once.
        if (OperatingSystem.IsLinux())
            SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "1536");
        var spec = new SDL_AudioSpec { freq = Mixer.Rate, channels = 2, format = SDL_AUDIO_F32 };
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            _stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &spec, null, 0);
        if (_stream is null)
        {
            Log.Error("[Sound] There is no sound device, so the game stays silent. " + SDL_GetError());
            return;
        }
        SDL_ResumeAudioStreamDevice(_stream);
        _thread = new Thread(Feed) { Name = "Sound", IsBackground = true, Priority = ThreadPriority.AboveNormal };
        _thread.Start();
    }

    public void Dispose()
    {
        _isClosing = true;
        _thread?.Join();
        if (_stream is not null)
            SDL_DestroyAudioStream(_stream);
    }

    private void Feed()
    {
        var samples = new float[FramesPerBlock * 2];
        while (!_isClosing)
        {
            while (SDL_GetAudioStreamQueued(_stream) < FramesAhead * BytesPerFrame)
            {
                _mixer.Mix(samples);
                fixed (float* data = samples)
                {
                    if (!SDL_PutAudioStreamData(_stream, (nint)data, FramesPerBlock * BytesPerFrame))
                        return;
                }
            }
            Thread.Sleep(5);
        }
    }
}
