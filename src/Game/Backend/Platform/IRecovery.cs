namespace Quorvane.Backend;

/// <summary>Recovery for a player whose progress is missing from the database or unreadable.</summary>
public interface IRecovery
{
    /// <summary>The newest backup of each character of an account, newest first. Without a uid: of the account with the newest one.</summary>
    Task<IReadOnlyList<Backup>> FindBackups(string? uid = null);

    /// <summary>Replaces an account's saves with backups and signs it in, now or as soon as the backend opens.</summary>
    Task Restore(params IReadOnlyList<Backup> backups);

    /// <summary>Lets the backend open despite missing progress.</summary>
    void StartOver();
}

/// <param name="Time">When it was made, in Unix milliseconds.</param>
/// <param name="Save">The unencrypted save.</param>
public sealed record Backup(string Uid, string UserKey, long Time, string Save)
{
    public int UserIndex => int.Parse(UserKey.AsSpan(1));
}
