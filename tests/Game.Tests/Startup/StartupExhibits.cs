using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Startup;

public sealed class Terms : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_Policy);
}

public sealed class EmailSignIn : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_EmailLogin);
}

public sealed class Settings : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_Settings);
}

public sealed class Nickname : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_Nickname);
}

public sealed class Coupon : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_Coupon);
}

public sealed class Languages : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_SelectLanguage);
}
