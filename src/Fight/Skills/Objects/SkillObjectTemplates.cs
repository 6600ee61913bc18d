using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>How one object of a skill is built: its class with its fixed values, and the shape that meets fighters.</summary>
public readonly record struct SkillObjectTemplate(Func<Skill> Make)
{
    /// <summary>Of a round object.</summary>
    public float Radius { get; init; }

    /// <summary>How far a round object's middle lies before it.</summary>
    public float Ahead { get; init; }

    /// <summary>Width and length of an oblong object.</summary>
    public Vector2 Box { get; init; }

    /// <summary>What there is to see of it.</summary>
    public Func<View[]>? Look { get; init; }
}

/// <summary>The objects that skills set into the field, by asset name. Each family keeps its own table.</summary>
public sealed class SkillObjectTemplates
{
    private static readonly IReadOnlyDictionary<string, SkillObjectTemplate>[] Families =
    [
        WeaponTemplates.All, MissileTemplates.All, ActiveTemplates.All, ElementTemplates.All, CombinationTemplates.All, PassiveTemplates.All,
        EquipmentTemplates.All,
    ];

    private readonly Dictionary<string, SkillObjectTemplate> _templates = Families.SelectMany(family => family).ToDictionary();

    public static SkillObjectTemplates Instance => Session.State<SkillObjectTemplates>();

    public void Add(string assetName, SkillObjectTemplate template) => _templates[assetName] = template;

    /// <summary>A new object, still switched off; none where the name is unknown.</summary>
    public SceneObject? Create(World world, string assetName)
    {
        if (!_templates.TryGetValue(assetName, out var template))
        {
            Log.Error($"[Skill] There is no skill object {assetName}.");
            return null;
        }
        var created = world.Create(assetName);
        if (template.Radius > 0)
            created.Add(new CircleCollider { Radius = template.Radius, Center = new Vector3(0, 0, template.Ahead) });
        else if (template.Box != default)
            created.Add(new BoxCollider { Size = template.Box });
        created.Add(template.Make());
        foreach (var view in template.Look?.Invoke() ?? [])
            created.Add(view);
        return created;
    }
}
