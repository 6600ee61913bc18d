using Quorvane.Desktop;
using Quorvane.Tests.Ui;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Quorvane.Tests.Desktop;

public class GraphicsCardTests
{
    /// <summary>At this scale no edge hits the center of a pixel, where each renderer rounds its own way.</summary>
    private const int Width = 648;

    private const int Height = 1152;

    /// <summary>Antialiasing differs, so squares of this size are compared.</summary>
    private const int Side = 6;

    /// <summary>Without the raster, as on ARM processors, small pictures come out a little rougher.</summary>
    private static readonly int Tolerance = QuadRaster.IsSupported ? 14 : 20;

    private static readonly SKImageInfo Format = new(Width, Height, SKColorType.Bgra8888);

    [Fact]
    public async Task Lobby_and_battle_look_the_same_through_OpenGL_and_through_memory()
    {
        if (!OperatingSystem.IsLinux())
            return;
        using var display = await OpenDisplay(Width, Height);
        using (var screen = Screen.Open("Comparison", Width, Height, usesGl: true))
        {
            Assert.IsType<GlScreen>(screen);
            using (var lobby = new GameStage(sprites: SpriteStore.Load()))
            {
                lobby.EnterLobby();
                lobby.Step(1);
                Compare(lobby, screen, "lobby");
            }
            using var battle = new Stage(sprites: SpriteStore.Load());
            var watched = new WatchedBattle(12);
            watched.Run(20);
            battle.Tree.Root.Add(watched.Screen);
            battle.Step(1);
            Compare(battle, screen, "battle");
        }
        SDL_Quit();
    }

    [Fact]
    public Task OpenGL_draws_everything_again_after_the_computer_slept() => TestSamePictureAfter("Sleep", static lobby =>
    {
        LoseTextures();
        lobby.Tree.Sprites.ReleasePixels();
    });

    /// <summary>Some don't restore the settings that they changed.</summary>
    [Fact]
    public Task OpenGL_draws_as_before_after_another_program_drew_over_the_window() =>
        TestSamePictureAfter("Overlay", static _ => SelectTextureUnit(5));

    /// <summary>As on Wayland. X11 itself uses GLX.</summary>
    [Fact]
    public async Task OpenGL_also_works_through_EGL()
    {
        if (!OperatingSystem.IsLinux())
            return;
        using var display = await OpenDisplay(Width, Height);
        SDL_SetHint(SDL_HINT_VIDEO_FORCE_EGL, "1");
        using (var screen = Screen.Open("EGL", Width, Height, usesGl: true))
            Assert.IsType<GlScreen>(screen);
        SDL_ResetHint(SDL_HINT_VIDEO_FORCE_EGL);
        SDL_Quit();
    }

    /// <summary>The system may reuse the last picture's memory, above all when both have the same size.</summary>
    [Fact]
    public async Task Drawing_through_memory_fills_a_window_of_another_shape()
    {
        if (!OperatingSystem.IsLinux())
            return;
        using var display = await OpenDisplay(Height, Height);
        using (var screen = Screen.Open("Shapes", Width, Height, usesGl: false))
        {
            for (var turn = 0; turn < 5; turn++)
            {
                Assert.Equal((turn, uint.MaxValue), (turn, LastPixel(screen, Height, Width)));
                Assert.Equal((turn, uint.MaxValue), (turn, LastPixel(screen, Width, Height)));
            }
        }
        SDL_Quit();
    }

    [Fact]
    public async Task Drawing_through_memory_keeps_colors_on_a_16_bit_display()
    {
        if (!OperatingSystem.IsLinux())
            return;
        using var display = await OpenDisplay(Width, Height, depth: 16);
        using (var screen = Screen.Open("Colors", Width, Height, usesGl: false))
        {
            screen.Show(static canvas => canvas.Clear(SKColors.Red));
            Assert.Equal(0xF800, FirstPixel(screen));
        }
        SDL_Quit();
    }

    private static async Task TestSamePictureAfter(string name, Action<GameStage> disturb)
    {
        if (!OperatingSystem.IsLinux())
            return;
        using var display = await OpenDisplay(Width, Height);
        using (var screen = Screen.Open(name, Width, Height, usesGl: true))
        using (var lobby = new GameStage(sprites: SpriteStore.Load()))
        using (SKBitmap before = new(Format), after = new(Format))
        {
            lobby.EnterLobby();
            lobby.Step(1);
            // The ground is drawn once more before a picture of it is kept.
            for (var frame = 0; frame < 3; frame++)
                screen.Show(canvas => Draw(lobby, canvas));
            screen.CopyFrame(before);
            // Other programs change OpenGL's settings right after a frame is shown.
            screen.Show(canvas => Draw(lobby, canvas));
            disturb(lobby);
            screen.Show(canvas => Draw(lobby, canvas));
            screen.CopyFrame(after);
            Assert.Null(FindDifference(before.Bytes, after.Bytes));
        }
        SDL_Quit();
    }

