using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>A crescent that blows ahead over its object's circle, from one end to the other.</summary>
internal sealed class Gust : Component
{
    private const float Seconds = 0.25f;
    private const float FadeSeconds = 0.1f;

    /// <summary>In a circle of radius 1, which it then spans.</summary>
    private const float Size = 0.6f;

    private readonly SpriteView _crescent = SkillViews.Slash("slash_Wind");
    private CircleCollider _circle = null!;
    private float _elapsed;

    protected override void Wake()
    {
        _circle = Get<CircleCollider>()!;
        Object.Add(_crescent);
    }

    protected override void Activated()
    {
        _elapsed = 0;
        Blow();
    }

    protected override void FrameStep()
    {
        _elapsed += World.DeltaTime;
        Blow();
    }

    private void Blow()
    {
        // Fast at first, like the enemies it pushes.
        var progress = 1 - MathF.Pow(1 - Math.Min(_elapsed / Seconds, 1), 2);
        _crescent.Size = Size * _circle.Radius * Math.Min(2 * progress, 1);
        // The crescent's front lies half a radius ahead of its middle.
        _crescent.Offset = _circle.Center + new Vector3(0, 0, _circle.Radius * (1.5f * progress - 1));
        _crescent.Opacity = Math.Clamp(1 - (_elapsed - Seconds) / FadeSeconds, 0, 1);
    }
}
