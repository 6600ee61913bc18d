namespace Quorvane.Backend;

/// <summary>Knows who is signed in. The last sign-in is restored when the backend opens.</summary>
public interface IAuthentication
{
    const int MinPasswordLength = 6;

    AuthUser? CurrentUser { get; }

    /// <summary>Signs in as a new guest account.</summary>
    Task<AuthUser> SignInAnonymously();

    /// <summary>Signs in with a one-time token issued by the custom-token function.</summary>
    Task<AuthUser> SignInWithToken(string token);

    Task<AuthUser> SignInWithPassword(string email, string password);

    /// <summary>Gives the guest an e-mail address and password, to sign in to the same account again.</summary>
    Task<AuthUser> LinkPassword(string email, string password);

    void SignOut();
}

/// <summary>A signed-in account; <see cref="Email"/> is empty for a guest.</summary>
public sealed record AuthUser(string Uid, string Email)
{
    public bool IsAnonymous => Email.Length == 0;
}
