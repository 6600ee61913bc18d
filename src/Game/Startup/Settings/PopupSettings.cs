namespace Quorvane.Startup;

/// <summary>Profile, sound and display options, and account actions.</summary>
public sealed class PopupSettings(SettingManager settings, NetworkManager network, IContentLockManager locks, StageManager stages, SaveManager saves) : Popup
{
    private static GameManager Game => GameManager.Instance!;

    private SubUserInfo? Character => network.GetCurrentSubUserInfo();

    protected override Node Build() => Frame(static () => Lang.K.main_popup_settings_title,
        Profile(),
        Column(
            Option("BGM", static () => Lang.K.main_popup_settings_txt_bgm, static () => SFXManager.Instance.BGMOn, SFXManager.Instance.SetBgm),
            Option("EffectSound", static () => Lang.K.main_popup_settings_txt_sfx, static () => SFXManager.Instance.EffectOn, SFXManager.Instance.SetEffect),
            Option("LowQuality", static () => Lang.K.main_popup_settings_txt_quality, () => settings.LowQuality, isOn =>
            {
                settings.LowQuality = isOn;
                Game.SetGameQuality();
            }),
            Option("HideText", static () => Lang.K.main_popup_settings_txt_inactivetext, () => settings.HideText, isOn => settings.HideText = isOn))
            .Spaced(12).Across(Align.Stretch).Wide(InnerWidth),
        Tiles(2,
            PopupButton("Language", PopupType.Popup_SelectLanguage,
                static () => Lang.K.main_labelled(Lang.K.main_popup_select_language_txt_title, Lang.GetLanguage().GetDisplayName()))
                .ShownWhile(static () => PopupSelectLanguage.Offered.Count > 1),
            PopupButton("Notice", PopupType.Popup_Announcement, static () => Lang.K.main_popup_settings_txt_notice).Badged(Badges.Has<AnnouncementManager>),
            PopupButton("Server", PopupType.Popup_ServerSelect, static () => Lang.K.main_popup_server_select_title),
            PopupButton("LinkAccount", PopupType.Popup_LinkAccount, static () => Lang.K.main_popup_settings_txt_linkaccount)
                .Badged(static () => true).ShownWhile(static () => LoginManager.Instance.GetLoginType() is LoginType.Guest),
            Row(Label("txtEmail", static () => BackendHost.Find()?.Authentication.CurrentUser?.Email ?? "")
                .WithoutMarkup().Sized(28).Colored(Palette.Good).Sharing())
                .Padded(16, 0).OnWell().High(96)
                .ShownWhile(static () => LoginManager.Instance.GetLoginType() is LoginType.Email),
            PopupButton("Coupon", PopupType.Popup_Coupon, static () => Lang.K.main_popup_settings_txt_coupon)
                .ShownWhile(() => !locks.IsLocked(ViewLocale.MainPopupSettingCoupon)),
            Button("btnContact", ContactEmail.Contact, static () => Lang.K.main_popup_settings_txt_contact)
                .High(96).ShownWhile(static () => ContactEmail.Address.Length > 0),
            Button("btnPrivacyPolicy", static () => PopupPolicy.ShowPrivacyPolicy(), static () => Lang.K.main_privacypolicy_title).High(96),
            Button("btnTermsOfService", static () => PopupPolicy.ShowTermsOfUse(), static () => Lang.K.main_termsofuse_title).High(96),
            Button("btnLogout", AskForLogout, static () => Lang.K.main_popup_settings_txt_logout).Neutral().Guarded().High(96),
            Button("btnDeleteAccount", AskForDeletion, static () => Lang.K.main_popup_settings_txt_deleteaccount).Danger().Guarded().High(96))
            .Spaced(16, 16).Wide(InnerWidth),
        Label("txtGameVersion", static () => Lang.K.main_version(VersionUtils.GetDisplayVersion())).Styled(TextStyles.Small).Colored(Palette.Muted),
        CloseButton(Close).Primary());

