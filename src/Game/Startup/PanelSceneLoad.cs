namespace Quorvane.Startup;

/// <summary>Closes a round hole over the screen, changes the scene behind it, and reopens. It can close again while reopening.</summary>
public sealed class PanelSceneLoad : HoleCover
{
    private const float ClosedTime = 0.1f;
    private const float OpeningDelay = 0.5f;

    private static readonly float OpenRadius = Engine.Graphics.Camera.Canvas.Length() / 2;

    public PanelSceneLoad() : base(Palette.Ink)
    {
        this.Named(nameof(PanelSceneLoad)).Filling().Ordered(Layers.SceneLoad);
        Center = Engine.Graphics.Camera.Canvas / 2;
        IsVisible = false;
    }

    /// <summary>The current scene is about to go, and takes no more input.</summary>
    public bool IsClosing => BlocksTouch;

    /// <summary>Don't call while closing. With 0 seconds the cover is there at once, and opens within a second.</summary>
    public void StartAnimation(float seconds, Action change)
    {
        StopAnimations();
        var from = IsVisible ? Radius : OpenRadius;
        (IsVisible, BlocksTouch) = (true, true);
        this.Animate(seconds, Easing.QuadIn, progress => Radius = from * (1 - progress))
            .Then(() => Delay(ClosedTime)
                .Then(() => ChangeAndOpen(change, seconds > 0 ? seconds : 1)));
    }

    private void ChangeAndOpen(Action change, float openingTime)
    {
        this.Animate(openingTime, Easing.CubicOut, progress => Radius = OpenRadius * progress).After(OpeningDelay).Then(() => IsVisible = false);
        try
        {
            change();
        }
        finally
        {
            BlocksTouch = false;
        }
    }
}
