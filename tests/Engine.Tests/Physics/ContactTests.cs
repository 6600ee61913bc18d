using System.Numerics;
using Engine.Physics;
using Engine.Scene;

namespace Engine.Tests.Physics;

public sealed class ContactTests
{
    private readonly World _world = new();
    private readonly List<string> _calls = [];

    public ContactTests() => _world.Space.EnableContacts(1, 2);

    [Fact]
    public void Each_contact_begins_and_ends_once()
    {
        var wall = Add("wall", 1, 0);
        var balls = new[] { Add("a", 2, 0), Add("b", 2, 0.1f), Add("c", 2, -0.1f) };
        Step();
        Assert.Equal(["a meets wall", "b meets wall", "c meets wall"], TakeCalls());

        balls[0].Position = new Vector3(50, 0, 0);
        Step();
        Assert.Equal(["a leaves wall"], TakeCalls());
        wall.Position = new Vector3(50, 0, 0);
        Step();
        Assert.Equal(["a meets wall", "b leaves wall", "c leaves wall"], TakeCalls());
    }

    [Fact]
    public void A_body_gets_the_contacts_of_the_colliders_below_it()
    {
        Add("wall", 1, 0);
        var carrier = _world.Create("carrier");
        carrier.Add<Body>();
        carrier.Add(new Listener(_calls));
        var hand = carrier.AddChild("hand");
        hand.Layer = 2;
        hand.Add<CircleCollider>();
        carrier.IsActive = true;
        Step();
        Assert.Equal(["carrier meets wall"], TakeCalls());
    }

    /// <summary>Circles span several cells, and distant cells share a bucket.</summary>
    [Fact]
    public void The_grid_finds_what_a_full_scan_would()
    {
        var random = new RandomSource(1);
        var grid = new CellGrid();
        var circles = Enumerable.Range(0, 600).Select(_ => (Middle: Anywhere(), Radius: random.Range(0, 3f))).ToArray();
        foreach (var (middle, radius) in circles)
            grid.Add(middle, radius);
        for (var i = 0; i < 300; i++)
        {
            var (position, reach) = (Anywhere(), random.Range(0, 20f));
            var expected = Enumerable.Range(0, circles.Length)
                .Where(number => Vector3.Distance(circles[number].Middle, position) <= circles[number].Radius + reach);
            Assert.Equal(expected, grid.FindTouching(position, reach).ToArray().Order());
        }

        Vector3 Anywhere() => new(random.Range(-110f, 110f), 0, random.Range(-110f, 110f));
    }

    private SceneObject Add(string name, int layer, float x)
    {
        var added = _world.Create(name);
        (added.Layer, added.Position) = (layer, new Vector3(x, 0, 0));
        added.Add<CircleCollider>();
        if (layer == 2)
            added.Add(new Listener(_calls));
        added.IsActive = true;
        return added;
    }

    private void Step()
    {
        for (var i = 0; i < 5; i++)
            _world.Step(0.02f);
    }

    private string[] TakeCalls()
    {
        var calls = _calls.Order().ToArray();
        _calls.Clear();
        return calls;
    }

    private sealed class Listener(List<string> calls) : Component
    {
        protected internal override void ContactEnter(Collider other) => calls.Add($"{Object.Name} meets {other.Object.Name}");
        protected internal override void ContactExit(Collider other) => calls.Add($"{Object.Name} leaves {other.Object.Name}");
    }
}
