namespace Quorvane.Startup;

/// <summary>Takes an e-mail address and a password until they are right.</summary>
public sealed class PopupEmailLogin : Popup
{
    private readonly Credentials _typed = new();

    /// <summary>Called when the player has signed in, or doesn't want to.</summary>
    public Action? Left { get; set; }

    protected override bool ClosesOutside => false;

    protected override Node Build() => Frame(static () => Lang.K.main_login_email,
        _typed.Email.InWell(), _typed.Password.InWell(),
        Button("btnConfirm", () => _ = SignIn(), static () => Lang.K.main_login).Primary().Guarded().Wide(460)
            .EnabledWhile(() => _typed.IsComplete),
        CloseButton(Leave));

    /// <summary>The address may be right after all.</summary>
    protected override void Opening() => _typed.ForgetPassword();

    private async Task SignIn()
    {
        EmailLoginManager.Instance.SetEmailPassword(_typed.Email.Value.Trim(), _typed.Password.Value);
        if (await UIManager.Instance.Load(async () => (bool?)await LoginManager.Instance.LoginEmail()) is not { } isSignedIn)
            return;
        if (isSignedIn)
        {
            Leave();
            return;
        }
        UIManager.Instance.PopToastMessage(Lang.K.main_landing_login_denied);
        Tree?.Focus(_typed.Password);
        _typed.Password.Mark();
    }

    private void Leave()
    {
        Close();
        Left?.Invoke();
    }
}
