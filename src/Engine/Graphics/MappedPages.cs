using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>Pages are mapped from files; what was copied to the graphics card needn't stay in memory as well.</summary>
internal static partial class MappedPages
{
    private const int DontNeed = 4;

    /// <summary>Pixels read later are mapped in again.</summary>
    public static void Release(SKImage page)
    {
        if (!OperatingSystem.IsLinux())
            return;
        using var pixels = page.PeekPixels();
        _ = Advise(pixels.GetPixels(), (nuint)pixels.BytesSize, DontNeed);
    }

    [LibraryImport("libc", EntryPoint = "madvise")]
    private static partial int Advise(nint start, nuint length, int advice);
}