    private static unsafe ushort FirstPixel(Screen screen) => *(ushort*)SDL_GetWindowSurface(screen.Window)->pixels;

    private static unsafe uint LastPixel(Screen screen, int width, int height)
    {
        SDL_SetWindowSize(screen.Window, width, height);
        SDL_SyncWindow(screen.Window);
        using var white = new SKPaint { Color = SKColors.White };
        screen.Show(canvas =>
        {
            canvas.Clear(SKColors.Black);
            canvas.DrawRect(width - 1, height - 1, 1, 1, white);
        });
        var shown = SDL_GetWindowSurface(screen.Window);
        Assert.Equal((width, height), (shown->w, shown->h));
        return *(uint*)(shown->pixels + (height - 1) * shown->pitch + (width - 1) * sizeof(uint));
    }

    private static async Task<VirtualDisplay> OpenDisplay(int width, int height, int depth = 24)
    {
        var display = await VirtualDisplay.Open(width, height, depth);
        SDL_setenv_unsafe("DISPLAY", display.Name, 1);
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11");
        Assert.True(SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO), SDL_GetError());
        return display;
    }

    private static void Compare(Stage stage, Screen screen, string name)
    {
        using var byCard = new SKBitmap(Format);
        using var throughMemory = SKSurface.Create(Format);
        using var pixels = throughMemory.PeekPixels();
        using var changes = new ChangeFinder(pixels);
        screen.Show(canvas => Draw(stage, canvas));
        screen.CopyFrame(byCard);
        changes.Redraw(canvas => Draw(stage, canvas));
        var difference = FindDifference(byCard.Bytes, pixels.GetPixelSpan());
        if (difference is not null)
        {
            SavePicture(byCard.PeekPixels(), name + "-gl");
            SavePicture(pixels, name + "-memory");
        }
        Assert.Equal((name, null), (name, difference));
    }

    private static void Draw(Stage stage, SKCanvas canvas)
    {
        canvas.Clear(SKColors.Black);
        canvas.SetMatrix(Viewport.For(Width, Height).Matrix);
        stage.Tree.Draw(canvas);
    }

    /// <summary>As some drivers do while the computer sleeps.</summary>
    private static unsafe void LoseTextures()
    {
        const uint rgba = 0x1908, unsignedByte = 0x1401;
        var isTexture = (delegate* unmanaged<uint, byte>)SDL_GL_GetProcAddress("glIsTexture");
        var clear = (delegate* unmanaged<uint, int, uint, uint, void*, void>)SDL_GL_GetProcAddress("glClearTexImage");
        for (var texture = 1u; texture < 1000; texture++)
        {
            if (isTexture(texture) != 0)
                clear(texture, 0, rgba, unsignedByte, null);
        }
    }

    private static unsafe void SelectTextureUnit(uint index)
    {
        const uint firstUnit = 0x84C0;
        ((delegate* unmanaged<uint, void>)SDL_GL_GetProcAddress("glActiveTexture"))(firstUnit + index);
    }

    /// <summary>The first square whose mean color differs.</summary>
    private static SKPointI? FindDifference(ReadOnlySpan<byte> one, ReadOnlySpan<byte> other)
    {
        for (var top = 0; top < Height; top += Side)
        {
            for (var left = 0; left < Width; left += Side)
            {
                for (var part = 0; part < 3; part++)
                {
                    var sum = 0;
                    for (var i = 0; i < Side * Side; i++)
                    {
                        var at = ((top + i / Side) * Width + left + i % Side) * 4 + part;
                        sum += one[at] - other[at];
                    }
                    if (Math.Abs(sum) > Tolerance * Side * Side)
                        return new SKPointI(left, top);
                }
            }
        }
        return null;
    }

    private static void SavePicture(SKPixmap picture, string name)
    {
        var file = Path.Combine(TestEnvironment.Root, "artifacts", "comparison", name + ".png");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using var stream = File.Create(file);
        picture.Encode(stream, SKEncodedImageFormat.Png, 90);
    }
}
