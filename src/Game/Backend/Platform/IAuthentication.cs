namespace Quorvane.Backend;

/// <summary>Knows who is signed in. The last sign-in is restored when the backend opens.</summary>
public interface IAuthentication
{
    const int MinPasswordLength = 6;

    AuthUser? CurrentUser { get; }

    /// <summary>Signs in as a new guest account.</summary>
    Task<AuthUser> SignInAnonymously();

    /// <summary>Signs in with a token that the custom-token function has issued; it works once.</summary>
    Task<AuthUser> SignInWithToken(string token);

    Task<AuthUser> SignInWithPassword(string email, string password);

    /// <summary>Gives the signed-in guest an address and a password, with which he comes back to the same account.</summary>
    Task<AuthUser> LinkPassword(string email, string password);

    void SignOut();
}

/// <summary>A signed-in account; <see cref="Email"/> is empty for a guest.</summary>
public sealed record AuthUser(string Uid, string Email, bool IsAnonymous);
