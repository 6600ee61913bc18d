namespace Quorvane.Skills;

/// <summary>The objects of the active skills that the catalogue itself defines.</summary>
internal static class ActiveTemplates
{
    public static readonly Dictionary<string, SkillObjectTemplate> All = new()
    {
        ["Tuskel_Ultimate"] = new(() => new Ult_Tuskel_Area()) { Radius = 1 },
    };
}
