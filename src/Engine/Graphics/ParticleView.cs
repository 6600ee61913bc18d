using System.Numerics;

namespace Engine.Graphics;

/// <summary>Plays a cloud of particles. Each one's state depends only on its number and age, so nothing is stepped or stored.</summary>
public sealed class ParticleView : View
{
    private SpriteSlot _sprite;
    private double _start = double.NegativeInfinity;

    public ParticleStyle Style { get; set; } = new("");

    /// <summary>Unaffected by pausing the game.</summary>
    public bool IsUnscaled { get; set; }

    /// <summary>Starts whenever it is switched on.</summary>
    public bool PlaysOnActivation { get; set; } = true;

    /// <summary>Seconds from the start until the last particle is gone.</summary>
    public float Length => Style.Duration + Style.Lifetime;

    public bool IsPlaying => Now < _start + Length;

    private double Now => IsUnscaled ? World.RealTime : World.Time;

    public void Play() => _start = Now;

    public void Clear() => _start = double.NegativeInfinity;

    /// <summary>The numbers of the particles that are alive now, the oldest first.</summary>
    private (int First, int End) AliveRange()
    {
        if (!IsPlaying)
            return (0, 0);
        var age = Now - _start;
        var end = Style.Burst + (int)(Math.Min(age, Style.Duration) * Style.Rate);
        var first = age < Style.Lifetime ? 0 : Style.Burst + (int)Math.Ceiling((age - Style.Lifetime) * Style.Rate);
        return (Math.Min(first, end), end);
    }

    private Particle this[int number]
    {
        get
        {
            var birthTime = number < Style.Burst ? 0 : (number - Style.Burst) / Style.Rate;
            return new Particle(Style, (float)(Now - _start - birthTime), number + Object.Id * 31);
        }
    }

    internal override bool LiesOnGround => Style.IsFlat;

    internal override void Draw(ScenePainter painter)
    {
        var (first, end) = AliveRange();
        if (first == end || _sprite.Get(painter.Sprites, Style.Sprite) is not { } sprite)
            return;
        var middle = WorldPosition;
        for (var number = first; number < end; number++)
        {
            var particle = this[number];
            var size = particle.Size * Object.Scale.X;
            var position = middle + particle.Offset * Object.Scale.X;
            position.Y = Math.Max(position.Y, 0);
            var matrix = Style.IsFlat
                ? painter.GroundMatrixAt(position, size, particle.Rotation)
                : Matrix3x2.CreateRotation(particle.Rotation * (MathF.PI / 180)) * painter.UprightMatrixAt(position, size, false);
            painter.Add(sprite, matrix, ScenePainter.Fade(Style.Color, Opacity * particle.Opacity));
        }
    }

    protected override void Activated()
    {
        base.Activated();
        if (PlaysOnActivation)
            Play();
    }

    protected override void Deactivated()
    {
        base.Deactivated();
        Clear();
    }
}

/// <summary>One particle at one moment.</summary>
internal readonly struct Particle
{
    public Particle(ParticleStyle style, float age, int seed)
    {
        var progress = Math.Clamp(age / style.Lifetime, 0, 1);
        var angle = RandomSource.Noise(seed, 1) * MathF.Tau;
        var direction = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle));
        var distance = style.Radius * MathF.Sqrt(RandomSource.Noise(seed, 2));
        var height = style.RiseSpeed * (0.6f + 0.4f * RandomSource.Noise(seed, 4)) * age;
        Offset = direction * distance + Vector3.UnitY * height;
        Size = float.Lerp(style.StartSize, style.EndSize, progress);
        if (age < style.GrowTime)
            Size *= 0.3f + 0.7f * age / style.GrowTime;
        Rotation = style.EndRotation * progress;
        Opacity = style.FadeTime <= 0 ? 1 : Math.Clamp((style.Lifetime - age) / style.FadeTime, 0, 1);
    }

    public Vector3 Offset { get; }
    public float Size { get; }
    public float Rotation { get; }
    public float Opacity { get; }
}
