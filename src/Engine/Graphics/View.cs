using System.Numerics;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>Something visible in the world. It is plain data, so without a window it costs nothing.</summary>
public abstract class View : Scene.Component
{
    /// <summary>Higher ones cover lower ones; among equals, the one nearer to the camera wins, then the last one shown. Must fit in a short.</summary>
    public int Order { get; set; }

    public float Opacity { get; set; } = 1;

    /// <summary>Multiplied with the picture.</summary>
    public SKColor Tint { get; set; } = SKColors.White;

    /// <summary>Where the picture is, relative to its object; a height lifts it off the ground.</summary>
    public Vector3 Offset { get; set; }

    /// <summary>Lies below everything else and never moves; only its picture and opacity may change.</summary>
    public bool IsScenery { get; set; }

    internal int Slot { get; set; } = -1;

    /// <summary>Counts up with each view that is switched on, and wraps around.</summary>
    internal ushort ActivationNumber { get; set; }

    /// <summary>The sprite it shows, if any. The backdrop is redrawn when this changes.</summary>
    internal virtual string SpriteName => "";

    /// <summary>The position by which it is sorted.</summary>
    internal virtual Vector3 WorldPosition => Offset == Vector3.Zero ? Object.Position : Object.ToWorld(Offset);

    /// <summary>Drawn before everything that stands upright in the same order.</summary>
    internal virtual bool LiesOnGround => false;

    internal abstract void Draw(ScenePainter painter);

    protected override void Activated() => World.Views.Add(this);

    protected override void Deactivated() => World.Views.Remove(this);
}
