namespace Quorvane.Tests.Skills.Catalogue;

/// <summary>A skill object as it was launched.</summary>
internal readonly record struct LaunchedObject(float Size, float Speed, int Pierces, int Ricochets, int Bounces);

/// <summary>Counts the objects a skill spawns.</summary>
internal sealed class ObjectWatch(World world, SkillName skill)
{
    private HashSet<SceneObject> _present = [];

    /// <summary>By the objects' names.</summary>
    public Dictionary<string, int> Counts { get; } = [];

    public int PresentCount => _present.Count;

    public LaunchedObject First { get; private set; }

    /// <summary>Call this after every frame.</summary>
    public void Update()
    {
        var present = world.Objects.Where(found => found.IsActiveInScene && found.Get<Skill>()?.SkillData?.SkillKey == skill).ToHashSet();
        foreach (var found in present.Where(found => !_present.Contains(found)))
        {
            var thing = found.Get<Skill>()!;
            if (Counts.Count == 0)
                First = new LaunchedObject(found.LocalScale.X, thing.Speed, thing.PierceCount, thing.RicochetCount, thing.BouncingCount);
            Counts[found.Name] = Counts.GetValueOrDefault(found.Name) + 1;
        }
        _present = present;
    }
}
