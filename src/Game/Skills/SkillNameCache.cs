namespace Quorvane.Skills;

/// <summary>The names of the skills as text, without making a new text at every look-up.</summary>
public static class SkillNameCache
{
    private static readonly Dictionary<SkillName, string> Names =
        Enum.GetValues<SkillName>().Distinct().ToDictionary(name => name, name => name.ToString());

    private static readonly Dictionary<string, SkillName> Members = Names.ToDictionary(pair => pair.Value, pair => pair.Key);

    public static string Get(SkillName name) => Names.TryGetValue(name, out var text) ? text : name.ToString();

    /// <summary>None for a text that names no skill.</summary>
    public static SkillName Find(string text) => Members.GetValueOrDefault(text, SkillName.None);
}
