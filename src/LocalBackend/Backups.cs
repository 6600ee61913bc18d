using System.IO.Compression;
using System.Text;
using System.Text.RegularExpressions;

namespace Quorvane.LocalBackend;

/// <summary>Reads the backups: one for each hour of a month.</summary>
internal sealed partial class Backups(LocalStorage storage)
{
    private static readonly string[] UserKeys = [.. Enumerable.Range(0, UserInfo.MaxSignInCount).Select(SubUserInfo.KeyOf)];

    public bool Exist => storage.Files().Any();

    public IReadOnlyList<Backup> FindNewest(string? uid)
    {
        var backups = storage.Files().Select(Read).OfType<Backup>().OrderByDescending(static backup => backup.Time).ToList();
        uid ??= backups.FirstOrDefault()?.Uid;
        return [.. backups.Where(backup => backup.Uid == uid).DistinctBy(static backup => backup.UserKey)];
    }

    /// <summary>An account's backup files: saves and item logs.</summary>
    public IEnumerable<string> FindFiles(string uid) =>
        storage.Files().Intersect(UserKeys.SelectMany(userKey => PossibleFilesOf(uid, userKey, "").Concat(PossibleFilesOf(uid, userKey, "_Log"))));

    /// <summary>Null if the file is truncated or holds something else, such as an item log.</summary>
    private Backup? Read(string file)
    {
        try
        {
            using var reader = new StreamReader(Unpack(File.ReadAllBytes(file)), Encoding.UTF8);
            var firstLine = reader.ReadLine() ?? "";
            var label = Label().Match(firstLine);
            return label.Success
                ? new Backup(label.Groups["uid"].Value, label.Groups["hero"].Value, long.Parse(label.Groups["time"].Value), reader.ReadToEnd())
                : ReadUnlabeled(file, firstLine);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            return null;
        }
    }

    /// <summary>Truncated files unpack without an error, but the length stored at their end is wrong.</summary>
    private static MemoryStream Unpack(byte[] packed)
    {
        var content = new MemoryStream();
        using (var unpacking = new GZipStream(new MemoryStream(packed), CompressionMode.Decompress))
            unpacking.CopyTo(content);
        if (packed.Length < sizeof(uint) || BitConverter.ToUInt32(packed, packed.Length - sizeof(uint)) != content.Length)
            throw new InvalidDataException("The end is missing.");
        content.Position = 0;
        return content;
    }

    /// <summary>Version 1.0.0 wrote only the save, in one line.</summary>
    private Backup? ReadUnlabeled(string file, string save) =>
        Owner().Match(save) is { Success: true } owner && Upload().Match(save) is { Success: true } upload
        && FindUserKey(file, owner.Groups[1].Value) is { } userKey
            ? new Backup(owner.Groups[1].Value, userKey, long.Parse(upload.Groups[1].Value), save)
            : null;

    /// <summary>The name is a hash of character, day and hour, so try them all.</summary>
    private string? FindUserKey(string file, string uid) =>
        UserKeys.FirstOrDefault(userKey => PossibleFilesOf(uid, userKey, "").Contains(file));

    private IEnumerable<string> PossibleFilesOf(string uid, string userKey, string suffix) =>
        from day in Enumerable.Range(1, 31)
        from hour in Enumerable.Range(0, 24)
        select storage.FileOf($"UserData/live/{uid}/{userKey}/{day:D2}_{hour:D2}{suffix}.json");

    [GeneratedRegex(@"^UserData/live/(?<uid>\w+)/(?<hero>u\d+)/\d\d_\d\d\.json (?<time>\d+)$")]
    private static partial Regex Label();

    [GeneratedRegex("\"Version\":\\{\"uid\":\"(\\w+)\"")]
    private static partial Regex Owner();

    [GeneratedRegex("\"CheckPoint\":\\{\"time\":(\\d+)")]
    private static partial Regex Upload();
}
