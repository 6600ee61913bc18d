namespace Quorvane.Core;

public static class ViewLocaleExtensions
{
    public static string GetName(this ViewLocale locale) => Lang.GetStringFromKey($"view_locale_{locale}");

    public static string GetDescription(this ViewLocale locale) => Lang.GetStringFromKey($"view_locale_desc_{locale}");

    public static Sprite? GetImage(this ViewLocale locale) =>
        MainEvent.Find(locale)?.Emblem.GetImage() ?? ImageUtil.GetSpriteFromAtlas(AtlasType.main, locale switch
        {
            ViewLocale.MainPopupBuyEnergy => "atlas_main_icon_energy",
            ViewLocale.MainPopupFriends => "atlas_main_icon_friend",
            ViewLocale.MainBattle => "atlas_main_icon_main",
            ViewLocale.MainPopupChallenge => "Icon_challenge_star",
            ViewLocale.ShopCommon or ViewLocale.ShopSpecialPackage or ViewLocale.ShopPackage or ViewLocale.ShopGem => "atlas_main_icon_shop",
            ViewLocale.ShopSummon => "chest_premium",
            ViewLocale.CharacterRelic => "Relic_Excaliver",
            ViewLocale.UpgradeStatue => "Statue_WeaponSkillDamageIncrease",
            ViewLocale.DungeonPVP => "atlas_main_icon_pvp",
            _ => "atlas_main_icon_" + locale.ToString().ToLowerInvariant(),
        });

    /// <summary>The popup that shows the place; <see cref="PopupType.None"/> when a panel does.</summary>
    public static PopupType GetPopupType(this ViewLocale locale) => locale switch
    {
        ViewLocale.MainPopupSetting => PopupType.Popup_Settings,
        ViewLocale.MainPopupBuyEnergy => PopupType.Popup_BuyEnergy,
        ViewLocale.MainPopupMail => PopupType.Popup_Mail,
        ViewLocale.MainPopupQuest => PopupType.Popup_Quest,
        ViewLocale.MainPopupPass => PopupType.Popup_Pass,
        ViewLocale.MainPopupInventory => PopupType.Popup_Inventory,
        ViewLocale.MainRanking => PopupType.Popup_Ranking,
        ViewLocale.MainEventCheckIn7Day => PopupType.Popup_7DayLogin,
        ViewLocale.MainEventQuest7Day => PopupType.Popup_7DayQuest,
        ViewLocale.MainEventRush => PopupType.Popup_RushEventList,
        ViewLocale.MainShopFirstPurchase => PopupType.Popup_FirstPurchasePackage,
        ViewLocale.MainPopupTimeLimitedPackage => PopupType.Popup_TimelimitPackage,
        ViewLocale.MainCodex => PopupType.Popup_Codex,
        ViewLocale.MainPopupFriends => PopupType.Popup_Friends,
        ViewLocale.MainPopupSubscribe => PopupType.Popup_Subscription,
        ViewLocale.MainPopupFastClear => PopupType.Popup_ClearBattle,
        ViewLocale.MainPopupChapterReward => PopupType.Popup_ChapterReward,
        ViewLocale.MainPopupChallenge => PopupType.Popup_ChallengeMode,
        ViewLocale.ShopSummon or ViewLocale.CharacterRelic or ViewLocale.DungeonRune or ViewLocale.DungeonCoOp
            => throw new ArgumentOutOfRangeException(nameof(locale), locale, null),
        _ when Enum.IsDefined(locale) => MainEvent.Find(locale)?.Popup ?? PopupType.None,
        _ => throw new ArgumentOutOfRangeException(nameof(locale), locale, null),
    };
}
