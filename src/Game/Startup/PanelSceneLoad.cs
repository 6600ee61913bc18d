namespace Quorvane.Startup;

/// <summary>Closes a round hole over the screen, changes the scene behind it, and reopens. It can close again while reopening.</summary>
public sealed class PanelSceneLoad : HoleCover
{
    private const float ShutTime = 100;
    private const float Settle = 500;

    private static readonly float Open = Engine.Graphics.Camera.Canvas.Length() / 2;

    public PanelSceneLoad() : base(Palette.Ink)
    {
        this.Named(nameof(PanelSceneLoad)).Filling().Ordered(Layers.SceneLoad);
        Center = Engine.Graphics.Camera.Canvas / 2;
        IsVisible = false;
    }

    /// <summary>The current scene is about to go, and takes no more input.</summary>
    public bool IsClosing => IsSolid;

    /// <summary>Don't call while closing. With 0 seconds the cover is there at once, and opens within a second.</summary>
    public void StartAnimation(float seconds, Action change)
    {
        StopMotions();
        var from = IsVisible ? Radius : Open;
        (IsVisible, IsSolid) = (true, true);
        this.Animate(seconds * 1000, Easing.QuadIn, progress => Radius = from * (1 - progress))
            .Then(() => Delay(ShutTime)
                .Then(() => Exchange(change, seconds > 0 ? seconds * 1000 : 1000)));
    }

    private void Exchange(Action change, float openingTime)
    {
        this.Animate(openingTime, Easing.CubicOut, progress => Radius = Open * progress).After(Settle).Then(() => IsVisible = false);
        try
        {
            change();
        }
        finally
        {
            IsSolid = false;
        }
    }
}
