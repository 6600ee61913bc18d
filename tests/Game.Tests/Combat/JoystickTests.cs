namespace Quorvane.Tests.Combat;

public sealed class JoystickTests : IDisposable
{
    private static readonly Vector2 Middle = Camera.Canvas / 2;

    private readonly BattleField _battle = new();
    private readonly Player _hero;
    private readonly Camera _camera;
    private readonly JoystickController3D _joystick;

    public JoystickTests()
    {
        _hero = _battle.AddHero();
        var rig = _battle.World.Create("Camera");
        rig.Position = new Vector3(0, 70, -70);
        _camera = rig.Add<Camera>();
        rig.IsActive = true;
        _joystick = new JoystickController3D(_camera);
    }

    public void Dispose() => _battle.Dispose();

    [Fact]
    public void The_joystick_steers_towards_the_handle()
    {
        _battle.MoveMode = true;
        _joystick.OnPointerDown(Middle);
        Assert.Equal((Middle, Vector3.Zero), (_joystick.Center!.Value, _hero.JoystickDragDir));
        _joystick.OnDrag(Middle + new Vector2(0, -900));
        Assert.Equal(Vector3.UnitZ, _hero.JoystickDragDir);
        Assert.InRange(_joystick.Handle.Length(), 1, 200);
        _joystick.OnPointerUp();
        Assert.Equal((false, Vector3.Zero, null), (_hero.IsPressedForMove, _hero.JoystickDragDir, _joystick.Center));
    }

    [Fact]
    public void The_joystick_aims_at_the_enemy_under_the_finger()
    {
        var enemy = _battle.AddEnemy(x: 5, z: 4);
        _joystick.OnPointerDown(_camera.ToScreen(enemy.Position));
        Assert.Same(enemy, _hero.AimedTarget);
        Assert.Null(_joystick.Center);
        _joystick.OnPointerUp();
        Assert.Same(enemy, _hero.AimedTarget);
        _joystick.OnPointerDown(_camera.ToScreen(new Vector3(-5, 0, 0)));
        Assert.Null(_hero.AimedTarget);
        Assert.Equal(-5, _hero.JoystickTouchPos.X, 2);
    }

    [Fact]
    public void The_joystick_marks_the_place_where_the_hero_strikes()
    {
        var mark = _battle.World.Objects.Single(static thing => thing.Name == "AimMark");
        var enemy = _battle.AddEnemy(x: 5, z: 4);
        Point(new Vector3(-5, 0, 2));
        Assert.Equal((true, -5, 2), (IsShown(), MathF.Round(mark.Position.X), MathF.Round(mark.Position.Z)));
        Point(enemy.Position);
        Assert.Equal((true, enemy.Position), (IsShown(), mark.Position));
        _joystick.OnPointerUp();
        _battle.Run(0.1f);
        Assert.True(IsShown());
        enemy.IsDead = true;
        _battle.Run(0.1f);
        Assert.False(IsShown());

        bool IsShown() => mark.Get<SpriteView>()!.Enabled;

        void Point(Vector3 position)
        {
            _joystick.OnPointerDown(_camera.ToScreen(position));
            _joystick.OnDrag(_camera.ToScreen(position) + new Vector2(1, 0));
            _battle.Run(0.1f);
        }
    }

    [Fact]
    public void Nothing_is_aimed_at_once_the_hero_has_fallen()
    {
        _joystick.OnPointerDown(Middle);
        _battle.Run(0.1f);
        Assert.True(_hero.DetectCollider.ShowsRange);
        _hero.Dead(null, null, false);
        _battle.Run(0.1f);
        Assert.False(_hero.DetectCollider.ShowsRange);
    }

    [Fact]
    public void Keys_aim_at_the_nearest_enemy_on_their_side()
    {
        var (right, above) = (_battle.AddEnemy(x: 4), _battle.AddEnemy(x: 0, z: 5));
        _joystick.OnKeys(Vector3.UnitZ);
        Assert.Same(above, _hero.AimedTarget);
        _joystick.OnKeys(Vector3.UnitX);
        Assert.Same(right, _hero.AimedTarget);
        _joystick.OnKeys(-Vector3.UnitX);
        _battle.AddEnemy(x: -3);
        _joystick.OnKeys(-Vector3.UnitX);
        Assert.Equal((null, false), (_hero.AimedTarget, _hero.IsPressedJoystick));
        _joystick.OnKeys(Vector3.Zero);
        Assert.False(_hero.IsPressedForMove);
    }

    /// <summary>The stones that lock the hero in stand there, and nobody releases two keys in the same frame.</summary>
    [Fact]
    public void Two_keys_aim_between_their_sides_also_once_one_of_them_is_released()
    {
        var (between, above) = (_battle.AddEnemy(x: 3, z: 3), _battle.AddEnemy(x: 0, z: 3));
        foreach (var direction in new[] { Vector3.UnitX, Vector3.Normalize(new Vector3(1, 0, 1)), Vector3.UnitZ, Vector3.Zero })
            _joystick.OnKeys(direction);
        Assert.Same(between, _hero.AimedTarget);
        _joystick.OnKeys(Vector3.UnitZ);
        Assert.Same(above, _hero.AimedTarget);
    }
}
