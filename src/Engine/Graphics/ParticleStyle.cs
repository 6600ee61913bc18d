using SkiaSharp;

namespace Engine.Graphics;

/// <summary>What a cloud of particles looks like. Lengths are world units, times seconds, angles degrees.</summary>
public sealed record ParticleStyle(string Sprite)
{
    /// <summary>How many appear at once when the effect starts.</summary>
    public int Burst { get; init; } = 1;

    /// <summary>How many appear in each second after that.</summary>
    public float Rate { get; init; }

    /// <summary>How long new ones keep appearing; the effect lasts one lifetime longer. May be infinite.</summary>
    public float Duration { get; init; }

    public float Lifetime { get; init; } = 0.35f;

    /// <summary>They appear within this distance of the middle.</summary>
    public float Radius { get; init; }

    /// <summary>If negative, they fall, and stay where they reach the ground.</summary>
    public float RiseSpeed { get; init; }

    /// <summary>As for <see cref="SpriteView.Size"/>.</summary>
    public float StartSize { get; init; } = 1;

    public float EndSize { get; init; } = 1;

    /// <summary>How long a particle takes to grow from 30 % to full size.</summary>
    public float GrowTime { get; init; }

    /// <summary>The last seconds of its life, in which it fades.</summary>
    public float FadeTime { get; init; } = 0.15f;

    public float EndRotation { get; init; }

    /// <summary>Lies on the ground.</summary>
    public bool IsFlat { get; init; }

    public SKColor Color { get; init; } = SKColors.White;

    /// <summary>One picture that pops up, turns a little and fades: hits and explosions.</summary>
    public static ParticleStyle Pop(string sprite) => new(sprite) { GrowTime = 0.12f, EndRotation = 25 };
}
