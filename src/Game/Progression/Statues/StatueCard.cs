namespace Quorvane.Progression;

/// <summary>A statue on its shelf: what it is, how far it has come, and how many copies the next level needs.</summary>
public sealed class StatueCard : Node
{
    private readonly Func<StatueItem?> _statue;

    public StatueCard(Func<StatueItem?> statue, Action? press = null)
    {
        _statue = statue;
        this.Named("pref_Statue").Sized(246, 316).With(Touchable("btnShowInfo", press ?? (() => { }), Group(
            FrameArt("card"),
            new Image("choice_card").Tinted(() => Palette.Of(statue()?.ShownTier() ?? Tier.None)).At(12, 12, 222, 176),
            Group(Icon("rays", 220).Centred().Turning().Faded(0.35f)).At(20, 20, 206, 160).Clipped().ShownWhile(() => statue()?.IsLocked == false),
            Icon(() => statue()?.GetImage()?.Name, 136).Around(123, 90)
                .Tinted(() => statue()?.IsLocked == false ? SkiaSharp.SKColors.White : Palette.Ink),
            Icon("ui_lock", 56).Around(123, 96).ShownWhile(() => statue()?.IsLocked != false),
            Label("txtLevel", () => Level, static level => level > 0 ? Lang.K.main_level(level) : "")
                .Styled(TextStyles.Small.Outlined()).Coloured(Palette.Value).At(12, 148, 222, 34),
            Label("txtName", () => statue()?.GetName() ?? "").Styled(TextStyles.Small).At(14, 194, 218, 62),
            Bar(Progress, Palette.ProgressCool).With(
                Label("txtAmount", () => (statue()?.Save?.Exp ?? 0, statue()?.GetRequiredExp() ?? 1, IsFull), AmountText)
                    .Styled(TextStyles.Small.Outlined()).Filling()).At(16, 262, 214, 40)).Filling()).Filling());
    }

    private int Level => _statue()?.Save?.Level ?? 0;

    private bool IsFull => _statue()?.IsMaxLevel() == true;

    /// <summary>A copy has arrived.</summary>
    public void PlayGetAnimation() => Animate(150, Easing.CubicOut, way => Scale = new Vector2(float.Lerp(1.05f, 1, way)));

    private static string AmountText((BigInteger Exp, int Required, bool IsFull) now) =>
        now.IsFull ? Lang.K.main_maxlevel : $"{now.Exp}/{now.Required}";

    private float Progress() => IsFull ? 1 : _statue() is { Save: { } record } statue ? (float)record.Exp / statue.GetRequiredExp() : 0;
}
