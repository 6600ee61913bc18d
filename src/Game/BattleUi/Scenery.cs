using SkiaSharp;

namespace Quorvane.BattleUi;

/// <summary>The ground, what stands on it, and the ring around the hero.</summary>
internal sealed class Scenery
{
    private const int Seed = 11;
    private const float Spacing = 13;
    private const float HalfSize = 52;

    /// <summary>Radius around the middle kept free for the first fight.</summary>
    private const float ClearingRadius = 9;

    /// <summary>Frames the hero in the lobby, between its menus and panels.</summary>
    private static readonly Vector3[] LobbyPropPositions = [new(-4.7f, 0, 8.2f), new(4.8f, 0, 8.6f), new(-4.5f, 0, -8.7f), new(4.7f, 0, -8.4f)];

    private readonly GroundView _ground;
    private readonly SpriteView _clearing;
    private readonly List<SpriteView> _props = [];
    private readonly SpriteView[] _lobbyProps;

    public Scenery(World world)
    {
        _ground = Add(world, "Ground", Vector3.Zero, new GroundView { IsScenery = true });
        _clearing = Add(world, "Clearing", Vector3.Zero, new SpriteView { IsFlat = true, Order = -100, Size = 3.4f, Opacity = 0.9f, IsScenery = true });
        Add(world, "Light", Vector3.Zero,
            new VignetteView { Order = -50, IsScenery = true, Glow = new SKColor(0xFF, 0xE9, 0xA8, 0x6B), Shade = new SKColor(0x0E, 0x1F, 0x33, 0x99) });
        AddRing(world);
        // The same positions in every game, without using up the battles' random numbers.
        var random = new RandomSource(Seed);
        for (var x = -HalfSize; x <= HalfSize; x += Spacing)
        {
            for (var z = -HalfSize; z <= HalfSize; z += Spacing)
            {
                var position = new Vector3(x + random.Range(-5f, 5), 0, z + random.Range(-5f, 5));
                if (position.Length() > ClearingRadius)
                    _props.Add(Add(world, "Prop", position, new SpriteView { Size = random.Range(0.9f, 1.2f), IsMirrored = random.Chance(0.5f) }));
            }
        }
        _lobbyProps = Array.ConvertAll(LobbyPropPositions, position => Add(world, "Prop", position, new SpriteView { IsMirrored = position.X > 0 }));
        Show(BattleContents.IdleStage, 0);
    }

    public void Show(BattleContents contents, int area)
    {
        var land = Land.Of(contents, area);
        (_ground.Sprite, _clearing.Sprite) = (land.Ground, land.Clearing);
        for (var i = 0; i < _props.Count; i++)
        {
            _props[i].Sprite = land.Props[i * 7 % land.Props.Length];
            _props[i].Enabled = contents switch
            {
                BattleContents.CoOp => !CoopLanePath.Covers(_props[i].Object.Position),
                BattleContents.IdleStage => !IsBehindControls(_props[i].Object.Position),
                _ => true,
            };
        }
        foreach (var prop in _lobbyProps)
            (prop.Sprite, prop.Enabled) = (land.Props[0], contents == BattleContents.IdleStage);
    }

    /// <summary>Whether the lobby's controls cover part of it until the player moves the camera.</summary>
    private static bool IsBehindControls(Vector3 position) => MathF.Abs(position.X) < 7.5f && MathF.Abs(position.Z) < 27;

    private static void AddRing(World world)
    {
        var line = new LineView { Width = 0.35f, Order = -1, Color = SKColors.White };
        var ring = world.Create("MagneticField");
        ring.Add(line);
        ring.Add(new MagneticField { Line = line });
        ring.IsActive = true;
    }

    private static T Add<T>(World world, string name, Vector3 position, T view) where T : View
    {
        var added = world.Create(name);
        added.Position = position;
        added.Add(view);
        added.IsActive = true;
        return view;
    }
}
