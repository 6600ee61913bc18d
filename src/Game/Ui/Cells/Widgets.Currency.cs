namespace Quorvane.Ui;

public static partial class Widgets
{
    /// <summary>What the player has of a currency. Its plus leads to where it is sold; without one, pressing tells about it.</summary>
    public static UIButton CurrencyViewer(string name, Purse purse)
    {
        var buy = WayToMore(purse.Type);
        var energy = purse.Type == CurrencyType.Energy ? Main.Instance.Get<EnergyManager>() : null;
        var (owned, amount) = (Revealed(() => purse.Amount), "");
        var viewer = CurrencyPill(name, purse.Icon, () => amount, buy)
            .Bound(() => (owned(), energy?.OnMaxEnergy.CurrentValue), (_, now) => amount = now.CurrentValue is { } most ? StockText(now.Item1, most) : now.Item1.GetMoneyString());
        if (buy is null)
            viewer.Clicked = () => UIManager.Instance.ShowItemDetailInfo(purse.ToItem(purse.Amount));
        if (energy is not null)
            ((Label)viewer.Find("txtAmount")!).Red(() => owned().IsZero);
        return viewer;
    }

    /// <summary>A number that stays as it was while a popup has yet to reveal what has changed it.</summary>
    public static Func<T> Revealed<T>(Func<T> value)
    {
        var shown = value();
        return () => shown = UIManager.Instance.HidesGains ? shown : value();
    }

    /// <summary>How much there is of what refills by itself up to a limit. Whoever has more owns it, and isn't told of the limit.</summary>
    public static string StockText(BigInteger owned, int limit) => owned > limit ? owned.GetUnitString() : $"{owned}/{limit}";

    /// <summary>The same as a label, red when nothing is left.</summary>
    public static Label StockLabel(string name, Func<BigInteger> owned, Func<int> limit) =>
        Label(name, () => (owned(), limit()), static now => StockText(now.Item1, now.Item2)).Red(() => owned().IsZero);

    private static Action? WayToMore(CurrencyType currency)
    {
        ViewLocale? place = currency switch
        {
            CurrencyType.Energy => ViewLocale.MainPopupBuyEnergy,
            CurrencyType.Gold or CurrencyType.MinePickaxe => ViewLocale.ShopCommon,
            CurrencyType.Gem => ViewLocale.ShopGem,
            _ => null,
        };
        return place is not { } shop || !Main.Instance.Get<INavigationManager>().CanOffer(shop) ? null
            // Energy is bought over whatever is shown, where it was missing.
            : shop is ViewLocale.MainPopupBuyEnergy ? static () => UIManager.Instance.Pop(PopupType.Popup_BuyEnergy)
            : () => Main.Instance.Get<INavigationManager>().NavigateTo(shop);
    }

    /// <summary>A price with its currency, red while the player can't pay it.</summary>
    public static Flow Price(string name, Func<Purse> purse, Func<BigInteger> price, float size = 36) => Row(
        CurrencyIcon(purse, size * 1.35f),
        Label(name, price, static price => price.GetMoneyString()).Styled(TextStyles.Button).Sized(size)
            .Red(() => !purse().Holds(price()))).Spaced(8).DarkWhile(() => !purse().Holds(price()));

    /// <summary>What the player has and what is needed: 90/100.</summary>
    public static Flow Cost(string name, Func<Purse> purse, Func<BigInteger> need, float size = 30) => Row(
        CurrencyIcon(purse, size * 1.5f),
        Label(name, () => (purse().Amount, need()), static now => $"{now.Item1.GetUnitString()}/{now.Item2.GetUnitString()}").Sized(size)
            .Red(() => !purse().Holds(need()))).Spaced(8);

    public static Image CurrencyIcon(Func<Purse> purse, float size) =>
        new Image().Sized(size, size).Bound(purse, static (image, now) => image.Sprite = now.Icon);
}
