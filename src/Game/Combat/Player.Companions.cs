namespace Quorvane.Combat;

// The spirits of the hero's elements, which circle around it, and the relic that it carries.
public sealed partial class Player
{
    private const float SpiritDistance = 1.5f;

    public readonly List<ElementalSpirits> elementals = [];

    public RelicObject? relicObject { get; private set; }

    private SceneObject elementalParent => field ??= Object.Find("Elementals") ?? Object.AddChild("Elementals");

    private SceneObject relicParent => field ??= Object.Find("Relic") ?? Object.AddChild("Relic");

    /// <summary>Calls the spirit of an element once.</summary>
    public void CreateElemental(SkillAttribute slotType)
    {
        if (GetElementalTransform(slotType) is not null)
            return;
        var spirit = elementalParent.AddChild("Spirit_" + slotType);
        spirit.LocalScale = new Vector3(2);
        elementals.Add(spirit.Add<ElementalSpirits>());
        elementals[^1].InitSpirit(slotType);
        for (var i = 0; i < elementals.Count; i++)
            elementals[i].Object.LocalPosition = Flat.Direction(90 - i * 360f / elementals.Count) * SpiritDistance;
    }

    /// <summary>The spirit's object, below which the skills of its element live.</summary>
    public SceneObject? GetElementalTransform(SkillAttribute att) => elementals.Find(spirit => spirit.skillAttribute == att)?.Object;

    public void CreateRelicObject(SkillName relicKey)
    {
        if (!relicObject.Exists())
            relicObject = relicParent.AddChild("Relic_" + relicKey).Add<RelicObject>();
    }

    private void ResetElementals()
    {
        foreach (var spirit in elementals)
            spirit.Object.Destroy();
        elementals.Clear();
    }

    private void ResetRelics()
    {
        if (relicObject.Exists())
            relicObject.Object.Destroy();
        relicObject = null;
    }
}
