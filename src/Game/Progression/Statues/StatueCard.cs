namespace Quorvane.Progression;

/// <summary>A statue with its level and the copies needed for the next one.</summary>
public sealed class StatueCard : Node
{
    public StatueCard(StatueItem statue, Action<StatueCard> press)
    {
        var growth = Revealed(() => Growth.Of(statue));
        this.Named("pref_Statue").Sized(246, 316).With(Touchable("btnShowInfo", () => press(this), Group(
            FrameArt("card"),
            new Image("choice_card").Tinted(() => Palette.Of(statue.GetDisplayTier())).At(12, 12, 222, 176),
            Group(Icon("rays", 220).Centered().Rotating().Faded(0.35f)).At(20, 20, 206, 160).Clipped().ShownWhile(() => growth().IsOwned),
            Icon(() => statue.GetImage()?.Name, 136).CenterAt(123, 90).Tinted(() => growth().IsOwned ? SkiaSharp.SKColors.White : Palette.Ink),
            Icon("ui_lock", 56).CenterAt(123, 96).ShownWhile(() => !growth().IsOwned),
            Label("txtLevel", () => growth().Level, static level => level > 0 ? Lang.K.main_level(level) : "")
                .Styled(TextStyles.Small.Outlined()).Colored(Palette.Value).At(12, 148, 222, 34),
            Label("txtName", statue.GetName).Styled(TextStyles.Small).At(14, 194, 218, 62),
            Bar(() => growth().Progress, Palette.ProgressCool).With(
                Label("txtAmount", growth, static growth => growth.Text).Styled(TextStyles.Small.Outlined()).Filling())
                .At(16, 262, 214, 40)).Filling()).Filling());
    }

    /// <summary>A copy has arrived.</summary>
    public void PlayGetAnimation() => Animate(0.15f, Easing.CubicOut, progress => Scale = new Vector2(float.Lerp(1.05f, 1, progress)));

    /// <summary>What stays hidden until the reels stop.</summary>
    private readonly record struct Growth(int Level, BigInteger Copies, int Needed, bool IsFull)
    {
        public bool IsOwned => Level > 0;

        public float Progress => IsFull ? 1 : (float)Copies / Needed;

        public string Text => IsFull ? Lang.K.main_maxlevel : $"{Copies}/{Needed}";

        public static Growth Of(StatueItem statue) => new(statue.Save?.Level ?? 0, statue.Save?.Exp ?? 0, statue.GetRequiredExp(), statue.IsMaxLevel());
    }
}
