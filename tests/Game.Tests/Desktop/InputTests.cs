using System.Reflection;
using Quorvane.Desktop;
using SDL;

namespace Quorvane.Tests.Desktop;

public sealed class InputTests
{
    /// <summary>Some systems report positions in pixels, others in larger units.</summary>
    [Theory]
    [InlineData(1, 400, 960)]
    [InlineData(2, 200, 480)]
    public void A_click_hits_what_lies_below_it(float density, float x, float y)
    {
        var application = DispatchProxy.Create<IApplication, Listener>();
        var press = new SDL_MouseButtonEvent { type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, button = (byte)SDLButton.SDL_BUTTON_LEFT, x = x, y = y };
        new Input(application).Handle(new SDL_Event { button = press }, Viewport.For(800, 1280), density);
        // The canvas is 720 pixels wide and stands in the middle.
        Assert.Equal((nameof(IApplication.PointerPressed), new Vector2(540, 1440)), ((Listener)(object)application).LastCall);
    }

    [Theory]
    [InlineData(SDL_Scancode.SDL_SCANCODE_2)]
    [InlineData(SDL_Scancode.SDL_SCANCODE_KP_2)]
    public void Number_keys_mean_the_same_on_the_keypad(SDL_Scancode code)
    {
        var application = DispatchProxy.Create<IApplication, Listener>();
        var press = new SDL_Event { key = new SDL_KeyboardEvent { type = SDL_EventType.SDL_EVENT_KEY_DOWN, scancode = code, down = true } };
        new Input(application).Handle(press, Viewport.For(800, 1280), 1);
        Assert.Equal(new KeyPress(Key.Digit2, true), ((Listener)(object)application).LastCall.Value);
    }

    /// <summary>On some keyboards, "@" is AltGr+V, which Windows reports as Ctrl+Alt+V.</summary>
    [Fact]
    public void A_key_that_types_is_no_shortcut()
    {
        var application = DispatchProxy.Create<IApplication, Listener>();
        var key = Press(SDL_Scancode.SDL_SCANCODE_V, SDL_Keycode.SDLK_V) with { mod = SDL_Keymod.SDL_KMOD_LCTRL | SDL_Keymod.SDL_KMOD_RALT };
        new Input(application).Handle(new SDL_Event { key = key }, Viewport.For(800, 1280), 1);
        Assert.Equal(new KeyPress(Key.V, true, WithAlt: true), ((Listener)(object)application).LastCall.Value);
    }

    /// <summary>French players walk to the left with "Q". They stop when they let go, even with a finger on Control.</summary>
    [Fact]
    public void A_key_is_released_as_what_it_was_pressed()
    {
        var application = DispatchProxy.Create<IApplication, Listener>();
        var input = new Input(application);
        var key = Press(SDL_Scancode.SDL_SCANCODE_A, SDL_Keycode.SDLK_Q);
        input.Handle(new SDL_Event { key = key }, Viewport.For(800, 1280), 1);
        key.mod = SDL_Keymod.SDL_KMOD_LCTRL;
        key.repeat = true;
        input.Handle(new SDL_Event { key = key }, Viewport.For(800, 1280), 1);
        (key.type, key.down, key.repeat) = (SDL_EventType.SDL_EVENT_KEY_UP, false, false);
        input.Handle(new SDL_Event { key = key }, Viewport.For(800, 1280), 1);
        Assert.Equal(new KeyPress(Key.A, false, WithCommand: true), ((Listener)(object)application).LastCall.Value);
    }

    /// <summary>With natural scrolling, the system has already reversed the lines, and the direction only says so.</summary>
    [Theory]
    [InlineData(SDL_MouseWheelDirection.SDL_MOUSEWHEEL_NORMAL)]
    [InlineData(SDL_MouseWheelDirection.SDL_MOUSEWHEEL_FLIPPED)]
    public void The_wheel_scrolls_the_way_that_the_system_says(SDL_MouseWheelDirection direction)
    {
        var application = DispatchProxy.Create<IApplication, Listener>();
        var turn = new SDL_Event { wheel = new SDL_MouseWheelEvent { type = SDL_EventType.SDL_EVENT_MOUSE_WHEEL, y = 2, direction = direction } };
        new Input(application).Handle(turn, Viewport.For(800, 1280), 1);
        Assert.Equal(2f, ((Listener)(object)application).LastCall.Value);
    }

    /// <summary>The window never sees the button's release.</summary>
    [Fact]
    public void Leaving_the_window_releases_the_pointer()
    {
        var application = DispatchProxy.Create<IApplication, Listener>();
        var input = new Input(application);
        var press = new SDL_MouseButtonEvent { type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, button = (byte)SDLButton.SDL_BUTTON_LEFT };
        input.Handle(new SDL_Event { button = press }, Viewport.For(800, 1280), 1);
        input.Handle(new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST }, Viewport.For(800, 1280), 1);
        Assert.Equal([nameof(IApplication.PointerPressed), nameof(IApplication.PointerLost), nameof(IApplication.FocusChanged)],
            ((Listener)(object)application).Calls);
    }

    private static SDL_KeyboardEvent Press(SDL_Scancode code, SDL_Keycode key) =>
        new() { type = SDL_EventType.SDL_EVENT_KEY_DOWN, scancode = code, key = key, down = true };

    public class Listener : DispatchProxy
    {
        public List<string?> Calls { get; } = [];

        public (string? What, object? Value) LastCall { get; private set; }

        protected override object? Invoke(MethodInfo? method, object?[]? arguments)
        {
            LastCall = (method?.Name, arguments?.FirstOrDefault());
            Calls.Add(method?.Name);
            return null;
        }
    }
}
