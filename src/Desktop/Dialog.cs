using SDL;
using static SDL.SDL3;

namespace Quorvane.Desktop;

/// <summary>Tells whoever has started the game without a console why it can't begin.</summary>
internal static unsafe class Dialog
{
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    public static void Show(string text)
    {
        // Nobody may be there to close it.
        using var end = new Timer(static _ => Environment.Exit(1), null, Patience, Timeout.InfiniteTimeSpan);
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, "Quorvane", text, null);
    }
}
