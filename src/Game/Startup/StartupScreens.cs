namespace Quorvane.Startup;

internal sealed class StartupScreens : IScreenList
{
    private static SettingManager Settings => Main.Instance.Get<SettingManager>();
    private static NetworkManager Network => Main.Instance.Get<NetworkManager>();

    public void AddTo(ScreenMap screens)
    {
        screens.Add(PopupType.Popup_Policy, static () => new PopupPolicy());
        screens.Add(PopupType.Popup_EmailLogin, static () => new PopupEmailLogin());
        screens.Add(PopupType.Popup_Settings, static () => new PopupSettings(Settings, Network));
        screens.Add(PopupType.Popup_Nickname, static () => new PopupNickname(Settings));
        screens.Add(PopupType.Popup_SelectLanguage, static () => new PopupSelectLanguage());
        screens.Add(PopupType.Popup_ServerSelect, static () => new PopupServerSelect(Network));
        screens.Add(PopupType.Popup_LinkAccount, static () => new PopupLinkAccount(Settings, Network));
        screens.Add(PopupType.Popup_Announcement, static () => new PopupAnnouncement(Settings));
        screens.Add(PopupType.Popup_Coupon, static () => new PopupCoupon(Main.Instance.Get<CouponManager>()));
    }
}
