namespace Quorvane.Backend;

/// <summary>The way back for a player whose progress is gone from the database, or can't be read any more.</summary>
public interface IRecovery
{
    /// <summary>The newest backup of each character of an account, newest first. Without a name: of the account that has the newest of all.</summary>
    Task<IReadOnlyList<Backup>> FindBackups(string? uid = null);

    /// <summary>Puts backups of one account in the place of its saves and signs it in, now or as soon as the backend opens.</summary>
    Task Restore(params IReadOnlyList<Backup> backups);

    /// <summary>Lets the backend open although the player's progress is missing.</summary>
    void StartOver();
}

/// <param name="Time">When it was made, in Unix milliseconds.</param>
/// <param name="Save">The plain text of the save.</param>
public sealed record Backup(string Uid, string UserKey, long Time, string Save)
{
    public int UserIndex => int.Parse(UserKey.AsSpan(1));
}
