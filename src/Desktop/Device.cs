using System.Numerics;
using Engine;
using Engine.Sound;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Quorvane.Desktop;

/// <summary>What this machine offers, through SDL.</summary>
internal sealed unsafe class Device(SDL_Window* window, Func<Fit> fit) : IDevice
{
    private int _frameRate = 60;

    public string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public int FrameRate
    {
        get => _frameRate;
        set => _frameRate = Math.Clamp(value, 10, 240);
    }

    public bool FillsScreen
    {
        get => (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        set => SDL_SetWindowFullscreen(window, value);
    }

    public bool IsMinimized
    {
        get;
        set => Sound.IsMuted = field = value;
    }

    public Mixer Sound { get; } = new();

    public void Open(Uri address)
    {
        if (address.Scheme is "https" or "http" or "mailto")
            SDL_OpenURL(address.AbsoluteUri);
    }

    public void StartTyping(SKRect caret)
    {
        var (corner, end) = (fit().ToPixel(new(caret.Left, caret.Top)), fit().ToPixel(new(caret.Right, caret.Bottom)));
        var density = SDL_GetWindowPixelDensity(window);
        var area = new SDL_Rect
        {
            x = (int)(corner.X / density),
            y = (int)(corner.Y / density),
            w = (int)((end.X - corner.X) / density),
            h = (int)((end.Y - corner.Y) / density),
        };
        SDL_SetTextInputArea(window, &area, 0);
        SDL_StartTextInput(window);
    }

    public void StopTyping() => SDL_StopTextInput(window);

    /// <summary>Converts a canvas point to display coordinates.</summary>
    public Vector2 OnDisplay(Vector2 point)
    {
        int x, y;
        SDL_GetWindowPosition(window, &x, &y);
        return new Vector2(x, y) + fit().ToPixel(point) / SDL_GetWindowPixelDensity(window);
    }

    public void Quit()
    {
        var quit = new SDL_Event { quit = new SDL_QuitEvent { type = SDL_EventType.SDL_EVENT_QUIT } };
        SDL_PushEvent(&quit);
    }
}
