using System.Numerics;
using Engine;
using SDL;
using static SDL.SDL3;

namespace Quorvane.Desktop;

/// <summary>Translates system events for the application.</summary>
internal sealed unsafe class Input(IApplication application)
{
    /// <summary>What each key stood for when it was pressed. It is released as the same, even if Control is pressed meanwhile.</summary>
    private readonly Dictionary<SDL_Scancode, Key> _pressedKeys = [];

    private bool _isPressed;

    /// <param name="density">Pixels per unit of system coordinates.</param>
    public void Handle(in SDL_Event e, Viewport viewport, float density)
    {
        switch (e.Type)
        {
            // A gaming mouse moves thousands of times a second, faster than the application can follow. Only its latest position counts.
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION when IsNextEvent(SDL_EventType.SDL_EVENT_MOUSE_MOTION):
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                application.PointerMoved(CanvasPoint(e.motion.x, e.motion.y));
                break;
            // On a Mac, clicks on the title bar and beside the window get here, too, as if they had hit the window's edge.
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when OperatingSystem.IsMacOS() && e.button.windowID == 0:
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                _isPressed = true;
                application.PointerPressed(CanvasPoint(e.button.x, e.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.Button == SDLButton.SDL_BUTTON_LEFT && _isPressed:
                _isPressed = false;
                application.PointerReleased(CanvasPoint(e.button.x, e.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                application.WheelTurned(e.wheel.y);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP:
                HandleKey(e.key);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                application.TextTyped(e.text.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                application.TextComposed(e.edit.GetText() ?? "");
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                application.FocusChanged(true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                LoseFocus();
                break;
        }

        Vector2 CanvasPoint(float x, float y) => viewport.ToCanvas(new Vector2(x, y) * density);
    }

    private static bool IsNextEvent(SDL_EventType type)
    {
        SDL_Event next;
        return SDL_PeepEvents(&next, 1, SDL_EventAction.SDL_PEEKEVENT, (uint)SDL_EventType.SDL_EVENT_FIRST, (uint)SDL_EventType.SDL_EVENT_LAST) == 1
            && next.Type == type;
    }

    private void LoseFocus()
    {
        if (_isPressed)
            application.PointerLost();
        _isPressed = false;
        application.FocusChanged(false);
    }

    private void HandleKey(in SDL_KeyboardEvent e)
    {
        var withAlt = (e.mod & SDL_Keymod.SDL_KMOD_ALT) != 0;
        // Ctrl+Alt stands for AltGr on Windows and types a character: with V, a Czech or Hungarian keyboard types "@".
        var withCommand = !withAlt && (e.mod & (OperatingSystem.IsMacOS() ? SDL_Keymod.SDL_KMOD_GUI : SDL_Keymod.SDL_KMOD_CTRL)) != 0;
        // Shortcuts go by the key's letter, wherever the keyboard has it.
        if (e.down && !e.repeat)
        {
            _pressedKeys[e.scancode] = withCommand && e.key is >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z
                ? Key.A + (int)(e.key - SDL_Keycode.SDLK_A)
                : KeyOf(e.scancode);
        }
        if (_pressedKeys.GetValueOrDefault(e.scancode) is not Key.None and var key)
            application.KeyChanged(new KeyPress(key, e.down, e.repeat, withCommand, withAlt));
    }

    private static Key KeyOf(SDL_Scancode code) => code switch
    {
        >= SDL_Scancode.SDL_SCANCODE_A and <= SDL_Scancode.SDL_SCANCODE_Z => Key.A + (code - SDL_Scancode.SDL_SCANCODE_A),
        >= SDL_Scancode.SDL_SCANCODE_1 and <= SDL_Scancode.SDL_SCANCODE_9 => Key.Digit1 + (code - SDL_Scancode.SDL_SCANCODE_1),
        >= SDL_Scancode.SDL_SCANCODE_KP_1 and <= SDL_Scancode.SDL_SCANCODE_KP_9 => Key.Digit1 + (code - SDL_Scancode.SDL_SCANCODE_KP_1),
        >= SDL_Scancode.SDL_SCANCODE_F1 and <= SDL_Scancode.SDL_SCANCODE_F12 => Key.F1 + (code - SDL_Scancode.SDL_SCANCODE_F1),
        SDL_Scancode.SDL_SCANCODE_0 => Key.Digit0,
        SDL_Scancode.SDL_SCANCODE_LEFT => Key.Left,
        SDL_Scancode.SDL_SCANCODE_RIGHT => Key.Right,
        SDL_Scancode.SDL_SCANCODE_UP => Key.Up,
        SDL_Scancode.SDL_SCANCODE_DOWN => Key.Down,
        SDL_Scancode.SDL_SCANCODE_HOME => Key.Home,
        SDL_Scancode.SDL_SCANCODE_END => Key.End,
        SDL_Scancode.SDL_SCANCODE_BACKSPACE => Key.Backspace,
        SDL_Scancode.SDL_SCANCODE_DELETE => Key.Delete,
        SDL_Scancode.SDL_SCANCODE_RETURN or SDL_Scancode.SDL_SCANCODE_KP_ENTER => Key.Enter,
        SDL_Scancode.SDL_SCANCODE_ESCAPE => Key.Escape,
        SDL_Scancode.SDL_SCANCODE_TAB => Key.Tab,
        SDL_Scancode.SDL_SCANCODE_SPACE => Key.Space,
        _ => Key.None,
    };
}
