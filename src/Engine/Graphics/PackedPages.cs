using System.IO.Compression;
using System.Security.Cryptography;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>
/// The game ships with compressed pages. The first start unpacks them into a folder, since only mapped files take no memory
/// until they are seen.
/// </summary>
public static class PackedPages
{
    private const string PackedExtension = ".gz";

    /// <summary>Bytes that stay free on the disk, for the player's saves.</summary>
    private const long ReservedBytes = 200_000_000;

    /// <summary>The write time given to all unpacked pages; a page with any other has been modified since.</summary>
    private static readonly DateTime PageWriteTime = new(2000, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    private static readonly Lock UnpackLock = new();

    private static FileStream? _marker;

    /// <summary>The folder for unpacked pages, and nothing else; set once, before anything is loaded.</summary>
    public static string Folder { get; set; } = "";

    /// <summary>Tells the next start that this one ended cleanly.</summary>
    public static void MarkCleanExit()
    {
        _marker?.Dispose();
        _marker = null;
    }

    /// <summary>Returns the folder with the pages to map.</summary>
    internal static string Unpack(IReadOnlyList<AtlasIndex.Page> pages, string packedFolder)
    {
        if (Folder.Length == 0 || !File.Exists(Path.Combine(packedFolder, pages[0].File + PackedExtension)))
            return packedFolder;
        lock (UnpackLock)
        {
            // A second call in this process finds them ready.
            if (_marker is null)
                UpdateFolder(pages, packedFolder);
        }
        return Folder;
    }

    /// <summary>The pixels of a page that couldn't be unpacked into a file.</summary>
    internal static unsafe SKData Read(AtlasIndex.Page page, string packedFolder)
    {
        var data = SKData.Create(LengthOf(page));
        using var pixels = Open(page, packedFolder);
        pixels.ReadExactly(new Span<byte>((void*)data.Data, (int)data.Size));
        // The checksum is only read at the end, and damaged pixels may not end there.
        if (pixels.ReadByte() >= 0)
            throw new InvalidDataException($"\"{page.File}\" is damaged.");
        return data;
    }

    private static void UpdateFolder(IReadOnlyList<AtlasIndex.Page> pages, string packedFolder)
    {
        try
        {
            Directory.CreateDirectory(Folder);
            // Only after a crash: hashing all pages takes too long.
            if (CreateMarker())
                pages.AsParallel().Where(static page => !IsIntact(page)).ForAll(Delete);
            var missing = pages.Where(static page => !IsUntouched(page)).ToArray();
            Array.ForEach(missing, Delete);
            if (missing.Length > 0 && new DriveInfo(Folder).AvailableFreeSpace < missing.Sum(LengthOf) + ReservedBytes)
                throw new IOException("The disk is nearly full.");
            Task.WaitAll(Array.ConvertAll(missing, page => Task.Run(() => Unpack(page, packedFolder))));
            foreach (var oldPath in Directory.GetFiles(Folder, "*" + AtlasIndex.Page.Extension)
                .Except(pages.Select(static page => Path.Combine(Folder, page.File))))
                File.Delete(oldPath);
        }
        // On Windows, a network folder without a drive letter has no DriveInfo.
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or AggregateException or ArgumentException)
        {
            Log.Error("[Art] Some pictures can't be unpacked, so they stay in memory: " + exception.Message);
        }

        static void Delete(AtlasIndex.Page page) => File.Delete(Path.Combine(Folder, page.File));
    }

    private static void Unpack(AtlasIndex.Page page, string packedFolder)
    {
        var unfinishedPath = Path.Combine(Folder, Path.GetRandomFileName() + AtlasIndex.Page.Extension);
        try
        {
            using (var pixels = Open(page, packedFolder))
            using (var file = File.Create(unfinishedPath))
            {
                pixels.CopyTo(file);
                // Otherwise a power failure could leave an empty file.
                file.Flush(flushToDisk: true);
            }
            File.SetLastWriteTimeUtc(unfinishedPath, PageWriteTime);
            File.Move(unfinishedPath, Path.Combine(Folder, page.File), overwrite: true);
        }
        finally
        {
            File.Delete(unfinishedPath);
        }
    }

    private static GZipStream Open(AtlasIndex.Page page, string packedFolder) =>
        new(File.OpenRead(Path.Combine(packedFolder, page.File + PackedExtension)), CompressionMode.Decompress);

    /// <summary>
    /// Creates the marker of a running game. True if one was left over: then that game was cut off, and its pages may be
    /// damaged. False if a running copy still holds it.
    /// </summary>
    private static bool CreateMarker()
    {
        var path = Path.Combine(Folder, "running");
        var isLeftOver = File.Exists(path);
        try
        {
            _marker = new FileStream(path, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0, FileOptions.DeleteOnClose);
            return isLeftOver;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    private static bool IsUntouched(AtlasIndex.Page page) =>
        new FileInfo(Path.Combine(Folder, page.File)) is { Exists: true } file && file.Length == LengthOf(page) && file.LastWriteTimeUtc == PageWriteTime;

    private static bool IsIntact(AtlasIndex.Page page)
    {
        var path = Path.Combine(Folder, page.File);
        if (!File.Exists(path))
            return false;
        using var file = File.OpenRead(path);
        return page.File == AtlasIndex.Page.NameFor(page.File[..page.File.LastIndexOf('-')], SHA256.HashData(file));
    }

    private static long LengthOf(AtlasIndex.Page page) => 4L * page.Width * page.Height;
}
