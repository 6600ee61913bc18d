using Engine.Graphics;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Quorvane.Desktop;

/// <summary>Draws into memory that the system then shows.</summary>
internal sealed unsafe class MemoryScreen(SDL_Window* window) : Screen(window)
{
    private SKSurface? _surface;
    private SDL_Surface* _shown;
    private nint _pixels;
    private SKImageInfo _info;
    private ChangeFinder? _changes;

    public override void Forget() => _changes?.Forget();

    public override void Dispose()
    {
        _surface?.Dispose();
        _changes?.Dispose();
        base.Dispose();
    }

    protected override void Show(SKSurface surface, Action<SKCanvas> draw)
    {
        var places = _changes!.Redraw(draw);
        Span<SDL_Rect> shown = stackalloc SDL_Rect[places.Length];
        for (var i = 0; i < places.Length; i++)
            shown[i] = new SDL_Rect { x = places[i].Left, y = places[i].Top, w = places[i].Width, h = places[i].Height };
        fixed (SDL_Rect* first = shown)
        {
            if (shown.Length > 0)
                SDL_UpdateWindowSurfaceRects(Window, first, shown.Length);
        }
    }

    protected override SKSurface Prepare()
    {
        var shown = SDL_GetWindowSurface(Window);
        if (shown is null)
            throw new InvalidOperationException("The window can't be drawn on: " + SDL_GetError());
        var info = new SKImageInfo(shown->w, shown->h, SKColorType.Bgra8888, SKAlphaType.Opaque);
        // After a resize, the new buffer may start at the old address.
        if (_surface is null || shown != _shown || shown->pixels != _pixels || info != _info)
        {
            _surface?.Dispose();
            _shown = shown;
            _pixels = shown->pixels;
            _info = info;
            _surface = SKSurface.Create(info, _pixels, shown->pitch);
            using var last = _changes;
            _changes = new ChangeFinder(_surface.PeekPixels(), last);
        }
        return _surface;
    }
}
