using System.Security.Cryptography;
using Newtonsoft.Json;

namespace Quorvane.Startup;

/// <summary>Signs in anonymously. A token stored on this device restores the same account after a sign-out.</summary>
public sealed class GuestLoginManager : IAuth
{
    private const string GuestAuthKey = "GuestAuthToken";
    private const string GuestUidKey = "GuestUID";

    public static GuestLoginManager Instance => Session.State<GuestLoginManager>();

    /// <summary>Whether this device remembers a guest.</summary>
    public bool HasKnownGuest => Preferences.HasKey(GuestUidKey);

    private static IAuthentication Authentication => BackendHost.Current.Authentication;

    public async Task<AuthUser?> Login()
    {
        Log.Info("[Auth] [GuestLogin] Login Start");
        if (Authentication.CurrentUser is { } signedInUser)
            return signedInUser;
        try
        {
            return await LoginWithToken() ?? await CreateAccount();
        }
        catch (BackendException exception)
        {
            // The token stays: a new account would lock the player out of the old one for good.
            Log.Error($"[Auth] [GuestLogin] {exception.Message}");
            return null;
        }
    }

    public void Logout()
    {
    }

    /// <summary>Renews a signed-in guest's token if it is missing or belongs to a lost database.</summary>
    public void EnsureToken()
    {
        if (Authentication.CurrentUser is { IsAnonymous: true } user && !IsTokenStored(user))
            StoreToken(user);
    }

    public void ClearGuestCache()
    {
        Preferences.DeleteKey(GuestAuthKey);
        Preferences.DeleteKey(GuestUidKey);
        Preferences.Save();
    }

    /// <summary>Forgets an account that was deleted or given up; another guest's token is kept.</summary>
    public void ForgetAccount(string uid)
    {
        if (Preferences.GetString(GuestUidKey) == uid)
            ClearGuestCache();
    }

    /// <summary>Null if this device knows no guest, or his account is gone.</summary>
    private static async Task<AuthUser?> LoginWithToken()
    {
        var (uid, token) = (Preferences.GetString(GuestUidKey), Preferences.GetString(GuestAuthKey));
        if (uid.Length == 0 || token.Length == 0)
            return null;
        Log.Info("[Auth] [GuestLogin] uid " + uid);
        var response = await FunctionManager.GetCustomToken(uid, token);
        if (response.Code == ResCode.NotFound)
            return await RestoreFromBackup(uid);
        if (!response.IsSuccess || response.Data is not string customToken)
            throw new BackendException(BackendFailure.Denied, response.Msg ?? "The guest's token was refused.");
        return await Authentication.SignInWithToken(customToken);
    }

    /// <summary>Restores an account lost with an older database from its backups.</summary>
    private static async Task<AuthUser?> RestoreFromBackup(string uid)
    {
        if (BackendHost.Current is not IRecovery recovery || await recovery.FindBackups(uid) is not { Count: > 0 } backups)
            return null;
        await recovery.Restore(backups);
        return Authentication.CurrentUser;
    }

    private static async Task<AuthUser> CreateAccount()
    {
        var user = await Authentication.SignInAnonymously();
        StoreToken(user);
        return user;
    }

    private static void StoreToken(AuthUser user)
    {
        var time = TimeUtils.GetCurrentTime();
        Preferences.SetString(GuestAuthKey, DataConvertManager.ObjectToString(new GuestToken(BackendHost.Current.Cipher.Encrypt(user.Uid, time), time)));
        Preferences.SetString(GuestUidKey, user.Uid);
        Preferences.Save();
    }

    private static bool IsTokenStored(AuthUser user)
    {
        try
        {
            return Preferences.GetString(GuestUidKey) == user.Uid
                && DataConvertManager.JsonToObject<GuestToken>(Preferences.GetString(GuestAuthKey)) is { Data: not null } token
                && BackendHost.Current.Cipher.Decrypt(token.Data, token.Time) == user.Uid;
        }
        catch (Exception exception) when (exception is JsonException or FormatException or CryptographicException)
        {
            return false;
        }
    }

    private sealed record GuestToken([property: JsonProperty("data")] string? Data, [property: JsonProperty("time")] long Time);
}
