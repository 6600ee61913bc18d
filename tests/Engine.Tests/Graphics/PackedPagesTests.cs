using System.IO.Compression;
using System.Security.Cryptography;
using Engine.Graphics;

namespace Engine.Tests.Graphics;

public sealed class PackedPagesTests : IDisposable
{
    private static readonly byte[] Pixels = RandomNumberGenerator.GetBytes(300 * 200 * 4);
    private static readonly AtlasIndex.Page Page = new(AtlasIndex.Page.NameFor("new", SHA256.HashData(Pixels)), 300, 200);

    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public PackedPagesTests()
    {
        using var packed = new GZipStream(File.Create(Path.Combine(_folder, Page.File + ".gz")), CompressionLevel.Fastest);
        packed.Write(Pixels);
    }

    public void Dispose()
    {
        PackedPages.MarkCleanExit();
        PackedPages.Folder = "";
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void Unpacked_pages_replace_older_and_damaged_ones()
    {
        PackedPages.Folder = Directory.CreateDirectory(Path.Combine(_folder, "pictures")).FullName;
        var (unpacked, stranger) = (Path.Combine(PackedPages.Folder, Page.File), Path.Combine(PackedPages.Folder, "holiday.jpg"));
        File.WriteAllText(Path.Combine(PackedPages.Folder, "old.page"), "");
        File.WriteAllText(stranger, "");
        File.WriteAllBytes(unpacked, new byte[Pixels.Length]);

        Assert.Equal(PackedPages.Folder, PackedPages.Unpack([Page], _folder));

        PackedPages.MarkCleanExit();
        Assert.Equal([stranger, unpacked], Directory.GetFiles(PackedPages.Folder).Order());
        Assert.Equal(Pixels, File.ReadAllBytes(unpacked));
    }

    /// <summary>Reading every page at each start would take a third of startup.</summary>
    [Fact]
    public void Damage_by_a_power_failure_is_found_at_the_next_start()
    {
        PackedPages.Folder = Path.Combine(_folder, "pictures");
        PackedPages.Unpack([Page], _folder);
        PackedPages.MarkCleanExit();
        var unpacked = Path.Combine(PackedPages.Folder, Page.File);
        var time = File.GetLastWriteTimeUtc(unpacked);
        File.WriteAllBytes(unpacked, new byte[Pixels.Length]);
        File.SetLastWriteTimeUtc(unpacked, time);
        File.WriteAllText(Path.Combine(PackedPages.Folder, "running"), "");

        PackedPages.Unpack([Page], _folder);

        Assert.Equal(Pixels, File.ReadAllBytes(unpacked));
    }

    [Fact]
    public void Pages_that_cant_be_unpacked_are_read_compressed()
    {
        PackedPages.Folder = Path.Combine(_folder, Page.File + ".gz", "pictures");
        Assert.False(File.Exists(Path.Combine(PackedPages.Unpack([Page], _folder), Page.File)));
        using var pixels = PackedPages.Read(Page, _folder);
        Assert.Equal(Pixels, pixels.ToArray());
    }
}
