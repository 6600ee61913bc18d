using Newtonsoft.Json;

namespace Quorvane.Startup;

/// <summary>Signs in without a name. A token kept on this device leads back to the same account after a sign-out.</summary>
public sealed class GuestLoginManager : IAuth
{
    private const string GuestAuthKey = "GuestAuthToken";
    private const string GuestUidKey = "GuestUID";

    public static GuestLoginManager Instance => Session.State<GuestLoginManager>();

    private static IAuthentication Authentication => BackendHost.Current.Authentication;

    public async Task<AuthUser?> Login()
    {
        BLog.Log("[Auth] [GuestLogin] Login Start");
        if (Authentication.CurrentUser is { } present)
            return present;
        try
        {
            return await LoginWithToken() ?? await BeginAccount();
        }
        catch (BackendException exception)
        {
            // The token stays: a new account would lock the player out of the old one for good.
            BLog.LogError($"[Auth] [GuestLogin] {exception.Message}");
            return null;
        }
    }

    public void Logout()
    {
    }

    public void ClearGuestCache()
    {
        Preferences.DeleteKey(GuestAuthKey);
        Preferences.DeleteKey(GuestUidKey);
        Preferences.Save();
    }

    /// <summary>None when this device knows no guest, or his account is gone.</summary>
    private static async Task<AuthUser?> LoginWithToken()
    {
        var (uid, token) = (Preferences.GetString(GuestUidKey), Preferences.GetString(GuestAuthKey));
        if (uid.Length == 0 || token.Length == 0)
            return null;
        BLog.Log("[Auth] [GuestLogin] uid " + uid);
        var answer = await FunctionManager.GetCustomToken(uid, token);
        if (answer.Code == ResCode.NotFound)
            return null;
        if (!answer.IsSuccess || answer.Data is not string ticket)
            throw new BackendException(BackendFailure.Denied, answer.Msg ?? "The way back was refused.");
        return await Authentication.SignInWithToken(ticket);
    }

    private static async Task<AuthUser> BeginAccount()
    {
        var user = await Authentication.SignInAnonymously();
        var time = TimeUtils.GetCurrentTime();
        Preferences.SetString(GuestAuthKey, DataConvertManager.ObjectToString(new GuestToken(BackendHost.Current.Cipher.Encrypt(user.Uid, time), time)));
        Preferences.SetString(GuestUidKey, user.Uid);
        Preferences.Save();
        return user;
    }

    private sealed record GuestToken([property: JsonProperty("data")] string Data, [property: JsonProperty("time")] long Time);
}
