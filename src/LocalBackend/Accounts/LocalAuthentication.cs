namespace Quorvane.LocalBackend;

internal sealed class LocalAuthentication(Store store) : IAuthentication
{
    public AuthUser? CurrentUser { get; private set; }

    public Caller Caller => new(CurrentUser?.Uid);

    public Task<AuthUser> SignInAnonymously() => SignIn(AccountBook.Create);

    public Task<AuthUser> SignInWithToken(string token) => SignIn(transaction => AccountBook.Redeem(transaction, token));

    public Task<AuthUser> SignInWithPassword(string email, string password) =>
        SignIn(transaction => AccountBook.Check(transaction, Normalize(email), password));

    public async Task<AuthUser> LinkPassword(string email, string password)
    {
        if (Normalize(email).IndexOf('@') < 1 || password.Length < IAuthentication.MinPasswordLength)
            throw new BackendException(BackendFailure.Invalid, "The e-mail address is invalid, or the password is too short.");
        var guest = CurrentUser is { IsAnonymous: true } user ? user.Uid : throw new BackendException(BackendFailure.Denied, "No guest is signed in.");
        return await SignIn(transaction => AccountBook.Link(transaction, guest, Normalize(email), password));
    }

    public void SignOut()
    {
        _ = store.TryRun(transaction => AccountBook.Remember(transaction, null));
        CurrentUser = null;
    }

    /// <summary>Restores who was signed in when the game closed.</summary>
    public async Task Restore() => CurrentUser = await store.Run(AccountBook.Remembered);

    private static string Normalize(string email) => email.Trim().ToLowerInvariant();

    private async Task<AuthUser> SignIn(Func<Transaction, AuthUser?> find)
    {
        var user = await store.Run(transaction => find(transaction) is { } account ? AccountBook.Remember(transaction, account) : null);
        return CurrentUser = user ?? throw new BackendException(BackendFailure.Denied, "The sign-in was refused.");
    }
}
