namespace Quorvane.Ui;

/// <summary>A quantity from 1 to what the player can pay, or 0 if he can't pay for one.</summary>
public sealed class AmountController
{
    public BigInteger Current { get; private set; }
    public BigInteger Max { get; private set; }

    /// <summary>Starts at one. The maximum is how many the stock covers, up to the limit.</summary>
    public void SetData(BigInteger price, BigInteger owned, BigInteger? limit = null)
    {
        Max = owned / BigInteger.Max(1, price);
        if (limit is { } max)
            Max = BigInteger.Min(Max, max);
        ChangeValue(1);
    }

    public void ChangeValue(BigInteger value) => Current = BigInteger.Max(BigInteger.Min(1, Max), BigInteger.Min(value, Max));

    /// <summary>The selector's buttons, number and slider; hidden if the maximum is one.</summary>
    public Node Build() => Column(
        Row(
            Button("btnMin", () => ChangeValue(1), () => "1").Neutral().EnabledWhile(() => Current > 1).Sized(96, 84),
            Button("btnMinus", () => ChangeValue(Current - 1), Icon("ui_minus", 40)).Repeating().EnabledWhile(() => Current > 1).Sized(96, 84),
            Label("txtAmount", () => Current, static amount => amount.GetUnitString()).Styled(TextStyles.Name)
                .Colored(() => Current.IsZero ? Palette.Bad : Palette.Value).High(84).Sharing(),
            Button("btnPlus", () => ChangeValue(Current + 1), Icon("ui_plus", 40)).Repeating().EnabledWhile(() => Current < Max).Sized(96, 84),
            Button("btnMax", () => ChangeValue(Max), () => Lang.K.main_max).Neutral().EnabledWhile(() => Current < Max).Sized(132, 84)).Wide(760),
        Slider("slider", () => Max.IsZero ? 0 : (float)((double)Current / (double)Max), SetFraction).Wide(760)).Spaced(20).ShownWhile(() => !Max.IsOne);

    private void SetFraction(float fraction) => ChangeValue(BigInteger.Max(1, new BigInteger(Math.Round((double)fraction * (double)Max))));
}
