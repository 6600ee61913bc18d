namespace Quorvane.Startup;

/// <summary>Signs the player in and out, and remembers the last method on this device.</summary>
public sealed class LoginManager
{
    private const string LoginTypeKey = "LoginType";
    private const string FirstOpenKey = "firstOpen";

    private IAuth? _authManager;

    public static LoginManager Instance => Session.State<LoginManager>();

    private static AuthUser? User => BackendHost.Find()?.Authentication.CurrentUser;

    public bool IsLogin() => User is not null;

    /// <summary>The current sign-in method, else the last one.</summary>
    public LoginType GetLoginType() => User switch
    {
        null => (LoginType)Preferences.GetInt(LoginTypeKey),
        { IsAnonymous: true } => LoginType.Guest,
        _ => LoginType.Email,
    };

    public void SetLoginType(LoginType loginType)
    {
        Preferences.SetInt(LoginTypeKey, (int)loginType);
        Preferences.Save();
    }

    /// <summary>Whether the game has never been entered on this device.</summary>
    public bool GetOnlyFirstOpen() => !Preferences.HasKey(FirstOpenKey);

    /// <summary>Whether the last player signed out. Survives a restart.</summary>
    public bool HasSignedOut() => !Preferences.HasKey(LoginTypeKey) && !GetOnlyFirstOpen();

    public void SetFirstOpen()
    {
        Preferences.SetInt(FirstOpenKey, 1);
        Preferences.Save();
    }

    public Task<bool> LoginGuest() => Login(LoginType.Guest, GuestLoginManager.Instance);

    public Task<bool> LoginEmail() => Login(LoginType.Email, EmailLoginManager.Instance);

    /// <summary>Adds an address and a password to the guest account; null on success.</summary>
    public async Task<BackendFailure?> LinkEmail(string email, string password)
    {
        try
        {
            await BackendHost.Current.Authentication.LinkPassword(email, password);
        }
        catch (BackendException exception)
        {
            Log.Error("[Auth] LinkEmail refused: " + exception.Failure);
            return exception.Failure;
        }
        SetLoginType(LoginType.Email);
        GuestLoginManager.Instance.ClearGuestCache();
        return null;
    }

    /// <summary>Keeps a guest's token on this device, so he can return to his account.</summary>
    public void Logout()
    {
        Preferences.DeleteKey(LoginTypeKey);
        Preferences.Save();
        _authManager?.Logout();
        BackendHost.Current.Authentication.SignOut();
    }

    private async Task<bool> Login(LoginType type, IAuth manager)
    {
        _authManager = manager;
        if (await manager.Login() is not { } user)
            return false;
        Log.Info($"[Auth] {type} Login Success uid {user.Uid}");
        SetLoginType(type);
        return true;
    }
}
