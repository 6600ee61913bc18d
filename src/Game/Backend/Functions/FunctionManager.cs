using Newtonsoft.Json;

namespace Quorvane.Backend;

/// <summary>Calls the backend's functions for the current character. Failed calls return an error and never throw.</summary>
public static partial class FunctionManager
{
    public const string Server = "live";

    public static void SetSubUser(SubUserInfo subUserInfo) => Session.State<Holder<SubUserInfo>>().Value = subUserInfo;

    /// <summary>The signed-in account's id, or "".</summary>
    public static string GetUserId() => BackendHost.Find()?.Authentication.CurrentUser?.Uid ?? "";

    public static string? GetUserKey() => User?.GetUserKey();

    public static int GetUserIndex() => User?.userIndex ?? 0;

    public static string? GetUserNumberId() => User?.numberId.ToString();

    public static int GetServerIndex() => User?.serverIndex ?? 0;

    public static string GetFunctionName(FunctionType type) => type switch
    {
        FunctionType.GetUser => Server + "_user-get",
        FunctionType.SetUser => Server + "_user-set",
        FunctionType.NumberId => Server + "_user-getNumberID",
        FunctionType.SetName => Server + "_user-setName",
        FunctionType.DeleteUser => "a_auth-deleteUserData",
        FunctionType.CustomToken => "a_auth-getCustomToken",
        FunctionType.RestorePurchase => "a_inapp-restore",
        FunctionType.Honor => "a_honor-set",
        FunctionType.Friend => Server + "_friend-api",
        FunctionType.Coop => Server + "_coop-api",
        _ => "",
    };

    public static async Task<ResData> FunctionCall(FunctionType type, Dictionary<string, object?> arguments)
    {
        var name = GetFunctionName(type);
        Log.Info($"[Functions] {type}, Call: {name}");
        try
        {
            var response = await BackendHost.Current.Functions.Call(name, arguments);
            return DataConvertManager.DictionaryToObject<ResData>(response);
        }
        catch (Exception exception) when (exception is BackendException or JsonException or InvalidOperationException)
        {
            Log.Error($"[Functions] {type}, Error: {name}, {exception.Message}");
            return ResData.Failure("Error " + name);
        }
    }

    /// <summary>A new id that identifies a character on boards and to friends; -1 on failure.</summary>
    public static async Task<long> GetNumberId(int index)
    {
        var response = await CallAndLog(FunctionType.NumberId, new()
        {
            ["uid"] = GetUserId(),
            ["name"] = "P",
            ["index"] = index,
        });
        return response is { IsSuccess: true, Data: long numberId } ? numberId : -1;
    }

    /// <summary>Returns a token that signs the account in again, or <see cref="ResCode.NotFound"/> if it is gone.</summary>
    public static Task<ResData> GetCustomToken(string uid, string idToken) => CallAndLog(FunctionType.CustomToken, new()
    {
        ["uid"] = uid,
        ["idToken"] = idToken,
        ["server"] = Server,
    });

    /// <summary>Deletes the account and everything the backend stores for its characters, or nothing.</summary>
    public static async Task<bool> DeleteUser() =>
        GetUserId().Length > 0 && await TryCall(FunctionType.DeleteUser, new()
        {
            ["uid"] = GetUserId(),
            ["server"] = Server,
        });

    /// <summary>Sets a character's nickname; false if it is taken, null if the backend didn't answer.</summary>
    public static async Task<bool?> SetUserName(int userIndex, string name)
    {
        var response = await CallAndLog(FunctionType.SetName, new()
        {
            ["uid"] = GetUserId(),
            ["userIndex"] = userIndex,
            ["name"] = name,
        });
        return response.IsFromBackend ? response.IsSuccess : null;
    }

    /// <summary>Claims an honor, which goes to the first to reach its goal.</summary>
    public static Task<bool> SetHonor(string type, RankData data) => TryCall(FunctionType.Honor, new()
    {
        ["uid"] = GetUserId(),
        ["server"] = Server,
        ["serverKey"] = ServerKey.Of(GetServerIndex()),
        ["type"] = type,
        ["data"] = Fields.Of(data),
    });

    public static Task<ResData> CallFriendApi(Dictionary<string, object?> request) => FunctionCall(FunctionType.Friend, request);

    public static Task<ResData> CallCoopApi(Dictionary<string, object?> request) => FunctionCall(FunctionType.Coop, request);

    private static SubUserInfo? User => Session.State<Holder<SubUserInfo>>().Value;

    private static async Task<bool> TryCall(FunctionType type, Dictionary<string, object?> arguments) => (await CallAndLog(type, arguments)).IsSuccess;

    private static async Task<ResData> CallAndLog(FunctionType type, Dictionary<string, object?> arguments)
    {
        var response = await FunctionCall(type, arguments);
        Log.Info($"[Functions] {type} Res: {response.Code} {response.Msg}");
        return response;
    }
}
