using SkiaSharp;

namespace Quorvane.ArtPacker;

/// <summary>The icon of the Windows program, made of the drawings in icon.txt: one picture for each size it is shown in.</summary>
internal static class Icon
{
    private static readonly int[] Sizes = [16, 24, 32, 48, 64, 256];

    /// <param name="path">The file to write.</param>
    /// <param name="layers">Square drawings, from back to front.</param>
    public static void Write(string path, Drawing[] layers)
    {
        const int headerSize = 6, entrySize = 16;
        var pictures = Array.ConvertAll(Sizes, size => Draw(size, layers));
        using var file = new BinaryWriter(File.Create(path));
        file.Write([0, 0, 1, 0, (byte)Sizes.Length, 0]);
        var offset = headerSize + entrySize * Sizes.Length;
        foreach (var (size, picture) in Sizes.Zip(pictures))
        {
            // 256 is written as 0; one plane of 32 bits follows.
            file.Write([(byte)size, (byte)size, 0, 0, 1, 0, 32, 0]);
            file.Write(picture.Length);
            file.Write(offset);
            offset += picture.Length;
        }
        foreach (var picture in pictures)
            file.Write(picture);
    }

    private static byte[] Draw(int size, Drawing[] layers)
    {
        using var surface = SKSurface.Create(new SKImageInfo(size, size));
        foreach (var layer in layers)
        {
            using var picture = layer.Render();
            surface.Canvas.SetMatrix(SKMatrix.CreateScale(size / layer.Size.X, size / layer.Size.Y));
            surface.Canvas.DrawPicture(picture);
        }
        using var image = surface.Snapshot();
        using var encoded = image.Encode(SKEncodedImageFormat.Png, 100);
        return encoded.ToArray();
    }
}
