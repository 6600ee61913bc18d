namespace Quorvane.Startup;

/// <summary>Asks a new player to accept the terms; it can't be dismissed.</summary>
public sealed class PopupPolicy : Popup
{
    private const string AgreedKey = "AgreeTerms";

    private bool _isPrivacyAgreed;
    private bool _areTermsAgreed;
    private bool _wantsNews;

    /// <summary>Whether somebody has agreed on this device.</summary>
    public static bool HasAgreed => Preferences.GetString(AgreedKey).Length > 0;

    public Action? OnAgree { get; set; }

    protected override bool ClosesOutside => false;

    private bool IsAgreed => _isPrivacyAgreed && _areTermsAgreed;

    public static void ShowPrivacyPolicy() => ShowText(Lang.K.main_privacypolicy_title, Lang.K.main_privacypolicy_text);

    public static void ShowTermsOfUse() => ShowText(Lang.K.main_termsofuse_title, Lang.K.main_termsofuse_text);

    protected override Node Build() => Frame(static () => Lang.K.main_popup_policy_title,
        Choice("PrivacyPolicy", () => _isPrivacyAgreed, isOn => _isPrivacyAgreed = isOn,
            static () => Lang.K.main_privacypolicy, static () => Lang.K.main_button_privacypolicy, ShowPrivacyPolicy),
        Choice("TermsOfUse", () => _areTermsAgreed, isOn => _areTermsAgreed = isOn,
            static () => Lang.K.main_termsofuse, static () => Lang.K.main_button_termsofuse, ShowTermsOfUse),
        Row(Toggle("togglePush", () => _wantsNews, isOn => _wantsNews = isOn, static () => Lang.K.main_pushagree).Sharing())
            .Padded(24, 12).OnWell().Wide(InnerWidth),
        Group(Button("btnWait", Confirm, static () => Lang.K.main_confirm).NotYet().As(KeyRole.Next).Filling().ShownWhile(() => !IsAgreed),
            Button("btnConfirm", Confirm, static () => Lang.K.main_confirm).Primary().Filling().ShownWhile(() => IsAgreed)).Sized(460, 112));

    private static Flow Choice(string name, Func<bool> isOn, Action<bool> change, Func<string> text, Func<string> readLabel, Action open) =>
        Row(Toggle("toggle" + name, isOn, change, text).Sharing(), Button("btn" + name, open, readLabel).Wide(180))
            .Spaced(16).Padded(24, 12).OnWell().Wide(InnerWidth);

    private static void ShowText(string title, string text) => UIManager.Instance.Pop<PopupNotice>(popup => popup.SetData(title, text, canDismiss: true));

    private void Confirm()
    {
        if (!IsAgreed)
        {
            UIManager.Instance.PopToastMessage(Lang.K.main_popup_policy_toast_need_agree);
            return;
        }
        Preferences.SetString(AgreedKey, FormattableString.Invariant($"{TimeUtils.Now():yyyy-MM-dd HH:mm:ss}"));
        AnnouncementManager.WantsNews = _wantsNews;
        Preferences.Save();
        EventTracker.AgreeTerms(GameSceneConfig.PlayedTime);
        Close();
        OnAgree?.Invoke();
    }
}
