using Engine.Sound;
using SkiaSharp;

namespace Engine;

/// <summary>What the machine offers to a running application.</summary>
public interface IDevice
{
    string Clipboard { get; set; }

    /// <summary>Frames a second, at most.</summary>
    int FrameRate { get; set; }

    /// <summary>Whether the window takes the whole screen.</summary>
    bool FillsScreen { get; set; }

    /// <summary>The player has put the window away.</summary>
    bool IsMinimised { get; }

    Mixer Sound { get; }

    /// <summary>Shows a page or starts a mail, and nothing else.</summary>
    void Open(Uri address);

    /// <summary>Lets the player type; input methods open beside that place of the canvas.</summary>
    void StartTyping(SKRect caret);

    void StopTyping();

    /// <summary>Closes the window as if the player did.</summary>
    void Quit();
}
