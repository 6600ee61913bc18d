using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>Pages are mapped from files; once the graphics card has its copy, the memory can serve others.</summary>
internal static partial class MappedPages
{
    /// <summary>Lets the system take the memory at once. What is asked for again is read from the file again.</summary>
    private const int PageOut = 21;

    public static void Release(SKImage page)
    {
        if (!OperatingSystem.IsLinux())
            return;
        using var pixels = page.PeekPixels();
        if (pixels is not null)
            _ = Advise(pixels.GetPixels(), (nuint)pixels.BytesSize, PageOut);
    }

    [LibraryImport("libc", EntryPoint = "madvise")]
    private static partial int Advise(nint start, nuint length, int advice);
}
