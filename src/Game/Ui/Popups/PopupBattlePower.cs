namespace Quorvane.Ui;

/// <summary>Counts the hero's power up or down to its new value, with the remaining change beside it.</summary>
internal sealed class PopupBattlePower : Flow
{
    private const float Pause = 0.5f;
    private const float MaxCountTime = 0.5f;
    private const float PointsPerSecond = 40;

    private static readonly string GainFormat = " " + "(+{0})".Colored(Palette.Good);
    private static readonly string LossFormat = " " + "({0})".Colored(Palette.Bad);

    private string _text = "";
    private BigNumber _oldPower;
    private BigNumber _newPower;

    public PopupBattlePower() : base(isRow: false)
    {
        IsVisible = false;
        // Covers the power in the top bar; further down are tabs and titles.
        this.Spaced(0).Padded(32, 18).OnPanel().At(146, 6).With(
            Label("txtPowerState", () => _newPower > _oldPower, static isUp => isUp ? Lang.K.main_power_up : Lang.K.main_power_down)
                .Sized(30).Colored(() => _newPower > _oldPower ? Palette.Good : Palette.Bad),
            Row(Icon("Icon_Power", 44), Label("txtPower", () => _text).Styled(TextStyles.Name).Sized(40)).Spaced(8));
    }

    public void SetPower(BigNumber oldPower, BigNumber newPower)
    {
        // A held button changes the power ten times a second; popping up anew each time would flicker.
        var (opacity, scale) = IsVisible ? (Opacity, Scale.X) : (0, 0.8f);
        IsVisible = false;
        (_oldPower, _newPower) = (oldPower, newPower);
        Show(oldPower);
        IsVisible = true;
        var change = (newPower - oldPower).ToBigInt(isRound: true).ToBigInteger();
        var duration = Math.Min((float)BigInteger.Abs(change) / PointsPerSecond, MaxCountTime);
        // Only the last of many quick changes, as from a held button, is heard.
        this.Animate(0.16f, Easing.BackOut, progress =>
            (Opacity, Scale) = (Math.Min(1, float.Lerp(opacity, 1, progress)), new Vector2(float.Lerp(scale, 1, progress))))
            .Then(static () => SFXManager.Instance.PlaySound(SFXType.powerup));
        this.Animate(duration, Easing.Linear, progress => Show(Interpolate(progress))).After(Pause)
            .Then(() => this.Animate(0.2f, Easing.Linear, progress => Opacity = 1 - progress).After(Pause).Then(() => IsVisible = false));
    }

    private BigNumber Interpolate(float progress) => progress >= 1 ? _newPower : _oldPower + (_newPower - _oldPower) * (BigNumber)progress;

    private void Show(BigNumber power)
    {
        var remaining = (_newPower - power).ToBigInt(isRound: true).ToBigInteger();
        var suffix = remaining.IsZero ? "" : string.Format(remaining.Sign > 0 ? GainFormat : LossFormat, remaining.GetUnitString());
        _text = power.ToBigInt(isRound: true).ToBigInteger().GetUnitString() + suffix;
    }
}
