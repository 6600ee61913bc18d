using System.Numerics;
using Engine.Physics;

namespace Engine.Tests.Scene;

/// <summary>Collisions and queries by shape.</summary>
public sealed partial class WorldTests
{
    [Theory]
    [InlineData(0f, 0f, true)]
    [InlineData(2.4f, 0f, false)]
    [InlineData(0f, 2.4f, true)]
    public void A_turned_box_meets_what_it_covers(float x, float z, bool meets)
    {
        _world.Space.EnableContacts(1, 2);
        var box = Add<BoxCollider>(layer: 1);
        box.Size = new Vector2(4, 1);
        box.Object.Yaw = 90;
        var probe = Add<Probe>(layer: 2);
        probe.Object.Add<CircleCollider>().Radius = 0.5f;
        probe.Object.Position = new Vector3(x, 0, z);
        box.Object.IsActive = probe.Object.IsActive = true;
        _world.Step(0.02f);
        Assert.Equal(meets, _calls.Contains("enter"));
        box.Object.IsActive = false;
        _world.Step(0.02f);
        Assert.Equal(meets, _calls.Contains("exit"));
    }

    [Theory]
    [InlineData(3.5f, 2, 45, true)]
    [InlineData(3.5f, 2, -45, false)]
    [InlineData(0, 0, 90, true)]
    [InlineData(3.4f, 3.4f, 0, true)]
    [InlineData(3.6f, 3.4f, 0, false)]
    public void Boxes_meet_wherever_they_cross(float x, float z, float yaw, bool meets)
    {
        _world.Space.EnableContacts(1, 2);
        var (lying, standing) = (Add<BoxCollider>(layer: 1), Add<BoxCollider>(layer: 2));
        (lying.Size, standing.Size) = (new Vector2(6, 1), new Vector2(1, 6));
        (standing.Object.Position, standing.Object.Yaw) = (new Vector3(x, 0, z), yaw);
        standing.Object.Add(new Probe { Calls = _calls });
        lying.Object.IsActive = standing.Object.IsActive = true;
        _world.Step(0.02f);
        Assert.Equal(meets, _calls.Contains("enter"));
    }

    [Fact]
    public void Contacts_and_searches_use_shapes_as_they_are_now()
    {
        _world.Space.EnableContacts(1, 2);
        var found = new Collider[4];
        foreach (var change in (Action<CircleCollider>[])
            [
                ball => ball.Radius = 3,
                ball => ball.Center = new Vector3(3, 0, 0),
                ball => ball.Object.LocalScale = new Vector3(6),
                ball => ball.Object.Position = new Vector3(3, 0, 0),
            ])
        {
            var (ball, probe) = (Add<CircleCollider>(layer: 1), Add<Probe>(layer: 2));
            probe.Object.Add<CircleCollider>();
            probe.Object.Position = new Vector3(3, 0, 0);
            ball.Object.IsActive = probe.Object.IsActive = true;
            _world.Step(0.02f);
            _world.Step(0.02f);
            Assert.DoesNotContain("enter", _calls);
            change(ball);
            Assert.Equal(1, _world.Space.FindInCircle(new Vector3(3, 0, 0), 0.1f, 1 << 1, found));
            Assert.Equal(1, _world.Space.FindAlongPath(new Vector3(3, 0, -5), Vector3.UnitZ, 10, 0.1f, 1 << 1, found));
            _world.Step(0.02f);
            Assert.Contains("enter", _calls);
            ball.Object.Destroy();
            probe.Object.Destroy();
            _calls.Clear();
        }
    }

    [Fact]
    public void Colliders_along_a_path_are_found_nearest_first()
    {
        foreach (var distance in (float[])[5, 2, 8, -3, 3])
        {
            var ball = Add<CircleCollider>(layer: 1);
            ball.Object.Position = new Vector3(0, 0, distance);
            ball.Object.IsActive = true;
        }
        var found = new Collider[8];
        var count = _world.Space.FindAlongPath(Vector3.Zero, Vector3.UnitZ, 6, 0.1f, 1 << 1, found);
        Assert.Equal([2, 3, 5], found.Take(count).Select(static ball => ball.Object.Position.Z));
    }
}
