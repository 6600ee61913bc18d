using System.Numerics;
using Engine.Graphics;
using Engine.Scene;
using Engine.Text;
using SkiaSharp;

namespace Engine.Tests.Graphics;

public sealed class RendererTests : IDisposable
{
    private readonly World _world = new();
    private readonly SpriteStore _sprites = new();
    private readonly Camera _camera;
    private readonly SKBitmap _picture = new(108, 192);

    public RendererTests()
    {
        Add("red", SKColors.Red);
        Add("blue", SKColors.Blue);
        var rig = _world.Create("Camera");
        rig.Position = new Vector3(0, 70, -70);
        _camera = rig.Add<Camera>();
    }

    public void Dispose()
    {
        _world.Dispose();
        _picture.Dispose();
    }

    [Fact]
    public void The_nearer_one_covers_the_other_unless_their_orders_say_otherwise()
    {
        var near = Show("red", new Vector3(0, 0, -0.5f));
        var far = Show("blue", new Vector3(0, 0, 0.5f));
        Assert.Equal(SKColors.Red, RenderCenter());

        far.Order = 1;
        Assert.Equal(SKColors.Blue, RenderCenter());

        far.Object.IsActive = false;
        near.Opacity = 0;
        Assert.Equal(SKColors.Black, RenderCenter());
    }

    [Fact]
    public void Of_two_at_the_same_place_the_last_one_shown_always_covers_the_other()
    {
        Show("red", Vector3.Zero);
        Show("blue", Vector3.Zero);
        for (var other = 0; other < 50; other++)
        {
            Show("red", new Vector3(6, 0, other % 3 - 1));
            Assert.Equal(SKColors.Blue, RenderCenter());
        }
    }

    [Fact]
    public void A_tint_colors_and_a_flash_covers_the_picture()
    {
        var view = Show("red", Vector3.Zero);
        view.Tint = new SKColor(128, 255, 255);
        Assert.Equal(128, RenderCenter().Red, 1.0);

        // Among many others it keeps its own tint.
        for (var other = 0; other < 20; other++)
            Show("red", new Vector3(6, 0, -1));
        Assert.Equal(128, RenderCenter().Red, 1.0);

        view.Flash = SKColors.White;
        Assert.Equal(SKColors.White, RenderCenter());
    }

    [Theory]
    [InlineData(-1, 0)]
    [InlineData(1, 0)]
    [InlineData(0, -1)]
    [InlineData(0, 1)]
    public void Sprites_centered_outside_the_picture_still_reach_into_it(int right, int far)
    {
        var position = Vector3.Zero;
        while (SKRect.Create(Camera.Canvas.X, Camera.Canvas.Y).Contains(_camera.ToScreen(position).X, _camera.ToScreen(position).Y))
            position += new Vector3(right, 0, far) * 0.1f;
        Show("red", position);
        RenderCenter();
        Assert.Contains(_picture.Pixels, static pixel => pixel != SKColors.Black);
    }

    [Fact]
    public void A_trail_has_no_gap_where_it_turns()
    {
        var runner = _world.Create("Runner");
        runner.Add<TrailView>().Duration = 2;
        runner.Get<TrailView>()!.Width = 2;
        runner.IsActive = true;
        foreach (var position in new Vector3[] { new(-5, 0, 0.3f), new(-0.3f, 0, 0.3f), new(-0.3f, 0, 5) })
        {
            runner.Position = position;
            RenderCenter();
            _world.Step(0.1f);
        }
        Assert.NotEqual(SKColors.Black, RenderCenter());
    }

    [Fact]
    public void Falling_particles_land_on_the_ground()
    {
        var rain = _world.Create("Rain");
        rain.Add(new ParticleView { Style = new ParticleStyle("red") { RiseSpeed = -400 }, Offset = new Vector3(0, 10, 0) });
        rain.IsActive = true;
        Assert.Equal(SKColors.Black, RenderCenter());
        _world.Step(0.1f);
        Assert.Equal(SKColors.Red, RenderCenter());
    }

    [Fact]
    public void A_missing_sprite_is_logged_once_and_shown_as_a_placeholder()
    {
        var log = new List<string>();
        Log.SendTo(log.Add);
        Show("nobody", Vector3.Zero);
        RenderCenter();
        Show("nobody", Vector3.Zero);
        RenderCenter();
        Log.SendTo(null);

        Assert.Contains("\"nobody\"", Assert.Single(log));
        Assert.NotEqual(SKColors.Black, _picture.GetPixel(53, 95));
    }

    [Fact]
    public void Texts_that_need_a_new_glyph_page_keep_earlier_glyphs()
    {
        var texts = _world.Create("Texts").Add<FloatingTexts>();
        texts.Object.IsActive = true;
        texts.Fonts = new FontSet();
        foreach (var firstLetter in (char[])['\u0100', '\u0150'])
            texts.Show(_camera, new string([.. Enumerable.Range(firstLetter, 70).Select(static letter => (char)letter)]), Vector3.Zero, 1, SKColors.White);
        Assert.NotEqual(SKColors.Black, RenderCenter());
    }

    [Fact]
    public void The_packed_art_holds_fighters_with_parts_and_poses()
    {
        var footman = SpriteStore.Load().FindFigure("Monster_Footman");

        Assert.Contains(footman.Parts, part => part is { Kind: PartKind.Head, RedEyed: not null });
        Assert.Equal([Motion.Idle, Motion.Walk, Motion.Strike], footman.Baked.Keys.Order());
    }

    private void Add(string name, SKColor color)
    {
        var bitmap = new SKBitmap(8, 8);
        bitmap.Erase(color);
        _sprites.Add(new Sprite(name, SKImage.FromBitmap(bitmap), new SKRect(0, 0, 8, 8), new Vector2(400)));
    }

    private SpriteView Show(string sprite, Vector3 position)
    {
        var sceneObject = _world.Create(sprite);
        sceneObject.Position = position;
        var view = sceneObject.Add<SpriteView>();
        view.Sprite = sprite;
        sceneObject.IsActive = true;
        return view;
    }

    private SKColor RenderCenter()
    {
        using var canvas = new SKCanvas(_picture);
        using var renderer = new Renderer(_sprites);
        canvas.Clear(SKColors.Black);
        canvas.Scale(0.1f);
        renderer.Draw(canvas, _world, _camera);
        return _picture.GetPixel(54, 96);
    }
}
