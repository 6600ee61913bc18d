using SkiaSharp;

namespace Quorvane.Bench;

/// <summary>Skills and monsters by name in a window: the hero fights where he stands, and aims where the player points.</summary>
internal sealed class SkillWindow : IApplication
{
    private const int MonsterCount = 12;
    private const float SpawnDistance = 7;

    private readonly SkillFight _fight = new(SkillName.Sword);
    private readonly MonsterKey[] _monsters;
    private readonly Camera _camera;
    private Renderer _renderer = null!;

    public SkillWindow(IEnumerable<string> names)
    {
        var monsters = new List<MonsterKey>();
        foreach (var name in names)
        {
            if (Enum.TryParse<MonsterKey>(name, out var monster))
                monsters.Add(monster);
            else if (SkillNameCache.Find(name) is var skill and not SkillName.None)
                _fight.LearnWithParents(skill);
            else
                throw new ArgumentException($"'{name}' is neither a skill nor a monster.");
        }
        _monsters = monsters.Count > 0 ? [.. monsters] : [MonsterKey.Monster_Footman];
        _camera = _fight.AddCamera();
    }

    public void Start(IDevice device) => _renderer = new Renderer(SpriteStore.Load());

    public void Frame(float seconds)
    {
        for (var missing = MonsterCount - _fight.Battle.Enemies.Count; missing > 0; missing--)
        {
            var position = Flat.Direction(_fight.World.Random.Range(0f, 360f)) * SpawnDistance;
            _fight.Spawn(position.X, position.Z, 2000, _monsters[missing % _monsters.Length]);
        }
        _fight.Run(seconds, seconds);
    }

    public void Draw(SKCanvas canvas) => _renderer.Draw(canvas, _fight.World, _camera);

    public void PointerPressed(Vector2 position) => (_fight.Hero.IsPressedJoystick, _fight.Hero.JoystickTouchPos) = (true, _camera.GroundAt(position));

    public void PointerMoved(Vector2 position) => _fight.Hero.JoystickTouchPos = _fight.Hero.IsPressedJoystick ? _camera.GroundAt(position) : default;

    public void PointerReleased(Vector2 position) => PointerLost();

    public void PointerLost() => (_fight.Hero.IsPressedJoystick, _fight.Hero.JoystickTouchPos) = (false, default);

    public void WheelTurned(float lines) => _camera.HalfHeight = Math.Clamp(_camera.HalfHeight - lines, 6, 28);

    public void KeyChanged(KeyPress press) { }
    public void TextTyped(string text) { }
    public void TextComposed(string text) { }
    public void Pause() { }
    public void Resume() { }
    public void FocusChanged(bool hasFocus) { }

    public Task<bool> Close()
    {
        _renderer.Dispose();
        _fight.Dispose();
        return Task.FromResult(true);
    }
}
