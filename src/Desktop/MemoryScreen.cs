using Engine.Graphics;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Quorvane.Desktop;

/// <summary>Draws into memory that the system then shows.</summary>
internal sealed unsafe class MemoryScreen(SDL_Window* window) : Screen(window)
{
    private SDL_Surface* _windowSurface;
    private nint _pixels;
    private SKImageInfo _info;
    private ChangeFinder? _changeFinder;

    /// <summary>The frame before its conversion for a display with other pixels, such as a 16-bit remote desktop; otherwise null.</summary>
    private SDL_Surface* _unconverted;

    public override void Invalidate() => _changeFinder?.Invalidate();

    public override void Dispose()
    {
        Surface?.Dispose();
        _changeFinder?.Dispose();
        SDL_DestroySurface(_unconverted);
        base.Dispose();
    }

    protected override void ShowFrame(Action<SKCanvas> draw)
    {
        var regions = _changeFinder!.Redraw(draw);
        Span<SDL_Rect> rects = stackalloc SDL_Rect[regions.Length];
        for (var i = 0; i < regions.Length; i++)
            rects[i] = new SDL_Rect { x = regions[i].Left, y = regions[i].Top, w = regions[i].Width, h = regions[i].Height };
        fixed (SDL_Rect* first = rects)
        {
            if (_unconverted is not null)
            {
                for (var i = 0; i < rects.Length; i++)
                    SDL_BlitSurface(_unconverted, first + i, _windowSurface, first + i);
            }
            if (rects.Length > 0)
                SDL_UpdateWindowSurfaceRects(Window, first, rects.Length);
        }
    }

    protected override void Prepare()
    {
        var windowSurface = SDL_GetWindowSurface(Window);
        if (windowSurface is null)
            throw new InvalidOperationException("The window can't be drawn on: " + SDL_GetError());
        var info = new SKImageInfo(windowSurface->w, windowSurface->h, SKColorType.Bgra8888, SKAlphaType.Opaque);
        // After a resize, the new buffer may start at the old address.
        if (Surface is not null && windowSurface == _windowSurface && windowSurface->pixels == _pixels && info == _info)
            return;
        Surface?.Dispose();
        _windowSurface = windowSurface;
        _pixels = windowSurface->pixels;
        _info = info;
        SDL_DestroySurface(_unconverted);
        _unconverted = windowSurface->format is SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888
            ? null
            : SDL_CreateSurface(info.Width, info.Height, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888);
        var target = _unconverted is null ? windowSurface : _unconverted;
        Surface = SKSurface.Create(info, target->pixels, target->pitch);
        using var previous = _changeFinder;
        _changeFinder = new ChangeFinder(Surface.PeekPixels(), previous);
    }
}
