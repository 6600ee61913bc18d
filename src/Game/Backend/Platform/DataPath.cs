namespace Quorvane.Backend;

/// <summary>A path in a database, built name by name: <c>Users / uid / "Coupon"</c>. A name can't hold a slash, so user input never leads elsewhere.</summary>
public readonly record struct DataPath
{
    private const int MaxNameLength = 700;

    private DataPath(string text) => Text = text;

    /// <summary>The names joined by slashes.</summary>
    public string Text { get; }

    public string Name => Text[(Text.LastIndexOf('/') + 1)..];

    /// <summary>The parent path, or null at the top.</summary>
    public DataPath? Parent => Text.LastIndexOf('/') is var lastSlash and >= 0 ? new DataPath(Text[..lastSlash]) : default(DataPath?);

    public static implicit operator DataPath(string name) => new(RequireName(name));

    public static DataPath operator /(DataPath parent, string name) => new($"{parent.Text}/{RequireName(name)}");

    public static DataPath operator /(DataPath parent, DataPath relative) => new($"{parent.Text}/{relative.Text}");

    /// <summary>Whether the paths are equal or one lies below the other.</summary>
    public bool Overlaps(DataPath other) => other.Text.Length >= Text.Length ? IsAtOrBelow(other.Text, Text) : IsAtOrBelow(Text, other.Text);

    public static bool IsValidName(string? name) =>
        !string.IsNullOrEmpty(name) && name.Length <= MaxNameLength && name is not ("." or "..")
        && !name.Any(character => character == '/' || char.IsControl(character));

    public override string ToString() => Text;

    private static bool IsAtOrBelow(string path, string ancestor) =>
        path.StartsWith(ancestor, StringComparison.Ordinal) && (path.Length == ancestor.Length || path[ancestor.Length] == '/');

    private static string RequireName(string? name) =>
        IsValidName(name) ? name! : throw new BackendException(BackendFailure.Invalid, "A name in a database path is empty, too long or contains a slash.");
}
