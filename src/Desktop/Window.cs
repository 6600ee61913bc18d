using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine;
using Engine.Graphics;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Quorvane.Desktop;

/// <summary>Runs an application in a window of any size and shape, which always shows the whole canvas.</summary>
internal sealed unsafe class Window : IDisposable
{
    private const int MinimizedFrameRate = 10;

    /// <summary>Frame rate while nobody is playing.</summary>
    private const int UnwatchedFrameRate = 30;

    private const int IconSize = 256;

    /// <summary>After this long without input, assume nobody is watching, unless something is going on.</summary>
    private static readonly TimeSpan IdleTimeout = TimeSpan.FromSeconds(10);

    /// <summary>A frame that begins later than this delays all that follow.</summary>
    private static readonly TimeSpan MaxLateness = TimeSpan.FromMilliseconds(2);

    /// <summary>How long the window manager may take to place the new window.</summary>
    private static readonly TimeSpan PlacementTimeout = TimeSpan.FromSeconds(5);

    /// <summary>How long saving may keep the window open after the player closed it.</summary>
    private static readonly TimeSpan CloseTimeout = TimeSpan.FromSeconds(10);

    private readonly IApplication _application;
    private readonly MainLoop _loop;
    private readonly Screen _screen;
    private readonly Device _device;
    private readonly SoundDevice _sound;
    private readonly Input _input;
    private readonly SideWalls _sideWalls = new();
    private readonly Stopwatch _clock = Stopwatch.StartNew();
    private readonly PosixSignalRegistration[] _signals;
    private readonly ManualResetEventSlim _hasClosed = new();
    private Viewport _viewport;
    private bool _hasFocus = true;
    private TimeSpan _lastInputAt;
    private TimeSpan _plannedFrameStart;
    private Task<bool>? _closing;
    private TimeSpan _closeDeadline;

