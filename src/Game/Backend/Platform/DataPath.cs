namespace Quorvane.Backend;

/// <summary>
/// A place in a database, built name by name: <c>Users / uid / "Coupon"</c>.
/// A name can't hold a slash, so typed text never leads elsewhere.
/// </summary>
public readonly record struct DataPath
{
    private const int LongestName = 700;

    private DataPath(string text) => Text = text;

    /// <summary>The names joined by slashes.</summary>
    public string Text { get; }

    public string Name => Text[(Text.LastIndexOf('/') + 1)..];

    public static implicit operator DataPath(string name) => new(Checked(name));

    public static DataPath operator /(DataPath parent, string name) => new($"{parent.Text}/{Checked(name)}");

    public static bool IsName(string? name) =>
        !string.IsNullOrEmpty(name) && name.Length <= LongestName && name is not ("." or "..")
        && !name.Any(character => character == '/' || char.IsControl(character));

    public override string ToString() => Text;

    private static string Checked(string? name) =>
        IsName(name) ? name! : throw new BackendException(BackendFailure.Invalid, "A name in a database path is empty, too long or holds a slash.");
}
