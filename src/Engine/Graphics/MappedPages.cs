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
        // Handing a page over takes as much memory again for a moment, which the C library would keep.
        if (NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "malloc_trim", out _))
            _ = Trim(0);
    }

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint kept);

    [LibraryImport("libc", EntryPoint = "madvise")]
    private static partial int Advise(nint start, nuint length, int advice);
}
