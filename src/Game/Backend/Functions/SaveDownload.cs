namespace Quorvane.Backend;

/// <summary>What became of fetching a save; <see cref="Message"/> says what was wrong.</summary>
public sealed record SaveDownload(SaveDownloadState State, SaveData? Save = null, string? Message = null, long Time = 0);

public enum SaveDownloadState
{
    Loaded,

    /// <summary>The character has no save yet.</summary>
    New,

    NotReached,

    /// <summary>It was set aside; <see cref="SaveCopy.Previous"/> may still be good.</summary>
    Unreadable,

    /// <summary>A newer version of the game has written it; this one can't save over it, and so must not play on.</summary>
    NewerVersion,
}

/// <summary>The backend keeps the save and the one before it.</summary>
public enum SaveCopy
{
    Latest,
    Previous,
}
