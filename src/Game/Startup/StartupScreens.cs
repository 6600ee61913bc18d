namespace Quorvane.Startup;

internal sealed class StartupScreens : IScreenList
{
    private static SettingManager Settings => Main.Instance.Get<SettingManager>()!;
    private static NetworkManager Network => Main.Instance.Get<NetworkManager>()!;

    public void AddTo(ScreenMap screens)
    {
        screens.Add(PopupType.Popup_Policy, static () => new Popup_Policy());
        screens.Add(PopupType.Popup_EmailLogin, static () => new Popup_EmailLogin());
        screens.Add(PopupType.Popup_Settings, static () => new PopupSettings(Settings, Network));
        screens.Add(PopupType.Popup_Nickname, static () => new Popup_Nickname(Settings, Network));
        screens.Add(PopupType.Popup_SelectLanguage, static () => new Popup_SelectLanguage());
        screens.Add(PopupType.Popup_ServerSelect, static () => new PopupServerSelect(Network));
        screens.Add(PopupType.Popup_LinkAccount, static () => new Popup_LinkAccount(Settings, Network));
        screens.Add(PopupType.Popup_Announcement, static () => new Popup_Announcement(Settings));
        screens.Add(PopupType.Popup_Coupon, static () => new Popup_Coupon(Main.Instance.Get<CouponManager>()!));
    }
}
