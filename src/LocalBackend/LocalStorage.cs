using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Quorvane.LocalBackend;

/// <summary>Keeps uploaded texts as packed files beside the database, so that they outlive damage to it.</summary>
internal sealed class LocalStorage(string folder, Func<Caller> caller, Func<long> now) : IStorage
{
    private const string Ending = ".json.gz";

    private readonly ConcurrentExclusiveSchedulerPair _schedulers = new();

    public async Task Upload(string path, string json)
    {
        if (caller().Uid is not { } uid || !path.StartsWith($"UserData/live/{uid}/", StringComparison.Ordinal))
            throw new BackendException(BackendFailure.Denied, "A player stores files below the own account only.");
        await Run(() => Write(path, json), "The file could not be stored.");
    }

    /// <summary>Removes files, after all that was uploaded before. It fails when one of them has to stay, because another program holds it.</summary>
    public Task Remove(Func<IEnumerable<string>> files) => Run(() => Array.ForEach([.. files().Where(Path.Exists)], File.Delete), "A file could not be removed.");

    /// <summary>Ends what was begun; nothing more is taken.</summary>
    public Task Close()
    {
        _schedulers.Complete();
        return _schedulers.Completion;
    }

    public IEnumerable<string> Files() => Directory.Exists(folder) ? Directory.EnumerateFiles(folder, "*" + Ending) : [];

    /// <summary>The file that holds an uploaded text; its name is a digest, because a path may hold anything.</summary>
    public string FileOf(string path) =>
        Path.Combine(folder, Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(path)))[..32] + Ending);

    private async Task Run(Action work, string failure)
    {
        try
        {
            await Task.Factory.StartNew(work, default, TaskCreationOptions.DenyChildAttach, _schedulers.ExclusiveScheduler);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or TaskSchedulerException)
        {
            throw new BackendException(BackendFailure.Unavailable, failure, exception);
        }
    }

    /// <summary>The first line says what the name doesn't: whose it is, and when it was made.</summary>
    private void Write(string path, string json)
    {
        using var content = new MemoryStream();
        using (var packed = new GZipStream(content, CompressionLevel.Optimal, leaveOpen: true))
            packed.Write(Encoding.UTF8.GetBytes($"{path} {now()}\n{json}"));
        Engine.AtomicFile.Write(FileOf(path), content.ToArray());
    }
}
