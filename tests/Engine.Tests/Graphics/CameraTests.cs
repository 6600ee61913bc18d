using System.Numerics;
using Engine.Graphics;
using Engine.Scene;

namespace Engine.Tests.Graphics;

public class CameraTests
{
    [Theory]
    [InlineData(true, 45, 70, -70)]
    [InlineData(false, 30, 30, -50)]
    public void Ground_found_under_a_screen_point_is_drawn_there(bool isOrthographic, float pitch, float height, float z)
    {
        using var world = new World();
        var camera = AddCamera(world, isOrthographic, pitch, new Vector3(2, height, z));

        foreach (var screen in (Vector2[])[new(540, 960), new(10, 300), new(1000, 1900)])
        {
            var ground = camera.GroundAt(screen);

            Assert.Equal(0, ground.Y, 3);
            Assert.True(Vector2.Distance(screen, camera.ToScreen(ground)) < 0.1f);
        }
    }

    [Fact]
    public void The_view_spans_twice_the_half_height_and_counts_from_the_lower_left()
    {
        using var world = new World();
        var camera = AddCamera(world, true, 45, new Vector3(0, 70, -70));

        Assert.True(Vector2.Distance(new Vector2(0.5f), camera.ToView(Vector3.Zero)) < 0.001f);
        var far = camera.ToView(new Vector3(0, 0, camera.HalfHeight * MathF.Sqrt(2)));
        Assert.Equal(1, far.Y, 4);
        Assert.True(camera.ToView(Vector3.UnitX).X > 0.5f);
    }

    private static Camera AddCamera(World world, bool isOrthographic, float pitch, Vector3 position)
    {
        var rig = world.Create("Camera");
        rig.Position = position;
        var camera = rig.Add<Camera>();
        (camera.IsOrthographic, camera.Pitch) = (isOrthographic, pitch);
        return camera;
    }
}
