using static Quorvane.Quests.QuestWidgets;

namespace Quorvane.Shop;

/// <summary>A subscription with its rewards and its remaining time.</summary>
public sealed class SubscriptionPackage : Flow
{
    private const float RewardSize = 100;

    public SubscriptionPackage(SubscribeManager subscriptions, ShopManager shop, ShopSubscribeDataContainer product) : base(isRow: false)
    {
        var model = product.Subscription;
        bool CanClaim() => product.HasDailyReward;
        this.Named("package" + model.SubscribeType).Spaced(16).Across(Align.Stretch).Padded(28, 24).OnCard().With(
            Row(
                Label("txtPackageName", model.GetName).Styled(TextStyles.Name).Left().Sharing(),
                BenefitTag(() => product.IsBuy ? 0 : model.BenefitValue, isDiscount: false)),
            model.SubscribeType == SubscribeType.RemoveAd ? Paragraph("txtPerks", static () => Lang.K.main_popup_subscription_fastlane_desc).Sized(28) : null,
            Row(
                Rewards(static () => Lang.K.main_popup_subscription_getimmediately, model.ImmediateReward),
                Rewards(static () => Lang.K.main_popup_subscription_getdaily, model.DailyReward)).Spaced(36).Along(Align.Start),
            Paragraph("txtDailyOnly", static () => Lang.K.main_popup_subscription_take_daily).Sized(26).Colored(Palette.Muted),
            Row(
                Label("txtRemainDay", () => (product.IsBuy, product.RemainDay, LastSeconds(product)), _ => RemainText(product))
                    .Sized(28).Colored(Palette.Muted).Left().Sharing(),
                Group(
                    Button("btnPurchase", () => shop.BuyItemToInApp(product), ShopWidgets.ProductPrice("txtPrice", () => model))
                        .Guarded().Filling().ShownWhile(() => !product.IsBuy),
                    Button("btnGetReward", () => ShowRewards(subscriptions.ClaimDailyRewards(product)), static () => Lang.K.main_receive)
                        .Guarded().Filling().Badged(CanClaim).ShownWhile(CanClaim),
                    Icon("ui_check", 72).Centered().Named("btnPurchaseComplete").ShownWhile(() => product.IsGetDailyReward)).Sized(290, 104)));
    }

    private static Flow Rewards(Func<string> title, IReadOnlyList<ItemBase> rewards) => Column(
        Label(title).Sized(26).Colored(Palette.Value).Left(),
        Row([.. rewards.Select(static reward => ItemCell(() => reward, RewardSize))]).Spaced(16)).Spaced(10).Across(Align.Start);

    private static int LastSeconds(ShopSubscribeDataContainer product) => product is { IsBuy: true, RemainDay: 0 } ? (int)product.RemainTime.TotalSeconds : 0;

    private static string RemainText(ShopSubscribeDataContainer product) => product switch
    {
        { IsBuy: false, Subscription.Duration: SubscribeModel.Endless } => Lang.K.main_popup_subscription_supply_endless,
        { IsBuy: false } => Lang.K.main_popup_subscription_supply_day(product.Subscription.Duration),
        { RemainDay: SubscribeModel.Endless } => Lang.K.main_remain_endless,
        { RemainDay: 0 } => TimeUtils.ConvertTimeString((long)product.RemainTime.TotalMilliseconds),
        _ => Lang.K.main_popup_subscription_remainday(product.RemainDay + 1),
    };
}
