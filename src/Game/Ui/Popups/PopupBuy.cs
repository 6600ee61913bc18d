namespace Quorvane.Ui;

/// <summary>Asks how many of an item the player wants to buy.</summary>
public sealed class PopupBuy(ItemManager items) : Popup
{
    private readonly AmountController _amount = new();
    private ItemBase? _item;
    private Purse _purse;
    private BigInteger _price;
    private Action<BigInteger>? _buy;
    private Func<string>? _description;
    private Func<string>? _buyLabel;

    private BigInteger Total => _price * BigInteger.Max(1, _amount.Current);

    /// <summary>A buy action gets the quantity, and must spend and grant itself.</summary>
    public void SetItem(ItemBase item, Purse purse, BigInteger price, BigInteger? limit = null, Action<BigInteger>? buy = null,
        Func<string>? description = null, Func<string>? buyLabel = null)
    {
        (_item, _purse, _price, _buy) = (item, purse, price, buy);
        (_description, _buyLabel) = (description, buyLabel);
        _amount.SetData(price, purse.Amount, limit);
    }

    protected override Node Build() => Frame(() => _buyLabel?.Invoke() ?? Lang.K.main_purchase,
        ItemCell(() => _item, 200),
        Label("txtName", () => _item, static item => item?.GetName() ?? "").Styled(TextStyles.Name).Colored(() => Palette.TextOf(_item?.Tier ?? Tier.None)),
        Paragraph("txtDescription",
            () => _description?.Invoke() ?? (_amount.Max.IsOne ? _item?.GetDescription() ?? "" : Lang.K.main_popup_buy_txt_description)).Mid().Wide(780),
        _amount.Build(),
        Button("btnBuy", Buy, Priced(() => _buyLabel?.Invoke() ?? Lang.K.main_purchase, Price("txtPrice", () => _purse, () => Total, 32)))
            .PrimaryWhile(() => _purse.CanPay(Total), ButtonKind.NotYet).Guarded().Sized(440, 140),
        Row(CurrencyIcon(() => _purse, 44),
            Label("txtOwned", () => _purse.Amount,
                static owned => Lang.K.main_popup_lack_currency_owned_quantity(owned.GetFullString())).Colored(Palette.Muted)).Spaced(10),
        CloseButton(Close));

    protected override void OnClosed() => _buy = null;

    private void Buy()
    {
        var quantity = _amount.Current;
        if (!_purse.CheckWithNotice(Total) || quantity.IsZero)
            return;
        if (_buy is { } buy)
            buy(quantity);
        else if (!Purchase(quantity))
            return;
        Close();
    }

    private bool Purchase(BigInteger quantity)
    {
        var bought = _item!.Clone(_item.Amount * quantity);
        bought.TotalAmount = bought.Amount;
        var (name, amount) = (bought.GetName(), bought.Amount.GetUnitString());
        if (items.Add(bought, ActionLogType.Purchase, ActionLogDetailType.Purchase, ItemTrace.Buy, true) is not { Count: > 0 })
            return false;
        _purse.Pay(_price * quantity, ActionLogDetailType.Purchase, ItemTrace.Buy);
        UIManager.Instance.PopToastMessage(Lang.K.main_popup_buy_toast_buy_complete(name, amount));
        return true;
    }
}
