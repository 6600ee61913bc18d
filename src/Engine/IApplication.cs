using System.Numerics;
using Engine.Graphics;
using SkiaSharp;

namespace Engine;

/// <summary>What a window runs. Everything is called on the thread of the loop; positions are on the reference canvas.</summary>
public interface IApplication
{
    void Start(IDevice device);

    /// <summary>The icon in the taskbar and window lists, read once the program has started: sprites from back to front.</summary>
    Sprite[] Icon => [];

    /// <summary>Whether nothing is going on that an idle player might be watching.</summary>
    bool IsIdle => false;

    /// <summary>Once a frame, with the real seconds since the last one.</summary>
    void Frame(float seconds);

    /// <summary>The canvas is in reference units and already centered.</summary>
    void Draw(SKCanvas canvas);

    void PointerPressed(Vector2 position);
    void PointerMoved(Vector2 position);
    void PointerReleased(Vector2 position);

    /// <summary>The pointer was lost, for example to another window.</summary>
    void PointerLost();

    void WheelTurned(float lines);
    void KeyChanged(KeyPress press);

    /// <summary>Text as the keyboard or the input method delivers it.</summary>
    void TextTyped(string text);

    /// <summary>The input method's unfinished text; empty when it is done or canceled.</summary>
    void TextComposed(string text);

    /// <summary>The window was minimized; frames continue, but rarely.</summary>
    void Pause();

    void Resume();
    void FocusChanged(bool hasFocus);

    /// <summary>The player wants to close the window. It waits for this, so that everything can be saved; false keeps it open.</summary>
    Task<bool> Close();

    /// <summary>Nothing runs on the loop any more; the window is still there.</summary>
    void End() { }
}
