using Engine.Graphics;
using SDL;
using static SDL.SDL3;

namespace Quorvane.Desktop;

/// <summary>Where a new window opens, and how large.</summary>
internal static unsafe class WindowPlacement
{
    /// <summary>As high as the monitor allows, in the shape of the canvas.</summary>
    public static (int Width, int Height) SizeFor(SDL_DisplayID monitor)
    {
        SDL_Rect desktop;
        var height = SDL_GetDisplayUsableBounds(monitor, &desktop)
            ? Math.Min(desktop.h * 0.94f, desktop.w / Camera.Aspect)
            : Camera.Canvas.Y / 2;
        height = Math.Min(height, Camera.Canvas.Y);
        return ((int)(height * Camera.Aspect), (int)height);
    }

    /// <summary>Whether the window is higher than the monitor, so that part of it can't be seen wherever it is moved.</summary>
    public static bool IsTooHigh(SDL_Window* window)
    {
        int height;
        SDL_Rect bounds;
        return SDL_GetWindowSize(window, null, &height) && SDL_GetDisplayBounds(SDL_GetDisplayForWindow(window), &bounds) && height > bounds.h;
    }

    /// <summary>SDL centers a window without its title bar, part of which may then lie above the desktop. Only Windows leaves it there.</summary>
    public static void ShowTitleBar(SDL_Window* window)
    {
        int x, y, titleHeight;
        SDL_Rect desktop;
        if (SDL_GetWindowPosition(window, &x, &y) && SDL_GetWindowBordersSize(window, &titleHeight, null, null, null)
            && SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(window), &desktop))
            SDL_SetWindowPosition(window, x, Math.Max(y, desktop.y + titleHeight));
    }
}
