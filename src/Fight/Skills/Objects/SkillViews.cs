namespace Quorvane.Skills;

/// <summary>Visuals shared by skill objects. An area's size is its radius, so at size 1 its visuals have radius 1.</summary>
internal static class SkillViews
{
    /// <summary>Drawings of areas are 256 units wide.</summary>
    private const float AreaSize = 200 / 256f;

    /// <summary>The radius at which a turning slash sweeps a circle of radius 1, because its tips lie far from its middle.</summary>
    public const float SlashRadius = 0.67f;

    /// <summary>Opacity of lasting areas: the ground stays visible.</summary>
    private const float LastingOpacity = 0.8f;

    private const float TurningLifetime = 600;

    public static SpriteView OnGround(string sprite, float radius = 1, float opacity = LastingOpacity) =>
        new() { Sprite = sprite, IsFlat = true, Size = AreaSize * radius, Opacity = opacity };

    /// <summary>Turns on the ground, in degrees a second.</summary>
    public static ParticleView Turning(string sprite, float speed, float radius = 1) => new()
    {
        Style = new ParticleStyle(sprite)
        {
            IsFlat = true,
            Lifetime = TurningLifetime,
            EndRotation = speed * TurningLifetime,
            GrowTime = 0.2f,
            StartSize = AreaSize * radius,
            EndSize = AreaSize * radius,
        },
        Opacity = LastingOpacity,
    };

    /// <summary>Bursts open once.</summary>
    public static ParticleView Pop(string sprite, float radius = 1, bool isFlat = false) => new()
    {
        Style = ParticleStyle.Pop(sprite) with { StartSize = AreaSize * radius, EndSize = AreaSize * radius, IsFlat = isFlat },
        Order = isFlat ? 0 : 1,
    };

    /// <summary>Small pieces that keep rising from the whole area.</summary>
    public static ParticleView Rising(string sprite, float rate, float size = 0.16f) => new()
    {
        Style = new ParticleStyle(sprite)
        {
            Burst = 0,
            Rate = rate,
            Duration = float.PositiveInfinity,
            Lifetime = 0.6f,
            Radius = 0.85f,
            RiseSpeed = 0.6f,
            StartSize = AreaSize * size,
            EndSize = AreaSize * size / 3,
        },
        Order = 1,
    };

    /// <summary>Small pieces that keep falling from that height.</summary>
    public static ParticleView Falling(string sprite, float rate, float height, float radius) => new()
    {
        Style = new ParticleStyle(sprite)
        {
            Burst = 0,
            Rate = rate,
            Duration = float.PositiveInfinity,
            Lifetime = 0.5f,
            Radius = radius,
            RiseSpeed = -5 * height,
            StartSize = 0.5f,
            EndSize = 0.5f,
        },
        Offset = new Vector3(0, height, 0),
        Order = 1,
    };

    /// <summary>An area that strikes once.</summary>
    public static SkillObjectTemplate Burst<T>(string sprite) where T : Skill, new() =>
        new(() => new T()) { Radius = 1, Views = () => [Pop(sprite)] };

    /// <summary>Faces the flight direction. Missile sprites face left.</summary>
    public static SpriteView Flying(string sprite, float size = 1) => new() { Sprite = sprite, IsFlat = true, Rotation = 90, Size = size, Order = 1 };

    /// <summary>A crescent facing forwards. Slash sprites are drawn facing the upper left.</summary>
    public static SpriteView Slash(string sprite, float size = 0.7f) => new() { Sprite = sprite, IsFlat = true, Rotation = 53, Size = size, Order = 1 };
}
