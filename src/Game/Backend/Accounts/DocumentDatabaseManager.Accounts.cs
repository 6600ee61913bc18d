namespace Quorvane.Backend;

// The account with its characters, and what others see of a character.
public sealed partial class DocumentDatabaseManager
{
    private static DataPath Summaries => Group / "UserSimple";

    private DataPath Account => (DataPath)"Users" / Uid;

    /// <summary>The account; null if missing or damaged, in the state <see cref="UserStateType.LoadFail"/> if it can't be reached.</summary>
    public async Task<UserInfo?> GetUserInfo()
    {
        var unreachable = new UserInfo { userState = UserStateType.LoadFail };
        if (Uid.Length == 0)
            return unreachable;
        try
        {
            return await Live.Get(Account) is { } document ? To<UserInfo>(document.Fields) : null;
        }
        catch (BackendException exception)
        {
            Log.Error($"[Documents] The account can't be read: {exception.Message}");
            return unreachable;
        }
        catch (Newtonsoft.Json.JsonException exception)
        {
            Log.Error($"[Documents] The account is damaged and will be created again: {exception.Message}");
            return null;
        }
    }

    public Task<bool> CreateUserInfo(UserInfo userInfo) => Write("Userinfo set", () =>
        Live.Set((DataPath)"Users" / userInfo.uid!, Fields.Of(userInfo)));

    /// <summary>Prepares a new character on that server, or returns null, also if the server is unknown (0); the caller stores it.</summary>
    public async Task<SubUserInfo?> MakeSubUserInfo(UserInfo userInfo, int serverIndex)
    {
        if (serverIndex <= 0)
            return null;
        _ = networkManager.DbManager.AddServerCount(serverIndex);
        var userIndex = userInfo.subUsers.Count;
        var numberId = await FunctionManager.GetNumberId(userIndex);
        if (numberId < 0)
            return null;
        var now = TimeUtils.GetCurrentTime();
        // Exists after an account loss: the hero keeps his public name, and the mails from before.
        var earlierHero = await GetUserSimpleData(numberId);
        return new SubUserInfo
        {
            nickname = earlierHero?.name ?? Lang.K.main_username(DefaultName(numberId)),
            loginTime = now,
            created = earlierHero is null ? now : 0,
            serverIndex = serverIndex,
            userIndex = userIndex,
            numberId = numberId,
        };
    }

    public Task<bool> AddSubUserData(int userIndex, SubUserInfo subUser) =>
        UpdateAccount(($"subUsers.{userIndex}", Fields.Of(subUser)));

    /// <summary>Adds a character and makes it the current one, atomically.</summary>
    public Task<bool> AddCurrentSubUser(SubUserInfo subUser) =>
        UpdateAccount(($"subUsers.{subUser.userIndex}", Fields.Of(subUser)), (nameof(UserInfoKey.currentUserIndex), subUser.userIndex));

    public Task<bool> UpdateUserLoginTime(int userIndex)
    {
        var now = TimeUtils.GetCurrentTime();
        return UpdateAccount((nameof(UserInfoKey.loginTime), now), ($"subUsers.{userIndex}.loginTime", now));
    }

    public Task<bool> UpdateUserEmail(string email) => UpdateAccount((nameof(UserInfoKey.email), email));

    public Task<bool> UpdateUserLoginType(LoginType loginType) =>
        UpdateAccount((nameof(UserInfoKey.loginType), loginType.ToString()));

    public Task<bool> UpdateUserDevice(string deviceId) => UpdateAccount((nameof(UserInfoKey.deviceId), deviceId));

    public Task<bool> UpdateUserPaid() => SubscribeData.UserInfo.Value is { paid: true }
        ? Task.FromResult(true)
        : UpdateAccount((nameof(UserInfoKey.paid), true));

    public Task<bool> UpdateCurrentUserIndex(int userIndex) =>
        UpdateAccount((nameof(UserInfoKey.currentUserIndex), userIndex));

    /// <summary>What others see of a character; null if none. Throws if the backend fails.</summary>
    public Task<UserSimpleData?> GetUserSimpleData(long numberId) =>
        ReadSummary(async () => await Live.Get(Summaries / numberId.ToString()));

    /// <summary>Finds a character by its exact nickname. Throws if the backend fails.</summary>
    public Task<UserSimpleData?> GetUserSimpleData(string? name) => string.IsNullOrEmpty(name)
        ? Task.FromResult<UserSimpleData?>(null)
        : ReadSummary(async () => (await Live.List(new DocumentQuery(Summaries) { Equal = ("name", name), Limit = 1 })).FirstOrDefault());

    /// <summary>Publishes the current character's summary.</summary>
    public async Task<bool> SetUserSimpleData(UserSimpleData data)
    {
        if (_numberId < 1)
        {
            Log.Error($"[Save] SimpleData skipped, numberId: {_numberId}");
            return false;
        }
        return await Write("SimpleData", () =>
            Live.Set(Summaries / _numberId.ToString(), Fields.Of(data)));
    }

    /// <summary>The leading 1 and zeros of an id mean nothing to a player.</summary>
    private static string DefaultName(long numberId)
    {
        var digits = numberId.ToString();
        return digits[0] == '1' ? digits[1..].TrimStart('0') : digits;
    }

    private static async Task<UserSimpleData?> ReadSummary(Func<Task<Document?>> read)
    {
        try
        {
            return await read() is { } document ? To<UserSimpleData>(document.Fields) : null;
        }
        catch (Newtonsoft.Json.JsonException exception)
        {
            Log.Error($"[Documents] A summary can't be read: {exception.Message}");
            return null;
        }
    }

    private Task<bool> UpdateAccount(params (string Field, object? Value)[] changes) => Write("account", () =>
        Live.Update(Account, changes.ToDictionary(change => change.Field, change => change.Value)));

    /// <summary>Whether it succeeded; failures are logged.</summary>
    private static Task<bool> Write(string operation, Func<Task> work) => BackendCall.Write($"[Documents] {operation} failed", work);
}
