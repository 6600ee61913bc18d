namespace Quorvane.Startup;

internal sealed class StartupScreens : ScreenList
{
    public override void AddTo(ScreenMap screens)
    {
        screens.Add(PopupType.Popup_Policy, static () => new PopupPolicy());
        screens.Add(PopupType.Popup_EmailLogin, static () => new PopupEmailLogin());
        screens.Add(PopupType.Popup_Settings, static () =>
            new PopupSettings(Get<SettingManager>(), Get<NetworkManager>(), Get<IContentLockManager>(), Get<StageManager>(), Get<SaveManager>()));
        screens.Add(PopupType.Popup_Nickname, static () => new PopupNickname(Get<SettingManager>()));
        screens.Add(PopupType.Popup_SelectLanguage, static () => new PopupSelectLanguage());
        screens.Add(PopupType.Popup_ServerSelect, static () => new PopupServerSelect(Get<NetworkManager>(), Get<SaveManager>()));
        screens.Add(PopupType.Popup_LinkAccount, static () => new PopupLinkAccount(Get<SettingManager>(), Get<NetworkManager>()));
        screens.Add(PopupType.Popup_Coupon, static () => new PopupCoupon(Get<CouponManager>()));
    }
}
