namespace Quorvane.Startup;

/// <summary>Takes an e-mail address and a password.</summary>
public sealed class PopupEmailLogin : Popup
{
    private TextField _email = null!;
    private TextField _password = null!;

    /// <summary>Hears whether the player wants to sign in.</summary>
    public Action<bool>? LoginCallback { get; set; }

    protected override bool ClosesOutside => false;

    protected override Node Build()
    {
        _email = TextField("ID_inputField", static _ => { }, static () => Lang.K.main_landing_email).TypedFirst();
        _password = TextField("Password_inputField", static _ => { }, static () => Lang.K.main_landing_password);
        _password.IsPassword = true;
        return Frame(static () => Lang.K.main_login_email,
            _email.InWell(), _password.InWell(),
            Button("btnConfirm", () => Answer(true), static () => Lang.K.main_login).Primary().Guarded().Wide(460)
                .EnabledWhile(() => _email.Value.Length > 0 && _password.Value.Length > 0),
            CloseButton(() => Answer(false)));
    }

    /// <summary>The address may be right after all; a password that nobody can read is typed anew.</summary>
    protected override void Opening() => _password.SetQuietly("");

    private void Answer(bool isWanted)
    {
        if (isWanted)
            EmailLoginManager.Instance.SetEmailPassword(_email.Value.Trim(), _password.Value);
        Close();
        LoginCallback?.Invoke(isWanted);
    }
}
