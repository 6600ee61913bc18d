using System.Numerics;
using Engine;
using Engine.Graphics;
using Engine.Scene;
using SkiaSharp;

namespace Quorvane.Desktop;

/// <summary>The hero on the meadow; he walks to wherever the player clicks.</summary>
internal sealed class Meadow : IApplication
{
    private readonly World _world = new();
    private readonly Camera _camera;
    private readonly PuppetView _hero;
    private Renderer _renderer = null!;
    private Vector3 _goal;

    public Meadow()
    {
        var camera = Add("Camera", new Vector3(0, 70, -70));
        _camera = camera.Add<Camera>();
        Add("Ground", Vector3.Zero).Add<GroundView>().Sprite = "ground_meadow";
        _hero = Add("Hero", Vector3.Zero).Add<PuppetView>();
        (_hero.Character, _hero.Size, _hero.IsDetailed) = ("Tuskel", 1.6f, true);
    }

    public void Start(IDevice device) => _renderer = new Renderer(SpriteStore.Load());

    public void Frame(float seconds)
    {
        _world.Step(seconds);
        var place = _hero.Object.Position;
        _hero.Trigger(place == _goal ? "Idle" : "Run");
        _hero.IsMirrored = place == _goal ? _hero.IsMirrored : _goal.X > place.X;
        _hero.Object.Position = Flat.MoveTowards(place, _goal, 5 * _world.DeltaTime);
    }

    public void Draw(SKCanvas canvas, int width, int height) => _renderer.Draw(canvas, _world, _camera);

    public void PointerPressed(Vector2 place) => _goal = _camera.GroundAt(place);

    public void PointerMoved(Vector2 place) { }
    public void PointerReleased(Vector2 place) { }
    public void PointerLost() { }
    public void WheelTurned(float lines) => _camera.HalfHeight = Math.Clamp(_camera.HalfHeight - lines, 8, 28);
    public void KeyChanged(KeyPress press) { }
    public void TextTyped(string text) { }
    public void TextComposed(string text) { }
    public void Pause() { }
    public void Resume() { }
    public void FocusChanged(bool hasFocus) { }

    public Task Close()
    {
        _renderer.Dispose();
        _world.Dispose();
        return Task.CompletedTask;
    }

    private SceneObject Add(string name, Vector3 place)
    {
        var added = _world.Create(name);
        added.Position = place;
        added.IsActive = true;
        return added;
    }
}
