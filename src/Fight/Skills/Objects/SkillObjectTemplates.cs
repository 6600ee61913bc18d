using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>How to build a skill object: its class with fixed values, its collider and its visuals.</summary>
public readonly record struct SkillObjectTemplate(Func<Skill> CreateSkill)
{
    /// <summary>For a circle.</summary>
    public float Radius { get; init; }

    /// <summary>How far the circle's center lies in front.</summary>
    public float ForwardOffset { get; init; }

    /// <summary>Width and length of a box collider.</summary>
    public Vector2 Box { get; init; }

    /// <summary>Its views, or components that add their own.</summary>
    public Func<Component[]>? Views { get; init; }
}

/// <summary>Templates of all skill objects by asset name. Each family has its own table.</summary>
public sealed class SkillObjectTemplates
{
    private static readonly IReadOnlyDictionary<string, SkillObjectTemplate>[] Families =
    [
        WeaponTemplates.All, MissileTemplates.All, ActiveTemplates.All, CombinationTemplates.All, PassiveTemplates.All, EquipmentTemplates.All,
    ];

    private readonly Dictionary<string, SkillObjectTemplate> _templates = Families.SelectMany(family => family).ToDictionary();

    public static SkillObjectTemplates Instance => Session.State<SkillObjectTemplates>();

    public void Add(string assetName, SkillObjectTemplate template) => _templates[assetName] = template;

    /// <summary>Creates an inactive object; null if the name is unknown.</summary>
    public SceneObject? Create(World world, string assetName)
    {
        if (!_templates.TryGetValue(assetName, out var template))
        {
            Log.Error($"[Skill] There is no skill object {assetName}.");
            return null;
        }
        var skillObject = world.Create(assetName);
        if (template.Radius > 0)
            skillObject.Add(new CircleCollider { Radius = template.Radius, Center = new Vector3(0, 0, template.ForwardOffset) });
        else if (template.Box != default)
            skillObject.Add(new BoxCollider { Size = template.Box });
        skillObject.Add(template.CreateSkill());
        foreach (var view in template.Views?.Invoke() ?? [])
            skillObject.Add(view);
        return skillObject;
    }
}
