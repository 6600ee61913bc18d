using System.Diagnostics;
using System.Runtime.InteropServices;
using Engine.Graphics;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Quorvane.Desktop;

/// <summary>Draws with OpenGL, on a graphics card or a software driver.</summary>
internal sealed unsafe class GlScreen : Screen
{
    private const uint Renderer = 0x1F01;
    private const uint Version = 0x1F02;
    private const long TextureMemory = 256 * 1024 * 1024;

    /// <summary>Textures unused for this many milliseconds leave the card's memory.</summary>
    private const long TextureLifetime = 60_000;

    /// <summary>Software drivers that replace a graphics card; the game draws faster without them.</summary>
    private static readonly string[] SoftwareRenderers =
    [
        "llvmpipe", "softpipe", "SwiftShader", "Software Rasterizer", "Microsoft Basic Render Driver",
        // The driver of VMware and VirtualBox. It does use the computer's card, but often loses texts and pictures.
        "SVGA3D",
    ];

    private static readonly TimeSpan PurgeInterval = TimeSpan.FromSeconds(10);

    private static readonly string[] CardDevices = ["/dev/dri", "/dev/nvidiactl", "/dev/dxg"];

    private readonly SDL_GLContextState* _gl;
    private readonly GRContext _context;
    private long _purgedAt = Stopwatch.GetTimestamp();
    private GRBackendRenderTarget? _target;

    private GlScreen(SDL_Window* window, SDL_GLContextState* gl, GRContext context) : base(window)
    {
        _gl = gl;
        _context = context;
        context.SetResourceCacheLimit(TextureMemory);
    }

    /// <summary>Linux lists graphics cards as devices. Without one, OpenGL would only load the software driver, whose 60 MB compiler stays in memory.</summary>
    public static bool IsWorthTrying => !OperatingSystem.IsLinux() || !QuadRaster.IsSupported || Array.Exists(CardDevices, Path.Exists);

    /// <summary>Null if the window has no usable OpenGL, or no graphics card.</summary>
    public static GlScreen? TryCreate(SDL_Window* window, bool acceptsSoftware)
    {
        var gl = SDL_GL_CreateContext(window);
        if (gl is null)
            return null;
        // The loop sets the pace.
        SDL_GL_SetSwapInterval(0);
        using var functions = !acceptsSoftware && IsSoftwareRenderer() && QuadRaster.IsSupported ? null : GRGlInterface.Create(FindFunction);
        // With a stencil buffer, Skia uses shaders that OpenGL 2 can't compile.
        var options = new GRContextOptions { AvoidStencilBuffers = ReadText(Version).StartsWith('2') };
        if (functions is not null && GRContext.CreateGl(functions, options) is { } context)
            return new GlScreen(window, gl, context);
        SDL_GL_DestroyContext(gl);
        return null;
    }

    protected override void ShowFrame(Action<SKCanvas> draw)
    {
        // Also closes whatever a failed draw left open.
        Surface!.Canvas.RestoreToCount(1);
        draw(Surface.Canvas);
        _context.Flush();
        SDL_GL_SwapWindow(Window);
        // Programs that record the window or draw over it, such as Discord, do so during the swap, and may leave OpenGL in another state.
        _context.ResetContext();
        if (Stopwatch.GetElapsedTime(_purgedAt) < PurgeInterval)
            return;
        _purgedAt = Stopwatch.GetTimestamp();
        _context.PurgeUnusedResources(TextureLifetime);
    }

    public override void Dispose()
    {
        Surface?.Dispose();
        _target?.Dispose();
        _context.Dispose();
        SDL_GL_DestroyContext(_gl);
        base.Dispose();
    }

    /// <summary>Skia itself doesn't find OpenGL's functions on Wayland. For EGL's own functions, X11 returns addresses that crash.</summary>
    private static nint FindFunction(string name) => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name);

    private static bool IsSoftwareRenderer()
    {
        var renderer = ReadText(Renderer);
        return Array.Exists(SoftwareRenderers, name => renderer.Contains(name, StringComparison.OrdinalIgnoreCase));
    }

    private static string ReadText(uint name)
    {
        var getText = (delegate* unmanaged<uint, byte*>)SDL_GL_GetProcAddress("glGetString");
        return getText is null ? "" : Marshal.PtrToStringUTF8((nint)getText(name)) ?? "";
    }

    protected override void Prepare()
    {
        if (Surface is not null && _target!.Width == Width && _target.Height == Height)
            return;
        Surface?.Dispose();
        _target?.Dispose();
        _target = new GRBackendRenderTarget(Width, Height, 0, 8, new GRGlFramebufferInfo(0, SKColorType.Rgba8888.ToGlSizedFormat()));
        Surface = SKSurface.Create(_context, _target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
            ?? throw new InvalidOperationException($"OpenGL can't create a surface of {Width} × {Height}.");
    }
}
