using Engine;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Quorvane.Desktop;

/// <summary>A window that can be drawn on.</summary>
internal abstract unsafe class Screen(SDL_Window* window) : IDisposable
{
    private const SDL_WindowFlags Flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;

    public SDL_Window* Window { get; } = window;

    /// <summary>In pixels, as of the last frame.</summary>
    public int Width { get; private set; }

    public int Height { get; private set; }

    protected SKSurface? Surface { get; set; }

    /// <summary>Opens a window that draws with the graphics card or, if there is none, through memory.</summary>
    /// <param name="usesGl">Forces the choice; true accepts any OpenGL driver.</param>
    public static Screen Open(string title, int width, int height, bool? usesGl = null)
    {
        if (usesGl ?? GlScreen.IsWorthTrying)
        {
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
            // Otherwise, macOS offers only OpenGL 2.
            if (OperatingSystem.IsMacOS())
                SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
            var window = SDL_CreateWindow(title, width, height, Flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
            if (window is not null && GlScreen.TryCreate(window, acceptsSoftware: usesGl == true) is { } screen)
                return screen;
            Log.Info("[Window] No usable graphics card, so frames are drawn in software. " + SDL_GetError());
            if (window is not null)
                SDL_DestroyWindow(window);
        }
        // Otherwise SDL would show the frames through OpenGL after all; only Wayland has no other way.
        if (SDL_GetCurrentVideoDriver() == "x11")
            SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
        var memoryWindow = SDL_CreateWindow(title, width, height, Flags);
        if (memoryWindow is null)
            throw new StartException("The game can't open a window: " + SDL_GetError());
        // On Wayland, this opens the window again. If it were becoming full screen by then, it would show only a corner of each frame.
        SDL_GetWindowSurface(memoryWindow);
        return new MemoryScreen(memoryWindow);
    }

    /// <summary>Shows a frame. It may be drawn in parts, and what hasn't changed isn't drawn at all.</summary>
    public void Show(Action<SKCanvas> draw)
    {
        int width, height;
        SDL_GetWindowSizeInPixels(Window, &width, &height);
        (Width, Height) = (Math.Max(1, width), Math.Max(1, height));
        Prepare();
        ShowFrame(draw);
    }

    /// <summary>The window's content was lost.</summary>
    public virtual void Invalidate() { }

    public void CopyFrame(SKBitmap picture) => Surface!.ReadPixels(picture.Info, picture.GetPixels(), picture.RowBytes, 0, 0);

    public virtual void Dispose() => SDL_DestroyWindow(Window);

    /// <summary>Makes sure that the surface has the window's size.</summary>
    protected abstract void Prepare();

    protected abstract void ShowFrame(Action<SKCanvas> draw);
}
