namespace Quorvane.Skills;

/// <summary>Skill names as strings, without allocating on every lookup.</summary>
public static class SkillNameCache
{
    /// <summary>Indexed by enum value plus 1, since None is −1.</summary>
    private static readonly string?[] Names = BuildNames();

    private static readonly Dictionary<string, SkillName> Members =
        Enum.GetValues<SkillName>().Distinct().ToDictionary(name => name.ToString());

    public static string Get(SkillName name) => (uint)(name + 1) < (uint)Names.Length && Names[(int)name + 1] is { } text ? text : name.ToString();

    /// <summary>None for a text that names no skill.</summary>
    public static SkillName Find(string text) => Members.GetValueOrDefault(text, SkillName.None);

    private static string?[] BuildNames()
    {
        var names = new string?[(int)Enum.GetValues<SkillName>().Max() + 2];
        foreach (var name in Enum.GetValues<SkillName>())
            names[(int)name + 1] = name.ToString();
        return names;
    }
}
