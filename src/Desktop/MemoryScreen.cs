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

    public override void End()
    {
        _surface!.Flush();
        SDL_UpdateWindowSurface(Window);
    }

    public override void Dispose()
    {
        _surface?.Dispose();
        base.Dispose();
    }

    protected override SKSurface Prepare()
    {
        var shown = SDL_GetWindowSurface(Window);
        if (shown is null)
            throw new InvalidOperationException("The window can't be drawn on: " + SDL_GetError());
        if (_surface is null || shown != _shown || shown->pixels != _pixels)
        {
            _surface?.Dispose();
            _shown = shown;
            _pixels = shown->pixels;
            var info = new SKImageInfo(shown->w, shown->h, SKColorType.Bgra8888, SKAlphaType.Opaque);
            _surface = SKSurface.Create(info, _pixels, shown->pitch);
        }
        return _surface;
    }
}
