namespace Quorvane.Desktop;

/// <summary>Why the program can't start, in a sentence for the player.</summary>
internal sealed class StartException(string message) : Exception(message);