    private Node Profile() => Group(
        Touchable("btnPortrait", static () => UIManager.Instance.Pop(PopupType.Popup_SettingPortrait), PortraitWidgets.OwnPortrait(150),
            Icon("ui_pencil", 44).Pinned(1, 1, 4, 4)).At(20, 20, 150, 150),
        Label("txtNickname", () => Character?.nickname ?? "").Styled(TextStyles.Name).Left().At(194, 18, 360, 56),
        Row(Icon("Icon_Power", 40),
            Label("txtPower", static () => StatCalculator.BattlePower.Value, static power => power.GetUnitString(0)).Colored(Palette.Value),
            Label("txtHighestStage", () => stages.GetHighestStageString(false)).Colored(Palette.Muted)).Spaced(12).At(194, 78),
        Label("txtUserId", () => Character?.numberId ?? 0, static id => Lang.K.main_popup_settings_txt_user_id(id))
            .Sized(26).Colored(Palette.Muted).Left().At(194, 126, 360, 40),
        Button("btnChangeNickname", static () => UIManager.Instance.Pop(PopupType.Popup_Nickname), static () => Lang.K.main_popup_nickname).Sized(240, 84)
            .Badged(() => settings.IsFirstChange).Pinned(1, 0, 16, 10),
        Button("btnCopyUserId", CopyUserId, static () => Lang.K.main_copy).Neutral().Sized(240, 84).Pinned(1, 1, 16, 8)).OnWell().Sized(InnerWidth, 192);

    private static Flow Option(string name, Func<string> text, Func<bool> isOn, Action<bool> change) =>
        Row(Label(text).Left().Sharing(), Switch("toggle" + name, isOn, change)).Padded(24, 10).OnWell();

    private static UIButton PopupButton(string name, PopupType popup, Func<string> text) =>
        Button("btn" + name, () => UIManager.Instance.Pop(popup), text).High(96);

    private void CopyUserId()
    {
        if (Character is { } character)
            UIManager.Instance.Copy(character.numberId.ToString());
    }

    private void AskForLogout() => GameExit.Ask(Lang.K.main_popup_settings_txt_logout, Lang.K.main_popup_settings_txt_logout_text,
        () => _ = GameExit.SaveAndLeave(Lang.K.main_popup_settings_txt_logout, () => Logout(ExitType.ChangeAccount)));

    /// <summary>Lists the heroes to be deleted.</summary>
    private void AskForDeletion()
    {
        var heroes = SubscribeData.UserInfo.Value?.subUsers.OrderBy(static hero => hero.Key).Select(static hero => hero.Value.nickname) ?? [];
        GameExit.Ask(Lang.K.main_popup_settings_txt_deleteaccount, string.Join('\n', [Lang.K.main_popup_settings_txt_deleteaccount_desc, "", .. heroes]),
            () => _ = DeleteAccount(), isDangerous: true);
    }

    /// <summary>Deletes saves that were set aside first, but this device forgets the account only once the backend has deleted it.</summary>
    private async Task DeleteAccount()
    {
        var uid = FunctionManager.GetUserId();
        // Once the account is gone, nothing may be sent or still be on its way.
        var save = saves.GetSaveData();
        save.IsTemp = true;
        if (!await UIManager.Instance.Load(async () =>
        {
            await saves.PendingUploads;
            return SaveQuarantine.Delete(uid) && await FunctionManager.DeleteUser();
        }))
        {
            save.IsTemp = false;
            UIManager.Instance.PopToastMessage(Lang.K.main_popup_settings_undeleted);
            // The backups may be gone already.
            await saves.SaveWithBackup();
            return;
        }
        GuestLoginManager.Instance.ForgetAccount(uid);
        LocalDataManager.ClearActionLog();
        Logout(ExitType.Logout);
    }

    /// <summary>Keeps the closing scene from saving again.</summary>
    private void Logout(ExitType reason)
    {
        saves.GetSaveData().IsTemp = true;
        LoginManager.Instance.Logout();
        Game.GoLandingScene(reason);
    }
}
