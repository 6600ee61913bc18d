using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Quorvane.Desktop;

/// <summary>
/// A clipboard manager may take over a text as soon as the game has copied it. If the game copies again just then, SDL frees the
/// new text and crashes when asked for it. So SDL isn't told who owns the clipboard; it asks whenever it reads or writes it.
/// </summary>
internal static unsafe partial class X11Clipboard
{
    private const int SelectionClear = 29;

    private static int _selectionNotify;

    public static void IgnoreOwnerChanges(SDL_Window* window)
    {
        var display = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        if (display != 0 && XQueryExtension(display, "XFIXES", out _, out _selectionNotify, out _))
            SDL_SetX11EventHook(&IsWanted, 0);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool IsWanted(nint data, nint xEvent) => *(int*)xEvent != SelectionClear && *(int*)xEvent != _selectionNotify;

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool XQueryExtension(nint display, string name, out int opcode, out int firstEvent, out int firstError);
}
