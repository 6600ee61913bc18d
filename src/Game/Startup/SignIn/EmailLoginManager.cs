namespace Quorvane.Startup;

/// <summary>Signs in with an e-mail address and a password, which are only kept in memory.</summary>
public sealed class EmailLoginManager : IAuth
{
    private string _email = "";
    private string _password = "";

    public static EmailLoginManager Instance => Session.State<EmailLoginManager>();

    public void SetEmailPassword(string email, string password) => (_email, _password) = (email, password);

    public async Task<AuthUser?> Login()
    {
        if (_email.Length == 0 || _password.Length == 0)
            return null;
        Log.Info("[Auth] LoginEmail");
        try
        {
            return await BackendHost.Current.Authentication.SignInWithPassword(_email, _password);
        }
        catch (BackendException exception) when (exception.Failure is not BackendFailure.Unavailable)
        {
            Log.Error("[Auth] LoginEmail refused: " + exception.Failure);
            return null;
        }
    }

    public void Logout() => SetEmailPassword("", "");
}
