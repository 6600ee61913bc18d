using SkiaSharp;

namespace Quorvane.Tests.Combat;

/// <summary>Fighters and what hangs on their bodies, as the camera sees them.</summary>
public sealed class BodyPictureTests : IDisposable
{
    private const int Side = 700;

    private readonly SkillFight _fight = new(SkillName.Sword);
    private readonly Renderer _renderer = new(Stage.Sprites);
    private readonly SKBitmap _picture = new(Side, Side);
    private readonly Camera _camera;

    public BodyPictureTests()
    {
        var rig = _fight.World.Create("Camera");
        rig.Position = new Vector3(0, 70, -70);
        _camera = rig.Add<Camera>();
    }

    [Fact]
    public void What_a_hero_carries_rises_and_vanishes_with_his_body()
    {
        var hero = _fight.Hero;
        hero.Stats.CurrentHp *= 0.3f;
        foreach (var skill in (SkillName[])[SkillName.Berserker, SkillName.Firebolt, SkillName.WindOfRenewal])
            _fight.LearnWithParents(skill);
        hero.Stats.AddShield(SkillName.HitBlock, 0, 1, 0, false);
        var standing = MeasureBelongings(hero, 1);

        hero.Airborne(null, 2, 1, true);
        Assert.InRange(standing.Bottom - MeasureBelongings(hero, 0.5f).Bottom, 150, 250);

        _fight.Run(1);
        hero.Dead(null, null, true);
        Assert.Equal(SKRectI.Empty, MeasureBelongings(hero, 1));

        hero.Revive();
        Assert.InRange(MeasureBelongings(hero, 1).Width, standing.Width / 2, standing.Width);
    }

    [Theory]
    [InlineData(MonsterKey.Monster_Footman)]
    [InlineData(MonsterKey.Monster_HeavyKnight)]
    [InlineData(MonsterKey.Monster_RuneDungeonBoss_0)]
    public void Shields_cover_bodies_of_any_size(MonsterKey key)
    {
        var monster = SpawnAlone(key);
        var body = Measure();
        monster.Stats.AddShield(SkillName.HitBlock, 0, 1, 0, false);
        var shield = MeasureBelongings(monster, 0);
        var tolerance = body.Height / 10;
        Assert.InRange(shield.Top, 0, body.Top + tolerance);
        Assert.InRange(shield.Bottom, body.Bottom - tolerance, Side);
    }

    [Fact]
    public void Monsters_burst_where_they_are_thrown()
    {
        var monster = SpawnAlone(MonsterKey.Monster_Footman);
        var standing = Measure();
        monster.Airborne(null, 2, 1, true);
        _fight.Run(0.5f);
        monster.Dead(null, null, true);
        _fight.Run(0.1f);
        Assert.InRange(Measure().Bottom, 1, standing.Top);
    }

    /// <summary>Also when a pooled effect has last been on a body of another order.</summary>
    [Fact]
    public void Healing_is_seen_on_every_body()
    {
        var monster = SpawnAlone(MonsterKey.Monster_HeavyKnight);
        foreach (var fighter in (Character[])[monster, _fight.Hero, monster])
        {
            (monster.Object.Position, _fight.Hero.Object.Position) = (new Vector3(0, 0, 300), new Vector3(0, 0, 300));
            fighter.Object.Position = Vector3.Zero;
            var healing = fighter.ShowSkillEffect("Heal")!;
            _fight.Run(0.2f);
            Draw();
            var healed = _picture.Pixels;
            healing.Get<ParticleView>()!.Opacity = 0;
            Draw();
            var body = _picture.Pixels;
            Assert.InRange(Enumerable.Range(0, body.Length).Count(i => body[i].Alpha == 255 && body[i] != healed[i]), 100, 10_000);
            healing.Get<ParticleView>()!.Opacity = 1;
            _fight.Run(2);
        }
    }

    public void Dispose()
    {
        _fight.Dispose();
        _renderer.Dispose();
        _picture.Dispose();
    }

    private Monster SpawnAlone(MonsterKey key)
    {
        _fight.Hero.Object.Position = new Vector3(0, 0, 300);
        return _fight.Spawn(0, 0, key: key);
    }

    private SKRectI MeasureBelongings(Character fighter, float secondsLater)
    {
        _fight.Run(secondsLater);
        fighter.SetOpacity(0);
        var belongings = Measure();
        fighter.SetOpacity(1);
        return belongings;
    }

    /// <summary>The smallest rectangle around everything that can be seen.</summary>
    private SKRectI Measure()
    {
        Draw();
        var pixels = _picture.Pixels;
        var bounds = SKRectI.Empty;
        for (var i = 0; i < pixels.Length; i++)
        {
            if (pixels[i].Alpha > 0)
                bounds = bounds.IsEmpty ? SKRectI.Create(i % Side, i / Side, 1, 1) : SKRectI.Union(bounds, SKRectI.Create(i % Side, i / Side, 1, 1));
        }
        return bounds;
    }

    private void Draw()
    {
        using var canvas = new SKCanvas(_picture);
        canvas.Clear();
        canvas.Translate((Side - Camera.Canvas.X) / 2, (Side - Camera.Canvas.Y) / 2);
        _renderer.Draw(canvas, _fight.World, _camera);
    }
}
