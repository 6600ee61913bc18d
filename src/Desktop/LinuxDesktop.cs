using System.Diagnostics;
using static SDL.SDL3;

namespace Quorvane.Desktop;

/// <summary>What SDL should know about a Linux desktop before it opens a window there.</summary>
internal static class LinuxDesktop
{
    public static void Prepare()
    {
        if (!OperatingSystem.IsLinux())
            return;
        // If no message bus runs, as outside a desktop, SDL searches for a program to start one, which takes as long as opening the window.
        if (!File.Exists(Path.Join(Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR"), "bus")))
            SDL_setenv_unsafe("DBUS_SESSION_BUS_ADDRESS", "disabled:", 0);
        // Wayland windows on GNOME need a library for their title bar, and then never learn that they were minimized.
        if (Environment.GetEnvironmentVariable("XDG_CURRENT_DESKTOP")?.Contains("GNOME") == true)
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11,wayland");
        // Otherwise, KDE turns off all desktop effects while the game is open, even in a window.
        SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
        // X11 reports each click to SDL twice. A quick one, or one in a slow frame, would count twice.
        SDL_SetHint("SDL_VIDEO_X11_XINPUT2", "0");
        // While a mouse button is down, SDL keeps all clicks to itself. At a breakpoint, not even the debugger would get any.
        if (Debugger.IsAttached)
            SDL_SetHint(SDL_HINT_MOUSE_AUTO_CAPTURE, "0");
    }
}
