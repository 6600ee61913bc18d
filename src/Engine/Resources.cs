namespace Engine;

/// <summary>The files that come with the program, from any thread.</summary>
public static class Resources
{
    /// <summary>The folder beside the program first; a build within the sources finds theirs, and what was built from them, further up.</summary>
    private static readonly string[] Folders = [.. FindFolders()];

    /// <summary>The text of a resource named without its extension, such as "Data/Monster"; null when there is none.</summary>
    public static string? ReadText(string path) => Find(path + ".json") is { } file ? File.ReadAllText(file) : null;

    public static bool HasFolder(string path) => Folders.Any(folder => Directory.Exists(Path.Combine(folder, path)));

    public static IReadOnlyList<string> ReadTexts(string folder) => [.. FindTables(folder).Select(File.ReadAllText)];

    /// <summary>Where the tables of a folder lie, in the order of their names; empty when there is none.</summary>
    public static IReadOnlyList<string> FindTables(string folder) => FindFiles(folder, "*.json");

    /// <summary>Where the files of a folder lie whose names are of that form, in the order of their names; empty when there is none.</summary>
    public static IReadOnlyList<string> FindFiles(string folder, string form) =>
        Folders.Select(root => Path.Combine(root, folder)).FirstOrDefault(Directory.Exists) is { } found
            ? [.. Directory.EnumerateFiles(found, form).Order(StringComparer.Ordinal)]
            : [];

    /// <summary>Where a resource lies, named with its extension; null when there is none.</summary>
    public static string? Find(string path) => Folders.Select(folder => Path.Combine(folder, path)).FirstOrDefault(File.Exists);

    /// <summary>Whether nothing is missing of what came with the program. Players get a list of it, with the length of each file.</summary>
    public static bool AreComplete()
    {
        if (Find("files.txt") is not { } list)
            return Folders.Length > 0;
        var folder = Path.GetDirectoryName(list)!;
        return File.ReadLines(list).Select(static line => line.Split(' ', 2))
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
