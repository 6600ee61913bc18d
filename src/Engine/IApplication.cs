using System.Numerics;
using Engine.Graphics;
using SkiaSharp;

namespace Engine;

/// <summary>What a window runs. Everything is called on the thread of the loop; places are on the reference canvas.</summary>
public interface IApplication
{
    void Start(IDevice device);

    /// <summary>The picture by which the system's bars and lists show the program, once it has started: sprites from back to front.</summary>
    Sprite[] Icon => [];

    /// <summary>Whether nothing goes on that somebody has to follow who touches nothing.</summary>
    bool IsIdle => false;

    /// <summary>Once a frame, with the real seconds since the last one.</summary>
    void Frame(float seconds);

    /// <summary>The canvas is in reference units and already centred.</summary>
    void Draw(SKCanvas canvas);

    void PointerPressed(Vector2 place);
    void PointerMoved(Vector2 place);
    void PointerReleased(Vector2 place);

    /// <summary>The pointer was taken away, as when another window comes up.</summary>
    void PointerLost();

    void WheelTurned(float lines);
    void KeyChanged(KeyPress press);

    /// <summary>Text as the keyboard or the input method delivers it.</summary>
    void TextTyped(string text);

    /// <summary>What the input method has not finished yet; empty when it gave up or is done.</summary>
    void TextComposed(string text);

    /// <summary>The window was minimised; frames go on, few and unseen.</summary>
    void Pause();

    void Resume();
    void FocusChanged(bool hasFocus);

    /// <summary>
    /// The player closes the window: it stays until this is done, so that everything can be saved. False keeps it open.
    /// </summary>
    Task<bool> Close();

    /// <summary>Nothing runs on the loop any more; the window is still there.</summary>
    void End() { }
}
