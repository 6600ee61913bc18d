namespace Quorvane.Ui;

/// <summary>Counts the hero's power up or down to its new value, with the remaining change beside it.</summary>
internal sealed class PopupBattlePower : Flow
{
    private const float Pause = 500;

    private static readonly string Gain = " " + "(+{0})".Coloured(Palette.Good);
    private static readonly string Loss = " " + "({0})".Coloured(Palette.Bad);

    private string _text = "";
    private BigNumber _before;
    private BigNumber _now;

    public PopupBattlePower() : base(isRow: false)
    {
        IsVisible = false;
        // Covers the power in the top bar; further down are tabs and titles.
        this.Spaced(0).Padded(32, 18).OnPanel().At(146, 6).With(
            Label("txtPowerState", () => _now > _before, static isUp => isUp ? Lang.K.main_power_up : Lang.K.main_power_down)
                .Sized(30).Coloured(() => _now > _before ? Palette.Good : Palette.Bad),
            Row(Icon("Icon_Power", 44), Label("txtPower", () => _text).Styled(TextStyles.Name).Sized(40)).Spaced(8));
    }

    public void SetPower(BigNumber before, BigNumber now)
    {
        IsVisible = false;
        (_before, _now) = (before, now);
        Show(before);
        IsVisible = true;
        var way = (now - before).ToBigInt(isRound: true).ToBigInteger();
        var length = (float)BigInteger.Min(BigInteger.Abs(way) * 25, 500);
        // Only the last of many quick changes, as from a held button, is heard.
        this.Animate(160, Easing.BackOut, part => (Opacity, Scale) = (Math.Min(1, part), new Vector2(float.Lerp(0.8f, 1, part))))
            .Then(static () => SFXManager.Instance.PlaySound(SFXType.powerup));
        this.Animate(length, Easing.Linear, part => Show(Between(part))).After(Pause)
            .Then(() => this.Animate(200, Easing.Linear, part => Opacity = 1 - part).After(Pause).Then(() => IsVisible = false));
    }

    private BigNumber Between(float part) => part >= 1 ? _now : _before + (_now - _before) * (BigNumber)part;

    private void Show(BigNumber power)
    {
        var left = (_now - power).ToBigInt(isRound: true).ToBigInteger();
        var rest = left.IsZero ? "" : string.Format(left.Sign > 0 ? Gain : Loss, left.GetUnitString());
        _text = power.ToBigInt(isRound: true).ToBigInteger().GetUnitString() + rest;
    }
}
