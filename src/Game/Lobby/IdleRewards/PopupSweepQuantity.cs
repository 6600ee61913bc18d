namespace Quorvane.Lobby;

/// <summary>Buys several fast battles at once, for players without a daily limit.</summary>
public sealed class PopupSweepQuantity(FastBattles battles, ItemManager items) : Popup
{
    private readonly AmountController _amount = new();
    private IReadOnlyList<ItemBase> _preview = [];

    protected override void OnOpening() => _amount.SetData(FastBattles.Price, items.Get(CurrencyType.Energy));

    protected override Node Build() => Frame(static () => Lang.K.main_popup_clearbattle_sweeptitle,
        PopupSweep.Rewards("useItemParent", () => _preview, () => (int)_amount.Current),
        _amount.Build(),
        Button("btnUse", Use,
            Priced(static () => Lang.K.main_fast_clear, Price("txtPrice", static () => CurrencyType.Energy, () => FastBattles.Price * _amount.Current, 32)))
            .Primary().Guarded().Sized(440, 132)
            .EnabledWhile(() => !_amount.Current.IsZero),
        CloseButton(Close)).Bound(() => _amount.Current, (_, count) => _preview = battles.Preview((int)count));

    private void Use()
    {
        if (battles.Buy((int)_amount.Current))
            CloseQuietly();
    }
}
