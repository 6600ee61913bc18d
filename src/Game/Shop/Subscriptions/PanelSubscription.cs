using static Quorvane.Quests.QuestWidgets;

namespace Quorvane.Shop;

/// <summary>The subscriptions, with the day's free gems beside them and one button for all daily rewards.</summary>
public sealed class PanelSubscription(SubscribeManager subscriptions, GemShopManager gems, ShopManager shop) : Popup
{
    protected override Node Build()
    {
        var gift = gems.GetShopData("zv_gem_0")!;
        bool HasReward() => subscriptions.Subscriptions.Any(static product => product.HasDailyReward);
        return Frame(static () => Lang.K.main_popup_subscription_title,
            ShopWidgets.CreditPill(),
            ShopWidgets.GemCard(() => gift).Wide(InnerWidth),
            Column([.. subscriptions.Subscriptions.Select(product => new SubscriptionPackage(subscriptions, shop, product).Wide(InnerWidth))]).Spaced(20),
            Button("btnGetAllReward", () => ShowRewards(subscriptions.ClaimDailyRewards()), static () => Lang.K.main_get_reward)
                .Primary().As(KeyRole.Gift).Guarded().Sized(460, 112).EnabledWhile(HasReward).Badged(HasReward),
            CloseButton(Close));
    }
}
