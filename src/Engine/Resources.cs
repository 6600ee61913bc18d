using System.Collections.Concurrent;

namespace Engine;

/// <summary>The files shipped with the program. Can be used from any thread.</summary>
public static class Resources
{
    /// <summary>The folder next to the program first; a development build finds the sources' content and its build output further up.</summary>
    private static readonly string[] Folders = [.. FindFolders()];

    /// <summary>Kept, since players may replace the program's folder while they play, and a new session reads its tables again.</summary>
    private static readonly ConcurrentDictionary<string, string?> Texts = [];

    /// <summary>The text of a resource named without its extension, such as "Data/Monster"; null when there is none.</summary>
    public static string? ReadText(string path) =>
        Texts.GetOrAdd(path, static path => Find(path + ".json") is { } file ? File.ReadAllText(file) : null);

    public static bool HasFolder(string path) => Folders.Any(folder => Directory.Exists(Path.Combine(folder, path)));

    public static IReadOnlyList<string> ReadTexts(string folder) => [.. FindTables(folder).Select(File.ReadAllText)];

    /// <summary>The paths of a folder's tables, sorted by name; empty if there are none.</summary>
    public static IReadOnlyList<string> FindTables(string folder) => FindFiles(folder, "*.json");

    /// <summary>The paths of a folder's files that match a pattern, sorted by name; empty if there are none.</summary>
    public static IReadOnlyList<string> FindFiles(string folder, string pattern) =>
        Folders.Select(root => Path.Combine(root, folder)).FirstOrDefault(Directory.Exists) is { } fullPath
            ? [.. Directory.EnumerateFiles(fullPath, pattern).Order(StringComparer.Ordinal)]
            : [];

    /// <summary>The path of a resource, named with its extension; null if there is none.</summary>
    public static string? Find(string path) => Folders.Select(folder => Path.Combine(folder, path)).FirstOrDefault(File.Exists);

    /// <summary>Whether all shipped files are there. Releases contain a list of them, with the length of each.</summary>
    public static bool AreComplete()
    {
        if (Find("files.txt") is not { } listPath)
            return Folders.Length > 0;
        var folder = Path.GetDirectoryName(listPath)!;
        return File.ReadLines(listPath).Select(static line => line.Split(' ', 2))
            .All(entry => new FileInfo(Path.Combine(folder, entry[1])) is { Exists: true } file && file.Length == long.Parse(entry[0]));
    }

    private static IEnumerable<string> FindFolders()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            foreach (var content in (string[])[Path.Combine(folder.FullName, "content"), Path.Combine(folder.FullName, "artifacts", "content")])
            {
                if (Directory.Exists(content))
                    yield return content;
            }
        }
    }
}
