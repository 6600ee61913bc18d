namespace Quorvane.Shop;

/// <summary>Shows a pass's immediate and total rewards before it is bought.</summary>
public sealed class PopupPassBuyInfo(PassManager passes, ShopManager shops) : Popup
{
    private PassModel? _pass;
    private List<ItemBase> _immediateRewards = [];
    private List<ItemBase> _allRewards = [];

    private PassModel Pass => _pass!;

    public void SetData(PassModel pass) => _pass = pass;

    protected override Node Build() => Frame(() => Pass.GetName(),
        Row(Icon(() => Pass.GetImageName(), 150), Paragraph("txtPassBuyDescription", () => Pass.GetBuyDescription()).Sharing()).Spaced(24).Wide(InnerWidth),
        Label(static () => Lang.K.main_popup_pass_ready).Colored(Palette.Value).ShownWhile(() => _immediateRewards.Count > 0),
        ItemGrid("instantRewardGrid", () => _immediateRewards).Wide(InnerWidth).UpTo(360).OnWell().ShownWhile(() => _immediateRewards.Count > 0),
        Label(static () => Lang.K.main_popup_pass_txt_all_reward).Colored(Palette.Muted),
        ItemGrid("totalRewardGrid", () => _allRewards).Wide(InnerWidth).UpTo(520).OnWell(),
        Paragraph("txtEnd", static () => Lang.K.main_popup_pass_end)
            .Mid().Sized(26).Colored(Palette.Muted).Wide(InnerWidth).ShownWhile(() => Pass.ResetCycle is ResetCycle.Monthly),
        Button("btnBuy", () => shops.BuyItemToInApp(passes.GetShopData(Pass.PassType)),
                Priced(static () => Lang.K.main_purchase, ShopWidgets.ProductPrice("txtBtnPrice", () => Pass, 32)))
            .Guarded().Sized(460, 132),
        CloseButton(Close))
        .Bound(() => Pass.GetProgress(), (_, _) => (_immediateRewards, _allRewards) = (passes.GetRewardsOfPurchase(Pass), passes.GetAllRewards(Pass)))
        // Closes once the pass is bought.
        .Bound(() => Pass.IsBought, (_, isBought) =>
        {
            if (isBought)
                CloseQuietly();
        });
}
