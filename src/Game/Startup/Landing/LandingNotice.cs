namespace Quorvane.Startup;

/// <summary>What the player is told when the game could not begin or had to end.</summary>
/// <param name="ButtonLabel">The button that continues at once; without it the player chooses when.
/// If it merely retries, its label or the text says so, as the notice may come back.</param>
internal sealed record LandingNotice(Func<string> Title, Func<string> Text, Func<string>? ButtonLabel = null)
{
    private static readonly Func<string> Confirm = static () => Lang.K.main_confirm;
    private static readonly Func<string> TryAgain = static () => Lang.K.main_recovery_again;

    private static readonly Dictionary<ExitType, LandingNotice> ByExitType = new()
    {
        [ExitType.ServerOff] = new(() => Lang.K.main_landing_serveroff_title, () => Lang.K.main_landing_serveroff_text),
        [ExitType.DuplicatedDevice] = new(() => Lang.K.main_landing_dupldevice_title, () => Lang.K.main_landing_dupldevice_logout_title),
        [ExitType.NetworkDisconnect] = new(() => Lang.K.main_landing_networkdis_title, () => Lang.K.main_landing_networkdis_text, Confirm),
        [ExitType.Ban] = new(() => Lang.K.main_landing_ban_title,
            () => ContactEmail.AppendInvitation(Lang.K.main_landing_ban_text, Lang.K.main_landing_ban_contact)),
        [ExitType.Checking] = new(() => Lang.K.main_landing_check_title, () => Lang.K.main_landing_check_text),
        [ExitType.VersionUpdate] = new(() => Lang.K.main_landing_update_title, () => Lang.K.main_landing_update_text),
        [ExitType.DataLoadError] = new(() => Lang.K.main_notice,
            () => ContactEmail.AppendInvitation(Lang.K.main_landing_broken_text, Lang.K.main_landing_broken_contact)),
        [ExitType.NewVersionAccessed] = new(() => Lang.K.main_high_version_data_title, () => Lang.K.main_high_version_data_text),
        [ExitType.SaveVersionNewerThanApp] = new(() => Lang.K.main_high_version_data_title, () => Lang.K.main_high_version_data_text),
        [ExitType.LoginFail] = new(() => Lang.K.main_notice, () => Lang.K.main_landing_login_failed, TryAgain),
        [ExitType.FailMakeSubUser] = new(() => Lang.K.main_notice, () => Lang.K.main_landing_nohero_text, TryAgain),
        [ExitType.TimeOut] = new(() => Lang.K.main_landing_timeout_title, () => Lang.K.main_landing_timeout_text, Confirm),
    };

    private static readonly Dictionary<BackendStatus, LandingNotice> ByBackendStatus = new()
    {
        [BackendStatus.InUse] = new(() => Lang.K.main_notice, () => Lang.K.main_landing_inuse_text, TryAgain),
        [BackendStatus.Unreadable] = new(() => Lang.K.main_high_version_data_title, () => Lang.K.main_high_version_data_text, TryAgain),
        [BackendStatus.ReadOnly] = new(() => Lang.K.main_notice, () => Lang.K.main_landing_readonly_text(Session.Current.DataFolder), TryAgain),
        [BackendStatus.NoAccess] = new(() => Lang.K.main_notice, () => Lang.K.main_landing_noaccess_text, TryAgain),
    };

    /// <summary>Null if there is nothing to explain.</summary>
    public static LandingNotice? Of(ExitType reason, BackendStatus backend) =>
        reason == ExitType.NetworkDisconnect && ByBackendStatus.TryGetValue(backend, out var cause)
            ? cause
            : ByExitType.GetValueOrDefault(reason);
}
