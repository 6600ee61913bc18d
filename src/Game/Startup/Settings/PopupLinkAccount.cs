namespace Quorvane.Startup;

/// <summary>Adds an e-mail address and a password to a guest account, so the guest can return to it and others can play here.</summary>
public sealed class PopupLinkAccount(SettingManager settings, NetworkManager network) : Popup
{
    private readonly CredentialFields _credentials = new();

    protected override Node Build() => Frame(static () => Lang.K.main_popup_settings_txt_linkaccount,
        Icon("img_linkaccount", 180),
        Paragraph("txtDescription", static () => Lang.K.main_popup_linkaccount_txt_email).Mid().Colored(Palette.Muted).Wide(760),
        _credentials.Email.InWell(), _credentials.Password.InWell(),
        Button("btnLink", () => _ = Link(), Label(static () => Lang.K.main_popup_settings_txt_linkaccount).Styled(TextStyles.Button),
            Icon("atlas_main_icon_gem", 50), Label("txtReward", static () => $"+{SettingManager.LinkReward}").Styled(TextStyles.Button))
            .Primary().Guarded().Wide(560).EnabledWhile(() => _credentials.IsComplete),
        CloseButton(Close));

    protected override void OnOpening()
    {
        _credentials.Email.SetQuietly("");
        _credentials.ClearPassword();
    }

    private async Task Link()
    {
        var email = _credentials.Email.Value.Trim();
        var (isAnswered, failure) = await UIManager.Instance.Load(async () =>
        {
            var refusal = await LoginManager.Instance.LinkEmail(email, _credentials.Password.Value);
            if (refusal is not null)
                return (true, refusal);
            await network.DocumentManager.UpdateUserEmail(email);
            await network.DocumentManager.UpdateUserLoginType(LoginType.Email);
            EventTracker.LinkAccount(LoginType.Email);
            return (true, refusal);
        });
        if (!isAnswered)
            return;
        UIManager.Instance.PopToastMessage(failure switch
        {
            null => Lang.K.main_panel_linkaccount_success,
            BackendFailure.Denied => Lang.K.main_popup_linkaccount_txt_desc,
            BackendFailure.Invalid => Lang.K.main_popup_linkaccount_txt_invalid(IAuthentication.MinPasswordLength),
            _ => Lang.K.main_panel_linkaccount_fail,
        });
        if (failure is not null)
            return;
        Close();
        settings.GrantLinkReward();
    }
}