    public Window(string title, IApplication application, MainLoop loop, bool? usesGl = null)
    {
        (_application, _loop) = (application, loop);
        SDL_SetAppMetadata(title, null, title.ToLowerInvariant());
        LinuxDesktop.Prepare();
        // A click that brings the window to the front also counts for the button under it.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        // A double click starts the game from a Terminal window. Since macOS 14, it would otherwise open behind it, without the keyboard.
        SDL_SetHint(SDL_HINT_MAC_BACKGROUND_APP, "0");
        // Text fields show what an input method hasn't finished. Otherwise, it appears in a corner of the window.
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition");
        // Some players have set SDL_VIDEODRIVER to Wayland for all programs, whatever desktop they are on.
        var hasDisplay = SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)
            || (SDL_SetHintWithPriority(SDL_HINT_VIDEO_DRIVER, null, SDL_HintPriority.SDL_HINT_OVERRIDE) && SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO));
        if (!hasDisplay)
            throw new StartException($"The game needs a display but found none ({SDL_GetError()}). "
                + "Please start it on a desktop, and install libX11 if that is missing.");
        X11Errors.Suppress();
        var (width, height) = WindowPlacement.SizeFor(SDL_GetPrimaryDisplay());
        _screen = Screen.Open(title, width, height, usesGl);
        if (OperatingSystem.IsWindows())
            WindowPlacement.ShowTitleBar(_screen.Window);
        SDL_SetWindowMinimumSize(_screen.Window, 180, 320);
        _viewport = Viewport.For(width, height);
        _device = new Device(_screen.Window, () => _viewport);
        _sound = new SoundDevice(_device.Sound);
        _input = new Input(application);
        _signals = [.. new[] { PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP }
            .Select(signal => PosixSignalRegistration.Create(signal, CloseOnSignal))];
    }

    private bool IsWatched => _hasFocus && (!_application.IsIdle || _clock.Elapsed < _lastInputAt + IdleTimeout);

    /// <summary>False while minimized, hidden or fully covered.</summary>
    private bool IsVisible => !_device.IsMinimized
        && (SDL_GetWindowFlags(_screen.Window) & (SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_OCCLUDED)) == 0;

    public void Run()
    {
        _application.Start(_device);
        if (_application.Icon is { Length: > 0 } icon)
            ShowIcon(icon);
        var (lastFrameStart, seconds) = (_clock.Elapsed, 0f);
        // Made once: a frame allocates nothing.
        Action<SKCanvas> drawCanvas = Draw;
        SendOrPostCallback readEvents = _ => ReadEvents(), runFrame = _ => _application.Frame(seconds), drawFrame = _ => _screen.Show(drawCanvas);
        // While the player resizes the window, Windows and macOS don't return from reading events.
        var redrawHandle = GCHandle.Alloc(() => _loop.Guard(drawFrame));
        if (!OperatingSystem.IsLinux())
            SDL_AddEventWatch(&Redraw, GCHandle.ToIntPtr(redrawHandle));
        while (_closing is null || _clock.Elapsed < _closeDeadline)
        {
            var frameStart = _clock.Elapsed;
            seconds = (float)(frameStart - lastFrameStart).TotalSeconds;
            lastFrameStart = frameStart;
            _loop.Guard(readEvents);
            _loop.Pump();
            if (_closing is { IsCompletedSuccessfully: true, Result: false })
                _closing = null;
            if (_closing is { IsCompleted: true })
                break;
            _loop.Guard(runFrame);
            if (IsVisible)
                _loop.Guard(drawFrame);
            WaitForNextFrame(frameStart);
        }
        SDL_RemoveEventWatch(&Redraw, GCHandle.ToIntPtr(redrawHandle));
        redrawHandle.Free();
        _application.End();
        if (_closing is { IsCompleted: true })
            _closing.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        Array.ForEach(_signals, signal => signal.Dispose());
        _sound.Dispose();
        _sideWalls.Dispose();
        _screen.Dispose();
        SDL_Quit();
        _hasClosed.Set();
    }

    /// <summary>If the system ends the program, it saves first, as when closed.</summary>
    private void CloseOnSignal(PosixSignalContext signal)
    {
        signal.Cancel = true;
        _device.Quit();
        // Once this returns, Windows ends a program whose console was closed.
        if (OperatingSystem.IsWindows())
            _hasClosed.Wait(CloseTimeout);
    }

    private void ShowIcon(Sprite[] layers)
    {
        var info = new SKImageInfo(IconSize, IconSize, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var picture = SKSurface.Create(info);
        foreach (var layer in layers)
            picture.Canvas.DrawImage(layer.Page, layer.Source, info.Rect, new SKSamplingOptions(SKCubicResampler.Mitchell));
        using var pixels = picture.PeekPixels();
        var icon = SDL_CreateSurfaceFrom(IconSize, IconSize, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, pixels.GetPixels(), pixels.RowBytes);
        SDL_SetWindowIcon(_screen.Window, icon);
        SDL_DestroySurface(icon);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Redraw(nint handle, SDL_Event* e)
    {
        if (e->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED)
            ((Action)GCHandle.FromIntPtr(handle).Target!)();
        return true;
    }

    private void ReadEvents()
    {
        SDL_Event e;
        while (SDL_PollEvent(&e))
        {
            if (e.Type is SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED or SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST)
                _hasFocus = e.Type == SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED;
            switch (e.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT when _closing is null:
                    _closeDeadline = _clock.Elapsed + CloseTimeout;
                    _closing = _application.Close();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                // Wayland tells only that a minimized window can't be seen. A Mac says the same of a covered one, which plays on.
                case SDL_EventType.SDL_EVENT_WINDOW_OCCLUDED when OperatingSystem.IsLinux():
                    SetMinimized(true);
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
                    SetMinimized(false);
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                    _screen.Invalidate();
                    if (OperatingSystem.IsLinux())
                        SetMinimized(false);
                    break;
                // On Linux, the window may open on another monitor than the primary one. Later, the player may move it to a smaller one.
                case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_CHANGED
                    when _clock.Elapsed < PlacementTimeout || WindowPlacement.IsTooHigh(_screen.Window):
                // Or turn the monitor, which Windows reports as a move. While another program is in front, it may only have changed the resolution.
                case SDL_EventType.SDL_EVENT_DISPLAY_CURRENT_MODE_CHANGED or SDL_EventType.SDL_EVENT_DISPLAY_MOVED
                    when _hasFocus && WindowPlacement.IsTooHigh(_screen.Window):
                    var (width, height) = WindowPlacement.SizeFor(SDL_GetDisplayForWindow(_screen.Window));
                    SDL_SetWindowSize(_screen.Window, width, height);
                    break;
                default:
                    _lastInputAt = _clock.Elapsed;
                    _input.Handle(e, _viewport, SDL_GetWindowPixelDensity(_screen.Window));
                    break;
            }
        }
    }

    private void SetMinimized(bool isMinimized)
    {
        if (_device.IsMinimized == isMinimized)
            return;
        _device.IsMinimized = isMinimized;
        if (isMinimized)
            _application.Pause();
        else
            _application.Resume();
    }

    private void Draw(SKCanvas canvas)
    {
        _viewport = Viewport.For(_screen.Width, _screen.Height);
        canvas.Clear(SideWalls.EdgeColor);
        _sideWalls.Draw(canvas, _viewport, _screen.Width, _screen.Height);
        canvas.Save();
        canvas.SetMatrix(_viewport.Matrix);
        // Otherwise, a bar at the field's edge would overlap the wall.
        canvas.ClipRect(SKRect.Create(Camera.Canvas.X, Camera.Canvas.Y));
        _application.Draw(canvas);
        canvas.Restore();
    }

    private void WaitForNextFrame(TimeSpan frameStart)
    {
        var rate = _device.IsMinimized ? MinimizedFrameRate : IsWatched ? _device.FrameRate : Math.Min(_device.FrameRate, UnwatchedFrameRate);
        // Each frame begins a moment late. If these moments added up, a 60 Hz screen would show a frame twice every few seconds.
        if (frameStart - _plannedFrameStart > MaxLateness)
            _plannedFrameStart = frameStart;
        _plannedFrameStart += TimeSpan.FromSeconds(1.0 / rate);
        _loop.PumpFor(_plannedFrameStart - _clock.Elapsed);
        var remaining = _plannedFrameStart - _clock.Elapsed;
        if (remaining > TimeSpan.Zero)
            SDL_DelayPrecise((ulong)remaining.TotalNanoseconds);
    }
}
