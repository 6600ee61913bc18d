using System.Numerics;
using Engine;
using Engine.Sound;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Quorvane.Desktop;

/// <summary>What this machine offers, through SDL.</summary>
internal sealed unsafe class Device(SDL_Window* window, Func<Viewport> getViewport) : IDevice
{
    private int _frameRate = 60;

    public string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set
        {
            X11Clipboard.IgnoreOwnerChanges(window);
            SDL_SetClipboardText(value);
        }
    }

    public int FrameRate
    {
        get => _frameRate;
        set => _frameRate = Math.Clamp(value, 10, 240);
    }

    public bool IsFullScreen
    {
        get => (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        set => SDL_SetWindowFullscreen(window, value);
    }

    public bool IsMinimized
    {
        get;
        set
        {
            Sound.IsMuted = field = value;
            // SDL keeps the screen on, and so a laptop awake, even for a window that can't be seen.
            _ = value ? SDL_EnableScreenSaver() : SDL_DisableScreenSaver();
        }
    }

    public Mixer Sound { get; } = new();

    public void Open(Uri address)
    {
        if (address.Scheme is "https" or "http" or "mailto")
            SDL_OpenURL(address.AbsoluteUri);
    }

    public void StartTyping(SKRect caret)
    {
        var (topLeft, bottomRight) = (getViewport().ToPixel(new(caret.Left, caret.Top)), getViewport().ToPixel(new(caret.Right, caret.Bottom)));
        var density = SDL_GetWindowPixelDensity(window);
        var area = new SDL_Rect
        {
            x = (int)(topLeft.X / density),
            y = (int)(topLeft.Y / density),
            w = (int)((bottomRight.X - topLeft.X) / density),
            h = (int)((bottomRight.Y - topLeft.Y) / density),
        };
        SDL_SetTextInputArea(window, &area, 0);
        SDL_StartTextInput(window);
    }

    public void StopTyping() => SDL_StopTextInput(window);

    /// <summary>Converts a canvas point to display coordinates.</summary>
    public Vector2 ToDisplay(Vector2 point)
    {
        int x, y;
        SDL_GetWindowPosition(window, &x, &y);
        return new Vector2(x, y) + getViewport().ToPixel(point) / SDL_GetWindowPixelDensity(window);
    }

    public void Quit()
    {
        var quit = new SDL_Event { quit = new SDL_QuitEvent { type = SDL_EventType.SDL_EVENT_QUIT } };
        SDL_PushEvent(&quit);
    }
}
