namespace Quorvane.LocalBackend;

/// <summary>
/// A pattern of paths that a player may use. {uid} is the player's own account, {character} the number id
/// of one of its characters, * any name, and ** at the end the path itself and everything below.
/// </summary>
internal sealed class AccessRule(string pattern, Func<Map?, Map?, bool>? condition = null)
{
    private const string Character = "{character}";
    private readonly string[] _patternNames = pattern.Replace("/**", "").Split('/');
    private readonly bool _coversSubtree = pattern.EndsWith("/**", StringComparison.Ordinal);

    /// <summary>Whether the document may change from one state to the other.</summary>
    public bool Allows(Map? before, Map? after) => condition is null || condition(before, after);

    public bool Covers(DataPath path, string uid, Func<string, bool> isOwnCharacter)
    {
        var names = path.Text.Split('/');
        return names.Length >= _patternNames.Length
            && (_coversSubtree || names.Length == _patternNames.Length)
            && _patternNames.Zip(names).All(pair => Matches(pair.First, pair.Second, uid, isOwnCharacter));
    }

    private static bool Matches(string expected, string name, string uid, Func<string, bool> isOwnCharacter)
    {
        if (expected is "*" or "{uid}")
            return expected == "*" || name == uid;
        if (!expected.EndsWith(Character, StringComparison.Ordinal))
            return name == expected;
        var prefix = expected[..^Character.Length];
        return name.StartsWith(prefix, StringComparison.Ordinal) && isOwnCharacter(name[prefix.Length..]);
    }
}
