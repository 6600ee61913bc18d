namespace Quorvane.Startup;

/// <summary>Asks for an e-mail address and a password until the player is signed in or cancels.</summary>
public sealed class PopupEmailLogin : Popup
{
    private readonly CredentialFields _credentials = new();

    /// <summary>Called when the player has signed in or canceled.</summary>
    public Action? OnFinish { get; set; }

    protected override bool ClosesOutside => false;

    protected override Node Build() => Frame(static () => Lang.K.main_login_email,
        _credentials.Email.InWell(), _credentials.Password.InWell(),
        Button("btnConfirm", () => _ = SignIn(), static () => Lang.K.main_login).Primary().Guarded().Wide(460)
            .EnabledWhile(() => _credentials.IsComplete),
        CloseButton(Finish));

    /// <summary>Keeps the address: it may be right.</summary>
    protected override void OnOpening() => _credentials.ClearPassword();

    private async Task SignIn()
    {
        EmailLoginManager.Instance.SetEmailPassword(_credentials.Email.Value.Trim(), _credentials.Password.Value);
        if (await UIManager.Instance.Load(async () => (bool?)await LoginManager.Instance.LoginEmail()) is not { } isSignedIn)
            return;
        if (isSignedIn)
        {
            Finish();
            return;
        }
        UIManager.Instance.PopToastMessage(Lang.K.main_landing_login_denied);
        Tree?.Focus(_credentials.Password);
        _credentials.Password.SelectAll();
    }

    private void Finish()
    {
        Close();
        OnFinish?.Invoke();
    }
}
