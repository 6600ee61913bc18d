namespace Quorvane.Desktop;

/// <summary>Why the program can't begin here, in a sentence for whoever started it.</summary>
internal sealed class StartException(string message) : Exception(message);
