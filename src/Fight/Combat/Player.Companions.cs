namespace Quorvane.Combat;

// The elemental spirits that circle the hero, and the relic that he carries.
public sealed partial class Player
{
    private const float SpiritDistance = 1.5f;

    public readonly List<ElementalSpirits> Elementals = [];

    public RelicObject? RelicObject { get; private set; }

    private SceneObject ElementalParent => field ??= AddAnchor("Elementals", new Vector3(0, 1, 0));

    private SceneObject RelicParent => field ??= AddAnchor("Relic", new Vector3(1.4f, 3.6f, 0));

    /// <summary>Creates an element's spirit, once.</summary>
    public void CreateElemental(SkillAttribute slotType)
    {
        if (GetElementalTransform(slotType) is not null)
            return;
        var spirit = ElementalParent.AddChild("Spirit_" + slotType);
        spirit.LocalScale = new Vector3(2);
        Elementals.Add(spirit.Add<ElementalSpirits>());
        Elementals[^1].InitSpirit(slotType);
        spirit.Add(new CompanionPicture(this));
        for (var i = 0; i < Elementals.Count; i++)
            Elementals[i].Object.LocalPosition = Flat.Direction(90 - i * 360f / Elementals.Count) * SpiritDistance;
    }

    /// <summary>The spirit's object, the parent of its element's skills.</summary>
    public SceneObject? GetElementalTransform(SkillAttribute element) => Elementals.Find(spirit => spirit.SkillAttribute == element)?.Object;

    public void CreateRelicObject(SkillName relicKey)
    {
        if (RelicObject.Exists())
            return;
        var relic = RelicParent.AddChild("Relic_" + relicKey);
        relic.Add(new SpriteView { Sprite = relicKey.ToString(), Size = 0.6f });
        relic.Add(new CompanionPicture(this));
        RelicObject = relic.Add<RelicObject>();
    }

    private SceneObject AddAnchor(string name, Vector3 position)
    {
        var anchor = Object.AddChild(name);
        anchor.LocalPosition = position;
        return anchor;
    }

    private void ResetElementals()
    {
        foreach (var spirit in Elementals)
            spirit.Object.Destroy();
        Elementals.Clear();
    }

    private void ResetRelics()
    {
        if (RelicObject.Exists())
            RelicObject.Object.Destroy();
        RelicObject = null;
    }
}
