using System.Security.Cryptography;
using System.Text;

namespace Quorvane.LocalBackend;

/// <summary>The stored accounts, who is signed in on this machine, and one-time sign-in tokens.</summary>
internal static class AccountStore
{
    private const int UidLength = 28;
    private const string UidLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";
    private const long TokenLifetime = TimeUtils.OneHourMillisecond;

    public static readonly DataPath Accounts = "Accounts";

    private static readonly DataPath Emails = "Emails";
    private static readonly DataPath Tokens = "Tokens";
    private static readonly DataPath SignedIn = (DataPath)"Settings" / "SignedIn";

    public static AuthUser? Find(Transaction transaction, string uid)
    {
        if (!DataPath.IsValidName(uid) || transaction.ReadMap(Accounts / uid) is not { } account)
            return null;
        return new AuthUser(uid, account.GetValueOrDefault("email") as string ?? "");
    }

    public static AuthUser? FindSignedIn(Transaction transaction) =>
        transaction.Read(SignedIn) is string uid ? Find(transaction, uid) : null;

    public static AuthUser? SetSignedIn(Transaction transaction, AuthUser? user)
    {
        transaction.Write(SignedIn, user?.Uid);
        return user;
    }

    /// <summary>Every account starts as a guest.</summary>
    public static AuthUser Create(Transaction transaction)
    {
        var uid = RandomNumberGenerator.GetString(UidLetters, UidLength);
        transaction.Write(Accounts / uid, new Map { ["created"] = transaction.Now });
        return new AuthUser(uid, "");
    }

    /// <summary>Signs in an account that was lost with an older database. If nothing is left of it, it becomes a guest's again.</summary>
    public static void RecoverAccount(Transaction transaction, string uid)
    {
        if (transaction.ReadText(Accounts / uid) is null)
            transaction.Write(Accounts / uid, new Map { ["created"] = transaction.Now });
        transaction.Write(SignedIn, uid);
    }

    public static AuthUser Link(Transaction transaction, string uid, string email, string password)
    {
        if (transaction.ReadText(Emails / Hash(email)) is not null)
            throw new BackendException(BackendFailure.Denied, "This e-mail address already has an account.");
        var account = transaction.ReadMap(Accounts / uid)!;
        (account["email"], account["password"]) = (email, Passwords.Hash(password));
        transaction.Write(Emails / Hash(email), uid);
        transaction.Write(Accounts / uid, account);
        return new AuthUser(uid, email);
    }

    /// <summary>Accounts with an e-mail address, as stored.</summary>
    public static Map ReadLinked(Transaction transaction) => transaction.ReadBelow(Accounts)
        .Select(static entry => KeyValuePair.Create(entry.RelativePath, Values.Parse(entry.Text)))
        .Where(static entry => entry.Value is Map account && account.ContainsKey("email"))
        .ToDictionary();

    /// <summary>Restores the address of an account that was lost or came back as a guest.</summary>
    public static void RestoreLinked(Transaction transaction, string uid, string email, Map account)
    {
        var path = Emails / Hash(email);
        if (Find(transaction, uid) is { IsAnonymous: false } || transaction.ReadText(path) is { } owner && !Equals(Values.Parse(owner), uid))
            return;
        transaction.Write(Accounts / uid, account);
        transaction.Write(path, uid);
    }

    /// <summary>An unknown address and a wrong password give the same answer.</summary>
    public static AuthUser? Authenticate(Transaction transaction, string email, string password) =>
        transaction.Read(Emails / Hash(email)) is string uid
        && transaction.ReadMap(Accounts / uid)?["password"] is string stored && Passwords.Matches(password, stored)
            ? new AuthUser(uid, email)
            : null;

    public static string IssueToken(Transaction transaction, string uid)
    {
        var token = Convert.ToHexString(RandomNumberGenerator.GetBytes(32));
        transaction.Write(Tokens / Hash(token), new Map { ["uid"] = uid, ["end"] = transaction.Now + TokenLifetime });
        return token;
    }

    public static AuthUser? Redeem(Transaction transaction, string token)
    {
        var path = Tokens / Hash(token);
        var issued = transaction.ReadMap(path);
        transaction.Write(path, null);
        return issued is not null && (long)issued["end"]! >= transaction.Now ? Find(transaction, (string)issued["uid"]!) : null;
    }

    public static void Remove(Transaction transaction, string uid)
    {
        if (Find(transaction, uid) is { IsAnonymous: false } user)
            transaction.Write(Emails / Hash(user.Email), null);
        transaction.Write(Accounts / uid, null);
        if (Equals(transaction.Read(SignedIn), uid))
            transaction.Write(SignedIn, null);
    }

    private static string Hash(string text) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)));
}
