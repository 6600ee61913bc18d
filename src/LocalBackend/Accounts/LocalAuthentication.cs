using System.Text;

namespace Quorvane.LocalBackend;

internal sealed class LocalAuthentication(Store store) : IAuthentication
{
    public AuthUser? CurrentUser { get; private set; }

    public Caller Caller => new(CurrentUser?.Uid);

    public Task<AuthUser> SignInAnonymously() => SignIn(AccountStore.Create);

    public Task<AuthUser> SignInWithToken(string token) => SignIn(transaction => AccountStore.Redeem(transaction, token));

    public Task<AuthUser> SignInWithPassword(string email, string password) =>
        SignIn(transaction => AccountStore.Authenticate(transaction, Normalize(Narrow(email)), Narrow(password))
            // Older versions stored them as typed.
            ?? AccountStore.Authenticate(transaction, Normalize(email), password));

    public async Task<AuthUser> LinkPassword(string email, string password)
    {
        (email, password) = (Narrow(email), Narrow(password));
        if (Normalize(email).IndexOf('@') < 1 || password.Length < IAuthentication.MinPasswordLength)
            throw new BackendException(BackendFailure.Invalid, "The e-mail address is invalid, or the password is too short.");
        var guestUid = CurrentUser is { IsAnonymous: true } user ? user.Uid : throw new BackendException(BackendFailure.Denied, "No guest is signed in.");
        return await SignIn(transaction => AccountStore.Link(transaction, guestUid, Normalize(email), password));
    }

    public void SignOut()
    {
        _ = store.TryRun(transaction => AccountStore.SetSignedIn(transaction, null));
        CurrentUser = null;
    }

    /// <summary>Restores who was signed in when the game closed.</summary>
    public async Task Restore() => CurrentUser = await store.Run(AccountStore.FindSignedIn);

    /// <summary>East Asian input methods also type wide letters and digits. In a hidden password, nobody could tell them apart.</summary>
    private static string Narrow(string text) => text.Normalize(NormalizationForm.FormKC);

    private static string Normalize(string email) => email.Trim().ToLowerInvariant();

    private async Task<AuthUser> SignIn(Func<Transaction, AuthUser?> find)
    {
        var user = await store.Run(transaction => find(transaction) is { } account ? AccountStore.SetSignedIn(transaction, account) : null);
        return CurrentUser = user ?? throw new BackendException(BackendFailure.Denied, "The sign-in was refused.");
    }
}
