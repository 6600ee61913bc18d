using SkiaSharp;

namespace Quorvane.Tests.Skills.Objects;

/// <summary>Shows every object of the elements and weapons side by side; the picture goes to artifacts/gallery.</summary>
public sealed class ObjectSheetTests
{
    private static readonly (string Asset, SkillAttribute Element, float Size, float Speed)[] Shown =
    [
        ("Firebolt_Projectile", SkillAttribute.Fire, 3, 10), ("FireCluster_Projectile", SkillAttribute.Fire, 1, 10),
        ("Meteor_Projectile", SkillAttribute.Fire, 1.5f, 330), ("Meteor_Explosion", SkillAttribute.Fire, 2, 0),
        ("BurningGround_Area", SkillAttribute.Fire, 2, 0),
        ("FrostWave_Area", SkillAttribute.Ice, 2, 0), ("FrostExplosion_SkillObject", SkillAttribute.Ice, 2, 0),
        ("FrozenOrb_SkillObject", SkillAttribute.Ice, 1.6f, 3), ("FrozenOrb_SkillObject_Projectile", SkillAttribute.Ice, 1.6f, 1),
        ("GlacialSpike_Projectile", SkillAttribute.Ice, 1, 1),
        ("Thunderbolt_SkillObject", SkillAttribute.Lightning, 1.5f, 0), ("LightningStorm_Area", SkillAttribute.Lightning, 7, 0),
        ("LightningNova_SkillObject", SkillAttribute.Lightning, 2, 0), ("LightningDisk_Projectile", SkillAttribute.Lightning, 2, 1),
        ("Tornado_Projectile", SkillAttribute.Wind, 1.8f, 1), ("Hurricane_Area", SkillAttribute.Wind, 2, 0),
        ("CounterWind_SkillObject", SkillAttribute.Wind, 2, 0),
        ("Laser_Projectile", SkillAttribute.Light, 0.3f, 0), ("JudgmentOfLight_Projectile", SkillAttribute.Light, 0.6f, 0),
        ("Hourglass_SkillObject", SkillAttribute.None, 4, 0),
        ("DarkSpirit_Area", SkillAttribute.Dark, 2, 0), ("BlackHole_SkillObject", SkillAttribute.Dark, 2, 0),
        ("Arrow_Projectile", SkillAttribute.None, 1, 4), ("Dagger_Projectile", SkillAttribute.None, 1, 1), ("Sword_Projectile", SkillAttribute.None, 1.5f, 1),
        ("Sword_Evolve_Projectile", SkillAttribute.None, 1.5f, 1), ("BatteringRam_SkillObject", SkillAttribute.None, 1, 1),
    ];

    [Fact]
    public void Every_object_has_its_picture()
    {
        var log = new List<string>();
        Log.SendTo(log.Add);
        using var field = new SkillField();
        SkillVisuals.Register(ObjectPoolManager.Instance.Templates);
        field.World.Create("Ground").Add(new GroundView { Sprite = "ground_meadow" }).Object.IsActive = true;
        for (var i = 0; i < Shown.Length; i++)
            Show(field, Shown[i], new Vector3(i % 5 * 3.5f - 7, 0, 17 - i / 5 * 7));
        field.Run(0.1f);
        Draw(field.World);
        Log.SendTo(null);
        Assert.Empty(log);
    }

    private static void Show(SkillField field, (string Asset, SkillAttribute Element, float Size, float Speed) shown, Vector3 position)
    {
        var owner = field.AddEnemy(position.X, position.Z);
        owner.Animator.Opacity = 0;
        field.AddIdleSkill<BurningGround_1>(owner);
        var skill = field.AddIdleSkill(owner, SkillName.Meteor, data =>
        {
            (data.SkillAttribute, data.Size, data.Speed) = (shown.Element, [shown.Asset == "LightningStorm_Area" ? 1 : shown.Size, shown.Size], shown.Speed);
            return data;
        }, (StatType.DamageInterval, 1));
        var made = skill.Launch(shown.Asset, position, angle: 90);
        if (made is ParabolaProjectile arc)
            arc.SetParabolaValue(position, position + new Vector3(3, 0, 0), null, 1, 0, false, false);
    }

    private static void Draw(World world)
    {
        var rig = world.Create("Camera");
        rig.Position = new Vector3(0, 70, -70);
        using var surface = SKSurface.Create(new SKImageInfo(1080, 1920));
        using var renderer = new Renderer(SpriteStore.Load());
        renderer.Draw(surface.Canvas, world, rig.Add<Camera>());
        var folder = Directory.CreateDirectory(Path.Combine(TestEnvironment.Root, "artifacts", "gallery"));
        using var picture = surface.Snapshot().Encode(SKEncodedImageFormat.Png, 90);
        using var file = File.Create(Path.Combine(folder.FullName, "SkillObjects.png"));
        picture.SaveTo(file);
    }
}
