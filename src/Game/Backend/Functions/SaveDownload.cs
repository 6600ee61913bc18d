namespace Quorvane.Backend;

/// <summary>Outcome of a save download; <see cref="Message"/> says what went wrong.</summary>
public sealed record SaveDownload(SaveDownloadState State, SaveData? Save = null, string? Message = null, long Time = 0);

public enum SaveDownloadState
{
    Loaded,

    /// <summary>The character has no save yet.</summary>
    New,

    NotReached,

    /// <summary>It was set aside; <see cref="SaveCopy.Previous"/> may still be good.</summary>
    Unreadable,

    /// <summary>Written by a newer version of the game; this one can't overwrite it, and so must not play on.</summary>
    NewerVersion,
}

/// <summary>The backend keeps the save and the one before it.</summary>
public enum SaveCopy
{
    Latest,
    Previous,
}
