using System.Security.Cryptography;
using System.Text.Json;

namespace Quorvane.LocalBackend;

/// <summary>Keeps the newest save of each character, and the one before it.</summary>
internal static class SaveFunctions
{
    private const string Previous = "Previous";

    /// <summary>Marks a stored save that has lost its content: unreadable, but not missing.</summary>
    private const string Damaged = "?";

    private static readonly DataPath Saves = "Saves";

    public static ResData Set(Request request)
    {
        var (data, time) = (request.GetText("data"), request.GetInteger("time"));
        if (data.Length == 0 || time < 0)
            return request.Refuse(ResCode.MissingData, "The save or its time is missing.");
        if (VersionOf(request.Cipher, data, time) is not { } version)
            return request.Refuse(ResCode.Error, "The save can't be read; the stored one was kept.");

        var path = PathOf(request.Uid, request.GetText("userKey"));
        var stored = request.Transaction.ReadMap(path);
        if (Version.TryParse(stored?.GetValueOrDefault("version") as string, out var storedVersion) && storedVersion > version)
            return request.Refuse(ResCode.Version, "The stored save comes from a newer version.");
        if (stored is not null)
            request.Transaction.Write(path / Previous, stored);
        request.Transaction.Write(path, new Map { ["data"] = data, ["time"] = time, ["version"] = version.ToString() });
        return request.Done();
    }

    /// <summary>Returns the newest save, or with "copy" = "Previous" the one before it. Empty data means there never was one.</summary>
    public static ResData Get(Request request)
    {
        var path = PathOf(request.Uid, request.GetText("userKey"));
        var stored = request.Transaction.ReadMap(request.GetText("copy") == Previous ? path / Previous : path);
        return stored is null
            ? request.Done("")
            : new ResData(ResCode.Success, "", stored.GetValueOrDefault("data") ?? Damaged, stored.GetValueOrDefault("time") as long? ?? 0);
    }

    /// <summary>Makes backups the newest saves and signs in their owner, who may be new to this database.</summary>
    public static void Restore(Transaction transaction, DocumentCipher cipher, IReadOnlyList<Backup> backups)
    {
        AccountStore.RecoverAccount(transaction, backups[0].Uid);
        foreach (var (uid, userKey, time, save) in backups)
        {
            var data = cipher.Encrypt(save, time);
            var version = VersionOf(cipher, data, time) ?? new Version(0, 0);
            transaction.Write(PathOf(uid, userKey), new Map { ["data"] = data, ["time"] = time, ["version"] = version.ToString() });
        }
    }

    public static bool HasSaves(Transaction transaction, string uid) => DataPath.IsValidName(uid) && transaction.ReadBelow(Saves / uid).Count > 0;

    public static void Remove(Transaction transaction, string uid, string userKey) => transaction.Clear(PathOf(uid, userKey));

    private static DataPath PathOf(string uid, string userKey) => Saves / uid / userKey;

    /// <summary>The version of the game that wrote a save, or null when the save can't be read.</summary>
    private static Version? VersionOf(DocumentCipher cipher, string data, long time)
    {
        try
        {
            using var save = JsonDocument.Parse(cipher.Decrypt(data, time));
            var version = save.RootElement.GetProperty("PlayData").GetProperty("Version").GetProperty("AppVersion").GetString();
            return Version.TryParse(version, out var parsed) ? parsed : new Version(0, 0);
        }
        catch (Exception exception)
            when (exception is FormatException or CryptographicException or JsonException or KeyNotFoundException or InvalidOperationException)
        {
            return null;
        }
    }
}
