namespace Quorvane.Ui;

public static partial class Widgets
{
    /// <summary>The player's amount of a currency. The plus leads to where it is sold; without one, a press explains it.</summary>
    public static UIButton CurrencyViewer(string name, Purse purse)
    {
        var openShop = GetShopAction(purse.Type);
        var energy = purse.Type == CurrencyType.Energy ? Main.Instance.Get<EnergyManager>() : null;
        var (owned, amount) = (Revealed(() => purse.Amount), "");
        var viewer = CurrencyPill(name, purse.Icon, () => amount, openShop)
            .Bound(() => (owned(), energy?.OnMaxEnergy.CurrentValue),
                (_, stock) => amount = stock.CurrentValue is { } max ? StockText(stock.Item1, max) : stock.Item1.GetMoneyString());
        if (openShop is null)
            viewer.Clicked = () => UIManager.Instance.ShowItemDetailInfo(purse.ToItem(purse.Amount));
        if (energy is not null)
            ((Label)viewer.Find("txtAmount")!).RedWhile(() => owned().IsZero);
        return viewer;
    }

    /// <summary>Keeps the old value while a popup has yet to reveal what changed it.</summary>
    public static Func<T> Revealed<T>(Func<T> value)
    {
        var shown = value();
        return () => shown = UIManager.Instance.HidesGains ? shown : value();
    }

    /// <summary>The amount of something that refills up to a limit. Above the limit, only the amount is shown.</summary>
    public static string StockText(BigInteger owned, int limit) => owned > limit ? owned.GetUnitString() : $"{owned}/{limit}";

    /// <summary>The same as a label, red when nothing is left.</summary>
    public static Label StockLabel(string name, Func<BigInteger> owned, Func<int> limit) =>
        Label(name, () => (owned(), limit()), static stock => StockText(stock.Item1, stock.Item2)).RedWhile(() => owned().IsZero);

    private static Action? GetShopAction(CurrencyType currency)
    {
        ViewLocale? locale = currency switch
        {
            CurrencyType.Energy => ViewLocale.MainPopupBuyEnergy,
            CurrencyType.Gold or CurrencyType.MinePickaxe => ViewLocale.ShopCommon,
            CurrencyType.Gem => ViewLocale.ShopGem,
            _ => null,
        };
        return locale is not { } shopLocale || !Main.Instance.Get<INavigationManager>().CanOffer(shopLocale) ? null
            // Energy is bought in a popup, without leaving the screen.
            : shopLocale is ViewLocale.MainPopupBuyEnergy ? static () => UIManager.Instance.Pop(PopupType.Popup_BuyEnergy)
            : () => Main.Instance.Get<INavigationManager>().NavigateTo(shopLocale);
    }

    /// <summary>A price with its currency, red while the player can't pay it.</summary>
    public static Flow Price(string name, Func<Purse> purse, Func<BigInteger> price, float size = 36) => Row(
        CurrencyIcon(purse, size * 1.35f),
        Label(name, price, static price => price.GetMoneyString()).Styled(TextStyles.Button).Sized(size)
            .RedWhile(() => !purse().CanPay(price()))).Spaced(8).DarkWhile(() => !purse().CanPay(price()));

    /// <summary>What the player has and what is needed: 90/100.</summary>
    public static Flow Cost(string name, Func<Purse> purse, Func<BigInteger> needed) => Row(
        CurrencyIcon(purse, 45),
        Label(name, () => (purse().Amount, needed()), static cost => $"{cost.Item1.GetUnitString()}/{cost.Item2.GetUnitString()}").Outlined()
            .RedWhile(() => !purse().CanPay(needed()))).Spaced(8);

    public static Image CurrencyIcon(Func<Purse> purse, float size) =>
        new Image().Sized(size, size).Bound(purse, static (image, purse) => image.Sprite = purse.Icon);
}
