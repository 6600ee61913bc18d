using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Quorvane.LocalBackend;

/// <summary>Stores uploads as compressed files next to the database, so that they survive damage to it.</summary>
internal sealed class LocalStorage(string folder, Func<Caller> caller, Func<long> now) : IStorage
{
    private const string Extension = ".json.gz";

    private readonly ConcurrentExclusiveSchedulerPair _schedulers = new();

    public async Task Upload(string path, string json)
    {
        if (caller().Uid is not { } uid || !path.StartsWith($"UserData/live/{uid}/", StringComparison.Ordinal))
            throw new BackendException(BackendFailure.Denied, "Players can only store files under their own account.");
        await Run(() => Write(path, json), "The file can't be stored.");
    }

    /// <summary>Deletes files after all earlier uploads. Fails if one can't be deleted because another program holds it.</summary>
    public Task Remove(Func<IEnumerable<string>> files) => Run(() => Array.ForEach([.. files().Where(Path.Exists)], File.Delete), "A file can't be deleted.");

    /// <summary>Finishes pending work and accepts no more.</summary>
    public Task Close()
    {
        _schedulers.Complete();
        return _schedulers.Completion;
    }

    public IEnumerable<string> Files() => Directory.Exists(folder) ? Directory.EnumerateFiles(folder, "*" + Extension) : [];

    /// <summary>The file of an upload; its name is a hash, because a path may contain anything.</summary>
    public string FileOf(string path) =>
        Path.Combine(folder, Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(path)))[..32] + Extension);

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

    /// <summary>The first line holds what the name doesn't: the owner and the time.</summary>
    private void Write(string path, string json)
    {
        using var content = new MemoryStream();
        using (var packed = new GZipStream(content, CompressionLevel.Optimal, leaveOpen: true))
            packed.Write(Encoding.UTF8.GetBytes($"{path} {now()}\n{json}"));
        Engine.AtomicFile.Write(FileOf(path), content.ToArray());
    }
}
