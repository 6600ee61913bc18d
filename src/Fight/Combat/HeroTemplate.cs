using Engine.Physics;

namespace Quorvane.Combat;

/// <summary>The body of a hero. It works and looks the same for players, opponents and partners.</summary>
public static class HeroTemplate
{
    public const string Name = "Player";

    /// <summary>In front of every beam, shield and crowd, so that the player never loses sight of the hero.</summary>
    public const int Order = 12;

    /// <summary>Puts another hero into the world.</summary>
    public static Player Create(World world)
    {
        var body = ObjectPoolManager.Instance.Templates.Create(world, Name)!;
        body.IsActive = true;
        return body.Get<Player>()!;
    }

    public static void Build(SceneObject hero)
    {
        hero.Tag = BattleLayers.PlayerTag;
        hero.Layer = BattleLayers.Player;
        var body = hero.AddChild("Graphic").Add<FigureView>();
        (body.FigureName, body.Size, body.IsDetailed, body.Order) = ("Tuskel", 1.6f, true, Order);
        body.Object.AddChild("HPPos").LocalPosition = new Vector3(0, 5.8f, 0);
        hero.AddChild("HitPos").LocalPosition = new Vector3(0, 2.2f, 0);
        hero.Add<BoxCollider>();
        hero.Add<Player>();
    }
}
