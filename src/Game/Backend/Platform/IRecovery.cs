namespace Quorvane.Backend;

/// <summary>The way back for a player whose progress is gone from the database, or can't be read any more.</summary>
public interface IRecovery
{
    /// <summary>The newest backup of a character, or of anybody when no account is named; none where nothing was kept.</summary>
    Task<Backup?> FindBackup(string? uid = null, string? userKey = null);

    /// <summary>Puts the backup in the place of the save and signs its owner in, now or as soon as the backend opens.</summary>
    Task Restore(Backup backup);

    /// <summary>Lets the backend open although the player's progress is missing.</summary>
    void BeginAnew();
}

/// <param name="Time">When it was made, in Unix milliseconds.</param>
/// <param name="Save">The plain text of the save.</param>
public sealed record Backup(string Uid, string UserKey, long Time, string Save);
