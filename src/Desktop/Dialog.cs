using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Quorvane.Desktop;

/// <summary>Tells something to whoever has started the game without a console, above all why it can't begin.</summary>
internal static unsafe partial class Dialog
{
    private static readonly TimeSpan TimeLimit = TimeSpan.FromMinutes(1);

    public static void Show(string text)
    {
        // Nobody may be there to close it.
        using var end = new Timer(static _ => Environment.Exit(1), null, TimeLimit, Timeout.InfiniteTimeSpan);
        // Whoever starts it within its archive, or has taken it out of its folder, has nothing but the program, not even SDL.
        if (OperatingSystem.IsWindows())
            MessageBox(0, text, "Quorvane", 0);
        else if (NativeLibrary.TryLoad("SDL3", typeof(SDL3).Assembly, null, out _))
            SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, "Quorvane", text, null);
    }

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint window, string text, string title, uint look);
}
