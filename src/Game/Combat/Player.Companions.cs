/*
 * Keeps the hero's companions as child objects below two holders, one for the spirits and one for
 * the relic. CreateElemental and CreateRelicObject add a companion unless it is already there, and
 * ResetState clears them through the two reset methods. The frame step turns the spirits' holder,
 * so the spirits circle without moving by themselves.
 */
namespace Quorvane.Combat;

// The spirits of the hero's elements, which circle around it, and the relic that it carries.
public sealed partial class Player
{
    private const float SpiritDistance = 1.5f;

    public readonly List<ElementalSpirits> elementals = [];

    public RelicObject? relicObject { get; private set; }

    /// <summary>
    /// Made on first use and then kept: ResetElementals destroys the spirits, not their holder.
    /// </summary>
    private SceneObject elementalParent => field ??= AddPlace("Elementals", new Vector3(0, 1, 0));

    private SceneObject relicParent => field ??= AddPlace("Relic", new Vector3(1.4f, 3.6f, 0));

    /// <summary>Calls the spirit of an element once.</summary>
    public void CreateElemental(SkillAttribute slotType)
    {
        if (GetElementalTransform(slotType) is not null)
            return;
        var spirit = elementalParent.AddChild("Spirit_" + slotType);
        spirit.LocalScale = new Vector3(2);
        elementals.Add(spirit.Add<ElementalSpirits>());
        elementals[^1].InitSpirit(slotType);
        // A new spirit changes the spacing, so all are placed again, evenly from 90 degrees on.
        // Three spirits stand at 90, -30 and -150 degrees.
        for (var i = 0; i < elementals.Count; i++)
            elementals[i].Object.LocalPosition = Flat.Direction(90 - i * 360f / elementals.Count) * SpiritDistance;
    }

    /// <summary>The spirit's object, below which the skills of its element live.</summary>
    public SceneObject? GetElementalTransform(SkillAttribute att) => elementals.Find(spirit => spirit.skillAttribute == att)?.Object;

    public void CreateRelicObject(SkillName relicKey)
    {
        if (relicObject.Exists())
            return;
        var relic = relicParent.AddChild("Relic_" + relicKey);
        relic.Add(new SpriteView { Sprite = relicKey.ToString(), Size = 0.6f });
        relicObject = relic.Add<RelicObject>();
    }

    private SceneObject AddPlace(string name, Vector3 position)
    {
        var place = Object.AddChild(name);
        place.LocalPosition = position;
        return place;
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
