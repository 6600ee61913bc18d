using SkiaSharp;

namespace Quorvane.Tests.Skills.Objects;

public sealed class AreaPictureTests
{
    private const int Side = 200;
    private const float PixelsPerUnit = 25;
    private const byte VisibleAlpha = 100;

    /// <summary>Or a blade would pass over enemies without hurting them.</summary>
    [Fact]
    public void Areas_hurt_as_far_as_they_are_drawn()
    {
        IReadOnlyDictionary<string, SkillObjectTemplate>[] families =
            [WeaponTemplates.All, ActiveTemplates.All, CombinationTemplates.All, PassiveTemplates.All, EquipmentTemplates.All];
        using var renderer = new Renderer(SpriteStore.Load());
        var shares =
            from area in families.SelectMany(static family => family)
            where area.Value is { Radius: > 0, ForwardOffset: 0, Views: not null } && area.Value.CreateSkill() is GridAreaSkill
            select (area.Key, DrawnShare: MeasureReach(renderer, area.Value.Views!()) / area.Value.Radius);
        Assert.All(shares, static area => Assert.InRange(area.DrawnShare, 0.75f, 1.25f));
    }

    [Fact]
    public void Areas_lie_on_the_ground_however_tall_their_owner_is()
    {
        using var field = new SkillField();
        var area = field.AddIdleSkill(field.Hero, SkillName.EvadeCounterAttack).Launch("EvadeCounterAttack_Object", new Vector3(1, 3, 2));
        Assert.Equal(new Vector3(1, 0, 2), area.Object.Position);
    }

    [Theory]
    [InlineData(SkillName.JudgmentOfLight)]
    [InlineData(SkillName.OrbitalSatellites)]
    [InlineData(SkillName.CounterFlame)]
    public void Beams_and_rings_pass_through_enemies_however_tall_their_owner_is(SkillName skill)
    {
        using var fight = new SkillFight();
        var enemy = fight.Spawn(3, 0);
        fight.Hero.Object.LocalScale = new Vector3(1.5f);
        var controller = fight.Learn(skill);
        fight.Run(0.3f);
        Assert.InRange(controller.EnumerateAllSkillObjects().First().Position.Y, 0, enemy.HitPos.Position.Y);
    }

    /// <summary>Or it would push enemies without touching them.</summary>
    [Theory]
    [InlineData(SkillName.GaleForce)]
    [InlineData(SkillName.CounterWind)]
    public void A_gust_blows_from_its_owner_to_the_end_of_its_range(SkillName skill)
    {
        using var fight = new SkillFight();
        fight.Spawn(0, 2);
        var gust = fight.Learn(skill);
        gust.SetRemainCooltime(0);
        var distances = new List<float>();
        for (var step = 0; step < 20; step++)
        {
            fight.Run(0.02f);
            distances.AddRange(FindSprites(fight.World, "slash_Wind").Select(static crescent => crescent.Object.ToWorld(crescent.Offset).Length()));
        }
        Assert.InRange(distances.Min() / gust.GetSkillRange(), 0, 0.25f);
        Assert.InRange(distances.Max() / gust.GetSkillRange(), 0.7f, 1.25f);
    }

    [Theory]
    [InlineData(SkillName.LightningStorm, "cloud_Lightning")]
    [InlineData(SkillName.Excaliver, "Excaliver")]
    public void Heroes_do_not_hide_what_hangs_above_them(SkillName skill, string sprite)
    {
        using var fight = new SkillFight();
        fight.SpawnRival(0, 2);
        fight.Learn(skill).SetRemainCooltime(0);
        fight.Run(0.1f);
        var view = FindSprites(fight.World, sprite).Single(static view => view.Object.Get<Skill>() is not null);
        Assert.True(view.Object.ToWorld(view.Offset).Y > fight.Hero.Object.Find("HPPos")!.Position.Y);
    }

    private static IEnumerable<SpriteView> FindSprites(World world, string name) =>
        world.Objects.SelectMany(static thing => thing.Components).OfType<SpriteView>().Where(view => view.IsRunning && view.Sprite == name);

    /// <summary>How far the views reach sideways during a full turn.</summary>
    private static float MeasureReach(Renderer renderer, Component[] views)
    {
        using var world = new World();
        var rig = world.Create("Camera");
        rig.Position = new Vector3(0, 70, -70);
        var camera = rig.Add<Camera>();
        var area = world.Create("Area");
        foreach (var view in views)
            area.Add(view);
        area.IsActive = true;
        using var picture = new SKBitmap(Side, Side);
        using var canvas = new SKCanvas(picture);
        canvas.Translate(Side / 2, Side / 2);
        canvas.Scale(PixelsPerUnit / camera.ScaleAt(Vector3.Zero));
        canvas.Translate(-Camera.Canvas.X / 2, -Camera.Canvas.Y / 2);
        var reach = 0;
        for (; area.Yaw < 360; area.Yaw += 15)
        {
            world.Step(0.02f);
            renderer.Draw(canvas, world, camera);
            var pixels = picture.GetPixelSpan();
            for (var i = 0; i < Side * Side; i++)
            {
                if (pixels[i * picture.BytesPerPixel + 3] > VisibleAlpha)
                    reach = Math.Max(reach, Math.Abs(i % Side - Side / 2));
            }
        }
        return reach / PixelsPerUnit;
    }
}
