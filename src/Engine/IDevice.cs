using Engine.Sound;
using SkiaSharp;

namespace Engine;

/// <summary>What the machine offers to a running application.</summary>
public interface IDevice
{
    string Clipboard { get; set; }

    /// <summary>Frames a second, at most.</summary>
    int FrameRate { get; set; }

    bool IsFullScreen { get; set; }

    /// <summary>Also mutes all sound.</summary>
    bool IsMinimized { get; }

    Mixer Sound { get; }

    /// <summary>Opens web pages and new e-mails, nothing else.</summary>
    void Open(Uri address);

    /// <summary>Starts text input; input methods open next to the caret.</summary>
    void StartTyping(SKRect caret);

    void StopTyping();

    /// <summary>Closes the window as if the player did.</summary>
    void Quit();
}
