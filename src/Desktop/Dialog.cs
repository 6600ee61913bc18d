using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Quorvane.Desktop;

/// <summary>Shows a message if the game was started without a console, mainly why it can't start.</summary>
internal static unsafe partial class Dialog
{
    private static readonly TimeSpan TimeLimit = TimeSpan.FromMinutes(1);

    public static void Show(string text)
    {
        // There may be nobody to close it.
        using var exitTimer = new Timer(static _ => Environment.Exit(1), null, TimeLimit, Timeout.InfiniteTimeSpan);
        // If started inside its archive, or moved out of its folder, the program has no other files, not even SDL.
        if (OperatingSystem.IsWindows())
            MessageBox(0, text, "Quorvane", 0);
        else if (NativeLibrary.TryLoad("SDL3", typeof(SDL3).Assembly, null, out _))
            SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, "Quorvane", text, null);
    }

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint window, string text, string title, uint type);
}
