namespace Quorvane.Skills;

/// <summary>The classes of the concrete skills by name.</summary>
public static class SkillTypes
{
    private static readonly Dictionary<string, Type> Types = typeof(SkillTypes).Assembly.GetTypes()
        .Where(type => type is { IsAbstract: false, Namespace: nameof(Quorvane) } && type.IsSubclassOf(typeof(SkillController)))
        .ToDictionary(type => type.Name);

    public static bool Exists(SkillName skill) => Types.ContainsKey(SkillNameCache.Get(skill));

    public static bool Is<T>(SkillName skill) where T : SkillController =>
        Types.TryGetValue(SkillNameCache.Get(skill), out var type) && type.IsAssignableTo(typeof(T));

    /// <summary>A new component of the skill's class; null if it has none.</summary>
    public static SkillController? Create(SkillName skill) =>
        Types.TryGetValue(SkillNameCache.Get(skill), out var type) ? (SkillController)Activator.CreateInstance(type)! : null;
}
