namespace Quorvane.Startup;

/// <summary>Closes a round hole over the screen, lets the scene change behind it, and opens it again.</summary>
public sealed class PanelSceneLoad : HoleCover
{
    private const float Shut = 100;
    private const float Settle = 500;

    private static readonly float Open = Engine.Graphics.Camera.Canvas.Length() / 2;

    public PanelSceneLoad() : base(Palette.Ink)
    {
        this.Named(nameof(PanelSceneLoad)).Filling().Ordered(Layers.SceneLoad);
        Centre = Engine.Graphics.Camera.Canvas / 2;
        IsVisible = false;
    }

    public bool IsLoading => IsVisible;

    /// <summary>Runs once at a time. Without a time to close the cover is there at once, and opens within a second.</summary>
    public void StartAnimation(float seconds, Action change)
    {
        if (IsLoading)
            return;
        // What is about to go can't be pressed any more.
        (IsVisible, IsSolid) = (true, true);
        this.Animate(seconds * 1000, Easing.QuadIn, way => Radius = Open * (1 - way))
            .Then(() => this.Animate(Shut, Easing.Linear, static _ => { })
                .Then(() =>
                {
                    IsSolid = false;
                    change();
                    this.Animate(seconds > 0 ? seconds * 1000 : 1000, Easing.CubicOut, way => Radius = Open * way).After(Settle)
                        .Then(() => IsVisible = false);
                }));
    }
}
