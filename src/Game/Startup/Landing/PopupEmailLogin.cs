namespace Quorvane.Startup;

/// <summary>Takes an e-mail address and a password until they are right.</summary>
public sealed class PopupEmailLogin : Popup
{
    private TextField _email = null!;
    private TextField _password = null!;

    /// <summary>Called when the player has signed in, or doesn't want to.</summary>
    public Action? Left { get; set; }

    protected override bool ClosesOutside => false;

    protected override Node Build()
    {
        _email = TextField("ID_inputField", static _ => { }, static () => Lang.K.main_landing_email).TypedFirst();
        _password = TextField("Password_inputField", static _ => { }, static () => Lang.K.main_landing_password);
        _password.IsPassword = true;
        return Frame(static () => Lang.K.main_login_email,
            _email.InWell(), _password.InWell(),
            Button("btnConfirm", () => _ = SignIn(), static () => Lang.K.main_login).Primary().Guarded().Wide(460)
                .EnabledWhile(() => _email.Value.Length > 0 && _password.Value.Length > 0),
            CloseButton(Leave));
    }

    /// <summary>The address may be right after all; a password that nobody can read is typed anew.</summary>
    protected override void Opening()
    {
        _password.SetQuietly("");
        _password.IsPassword = true;
    }

    private async Task SignIn()
    {
        EmailLoginManager.Instance.SetEmailPassword(_email.Value.Trim(), _password.Value);
        if (await UIManager.Instance.Load(LoginManager.Instance.LoginEmail))
        {
            Leave();
            return;
        }
        UIManager.Instance.PopToastMessage(Lang.K.main_landing_login_denied);
        Tree?.Focus(_password);
        _password.Mark();
    }

    private void Leave()
    {
        Close();
        Left?.Invoke();
    }
}
