namespace Quorvane.Startup;

/// <summary>Takes an e-mail address and a password.</summary>
public sealed class PopupEmailLogin : Popup
{
    private string _email = "";
    private string _password = "";

    /// <summary>Hears whether the player wants to sign in.</summary>
    public Action<bool>? LoginCallback { get; set; }

    protected override bool ClosesOutside => false;

    protected override Node Build() => Frame(static () => Lang.K.main_login_email,
        TextField("ID_inputField", text => _email = text, static () => Lang.K.main_landing_email).InWell(),
        Masked(TextField("Password_inputField", text => _password = text, static () => Lang.K.main_landing_password)).InWell(),
        Button("btnConfirm", () => Answer(true), static () => Lang.K.main_login).Primary().Guarded().Wide(460)
            .EnabledWhile(() => _email.Length > 0 && _password.Length > 0),
        CloseButton(() => Answer(false)));

    private static TextField Masked(TextField field)
    {
        field.IsPassword = true;
        return field;
    }

    private void Answer(bool isWanted)
    {
        if (isWanted)
            EmailLoginManager.Instance.SetEmailPassword(_email, _password);
        Close();
        LoginCallback?.Invoke(isWanted);
    }
}
