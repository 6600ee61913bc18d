namespace Quorvane.BattleUi;

/// <summary>A chest that floats across the field and offers something for an advertisement. Who doesn't want it lets it pass.</summary>
internal sealed class AdChest : UIButton
{
    private const float Crossing = 14_000;

    public AdChest(Action<AdRewardType> open) : base(() => { }, ButtonKind.Bare)
    {
        var offer = (AdRewardType)Session.Current.World.Random.Range(0, (int)AdRewardType.GameSpeed);
        Clicked = () =>
        {
            Parent?.Remove(this);
            open(offer);
        };
        this.Named("adChest").At(0, 420, 150, 150).Add(Icon("rays", 260).Centred().Faded(0.7f).Turning(), Icon("HiddenChest", 140).Centred(), Icon("ui_ad", 60).Pinned(1, 1));
        Animate(Crossing, Easing.Linear, Cross).Then(() => Parent?.Remove(this));
    }

    /// <summary>Fades in at one edge and out at the other.</summary>
    private void Cross(float way)
    {
        Shift = new Vector2(way * (Camera.Canvas.X - Size.X), 40 * MathF.Sin(way * 20));
        Opacity = Math.Min(1, 10 * Math.Min(way, 1 - way));
    }
}
