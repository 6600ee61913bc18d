using System.IO.Compression;
using Engine.Graphics;

namespace Engine.Tests.Graphics;

public sealed class PackedPagesTests : IDisposable
{
    private static readonly AtlasIndex.Page Page = new("new.page", 300, 200);
    private static readonly byte[] Pixels = new byte[300 * 200 * 4];

    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public PackedPagesTests()
    {
        new Random(1).NextBytes(Pixels);
        using var packed = new GZipStream(File.Create(Path.Combine(_folder, "new.page.gz")), CompressionLevel.Fastest);
        packed.Write(Pixels);
    }

    public void Dispose()
    {
        PackedPages.Folder = "";
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void They_are_unpacked_into_the_place_of_older_ones()
    {
        PackedPages.Folder = Directory.CreateDirectory(Path.Combine(_folder, "pictures")).FullName;
        File.WriteAllText(Path.Combine(PackedPages.Folder, "old.page"), "");

        Assert.Equal(PackedPages.Folder, PackedPages.Unpack([Page], _folder));

        Assert.Equal(Pixels, File.ReadAllBytes(Assert.Single(Directory.GetFiles(PackedPages.Folder))));
    }

    [Fact]
    public void Without_a_place_for_them_they_are_read_as_they_are()
    {
        PackedPages.Folder = Path.Combine(_folder, "new.page.gz", "pictures");
        Assert.False(File.Exists(Path.Combine(PackedPages.Unpack([Page], _folder), Page.File)));
        using var pixels = PackedPages.Read(Page, _folder);
        Assert.Equal(Pixels, pixels.ToArray());
    }
}
