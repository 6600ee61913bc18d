using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using Quorvane.LocalBackend;

namespace Quorvane.Tests;

/// <summary>Hooks SQLite's file system and reports writes in a watched folder to its recorded disk.</summary>
internal static class SqliteTap
{
    // Offsets of these functions in SQLite's tables, on every 64-bit system.
    private const int FileSystemOpen = 40;
    private const int FileSystemDelete = 48;
    private const int FileWrite = 24;
    private const int FileTruncate = 32;
    private const int FileSync = 40;
    private const int SizeOfFileTable = 152;

    private static readonly ConcurrentDictionary<string, RecordedDisk> Watched = [];
    private static readonly ConcurrentDictionary<nint, OpenFile> Files = [];
    private static readonly Open HookedOpen = OpenWatched;
    private static readonly Delete HookedDelete = DeleteWatched;
    private static readonly Write HookedWrite = WriteWatched;
    private static readonly Truncate HookedTruncate = TruncateWatched;
    private static readonly Sync HookedSync = SyncWatched;
    private static readonly Open SystemOpen = Intercept(FileSystemOpen, HookedOpen);
    private static readonly Delete SystemDelete = Intercept(FileSystemDelete, HookedDelete);

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    private delegate int Open(nint system, nint name, nint file, int flags, nint flagsOut);

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    private delegate int Delete(nint system, nint name, int syncsFolder);

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    private delegate int Write(nint file, nint content, int length, long offset);

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    private delegate int Truncate(nint file, long length);

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    private delegate int Sync(nint file, int flags);

    public static void Watch(string folder, RecordedDisk disk) => Watched[folder] = disk;

    public static void Leave(string folder) => Watched.TryRemove(folder, out _);

    private static T Intercept<T>(int offset, T hook) where T : Delegate
    {
        var system = FindFileSystem(Store.FileSystem);
        var original = Marshal.GetDelegateForFunctionPointer<T>(Marshal.ReadIntPtr(system, offset));
        Marshal.WriteIntPtr(system, offset, Marshal.GetFunctionPointerForDelegate(hook));
        return original;
    }

    private static int DeleteWatched(nint system, nint name, int syncsFolder)
    {
        if (Marshal.PtrToStringUTF8(name) is { } path && Watched.TryGetValue(Path.GetDirectoryName(path)!, out var disk))
            disk.Deleted(Path.GetFileName(path));
        return SystemDelete(system, name, syncsFolder);
    }

    private static int OpenWatched(nint system, nint name, nint file, int flags, nint flagsOut)
    {
        var result = SystemOpen(system, name, file, flags, flagsOut);
        if (result != 0 || Marshal.PtrToStringUTF8(name) is not { } path || !Watched.TryGetValue(Path.GetDirectoryName(path)!, out var disk))
            return result;
        var originalTable = Marshal.ReadIntPtr(file);
        Files[file] = new OpenFile(disk, Path.GetFileName(path),
            Marshal.GetDelegateForFunctionPointer<Write>(Marshal.ReadIntPtr(originalTable, FileWrite)),
            Marshal.GetDelegateForFunctionPointer<Truncate>(Marshal.ReadIntPtr(originalTable, FileTruncate)),
            Marshal.GetDelegateForFunctionPointer<Sync>(Marshal.ReadIntPtr(originalTable, FileSync)));
        // Never freed: SQLite may look into it until the process ends.
        var hooked = Marshal.AllocHGlobal(SizeOfFileTable);
        for (var offset = 0; offset < SizeOfFileTable; offset += nint.Size)
            Marshal.WriteIntPtr(hooked, offset, Marshal.ReadIntPtr(originalTable, offset));
        Marshal.WriteIntPtr(hooked, FileWrite, Marshal.GetFunctionPointerForDelegate(HookedWrite));
        Marshal.WriteIntPtr(hooked, FileTruncate, Marshal.GetFunctionPointerForDelegate(HookedTruncate));
        Marshal.WriteIntPtr(hooked, FileSync, Marshal.GetFunctionPointerForDelegate(HookedSync));
        Marshal.WriteIntPtr(file, hooked);
        return result;
    }

    private static int WriteWatched(nint file, nint content, int length, long offset)
    {
        var (disk, name, write, _, _) = Files[file];
        var written = new byte[length];
        Marshal.Copy(content, written, 0, length);
        disk.Written(name, (int)offset, written);
        return write(file, content, length, offset);
    }

    private static int TruncateWatched(nint file, long length)
    {
        var (disk, name, _, truncate, _) = Files[file];
        disk.Truncated(name, (int)length);
        return truncate(file, length);
    }

    private static int SyncWatched(nint file, int flags)
    {
        var (disk, name, _, _, sync) = Files[file];
        var result = sync(file, flags);
        disk.Synced(name);
        return result;
    }

    [DllImport("e_sqlite3", EntryPoint = "sqlite3_vfs_find")]
    private static extern nint FindFileSystem([MarshalAs(UnmanagedType.LPUTF8Str)] string? name);

    private sealed record OpenFile(RecordedDisk Disk, string Name, Write Write, Truncate Truncate, Sync Sync);
}
