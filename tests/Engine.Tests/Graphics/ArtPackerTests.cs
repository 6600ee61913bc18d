using System.Diagnostics;
using Engine.Graphics;

namespace Engine.Tests.Graphics;

public sealed class ArtPackerTests : IDisposable
{
    private const string Square = """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64"><rect width="64" height="64" fill="FILL"/></svg>""";

    private readonly string _folder = Directory.CreateTempSubdirectory("art").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_drawing_can_recolor_another_one()
    {
        Draw("Plate", Square.Replace("FILL", "#112233"));
        Draw("Plate_Gold", """<svg xmlns="http://www.w3.org/2000/svg" data-like="Plate" data-swap="#112233=#FFCC00"/>""");

        Assert.Equal((0, ""), Pack());

        var index = AtlasIndex.Read(Path.Combine(_folder, "packed", AtlasIndex.FileName));
        Assert.Equal(["Plate", "Plate_Gold"], index.Sprites.Select(sprite => sprite.Name));
        Assert.Equal([0x11, 0x22, 0x33], ColorOf(index, index.Sprites[0]));
        Assert.Equal([0xFF, 0xCC, 0x00], ColorOf(index, index.Sprites[1]));
    }

    [Theory]
    [InlineData("<svg><path></svg>")]
    [InlineData("""<svg xmlns="http://www.w3.org/2000/svg"/>""")]
    [InlineData("""<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64"><path fill="url(#nothing)" d="M0 0"/></svg>""")]
    [InlineData("""<svg xmlns="http://www.w3.org/2000/svg" data-like="Nobody"/>""")]
    public void A_broken_drawing_is_reported(string drawing)
    {
        Draw("Broken", drawing);

        var (code, errors) = Pack();

        Assert.Equal(1, code);
        Assert.Contains("Broken.svg(1): error", errors);
    }

    private void Draw(string name, string drawing)
    {
        Directory.CreateDirectory(Path.Combine(_folder, "ui"));
        File.WriteAllText(Path.Combine(_folder, "ui", name + ".svg"), drawing);
    }

    private (int Code, string Errors) Pack()
    {
        var output = new DirectoryInfo(AppContext.BaseDirectory);
        var packer = Path.Combine(output.FullName, "..", "..", "..", "..", "..",
            "tools", "ArtPacker", "bin", output.Parent!.Name, output.Name, "ArtPacker.dll");
        using var process = Process.Start(new ProcessStartInfo("dotnet", [packer, _folder, Path.Combine(_folder, "packed")])
        {
            RedirectStandardError = true,
            RedirectStandardOutput = true,
        })!;
        var errors = process.StandardError.ReadToEnd();
        process.WaitForExit();
        return (process.ExitCode, errors);
    }

    private byte[] ColorOf(AtlasIndex index, AtlasIndex.Entry sprite)
    {
        var page = index.Pages[sprite.Page];
        var pixels = File.ReadAllBytes(Path.Combine(_folder, "packed", page.File));
        var middle = ((sprite.Source.Top + sprite.Source.Height / 2) * page.Width + sprite.Source.Left + sprite.Source.Width / 2) * 4;
        return pixels[middle..(middle + 3)];
    }
}
