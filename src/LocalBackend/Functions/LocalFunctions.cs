namespace Quorvane.LocalBackend;

/// <summary>The functions by name. All except the token function act only for the signed-in account, whatever the arguments.</summary>
internal sealed class LocalFunctions(Store store, Func<Caller> caller, Func<DocumentCipher> cipher, Func<string, Task> deleteBackups) : IFunctions
{
    private const string DeleteAccount = "a_auth-deleteUserData";

    private static readonly Dictionary<string, Func<Request, ResData>> Functions = new()
    {
        ["live_user-set"] = SaveFunctions.Set,
        ["live_user-get"] = SaveFunctions.Get,
        ["live_user-getNumberID"] = AccountFunctions.GetNumberId,
        ["live_user-setName"] = AccountFunctions.SetName,
        [DeleteAccount] = AccountFunctions.Delete,
        ["a_inapp-restore"] = request => request.Refuse(ResCode.Error, "There is no store to restore purchases from."),
        ["a_honor-set"] = HonorFunction.Set,
        ["live_friend-api"] = FriendFunctions.Call,
        ["live_coop-api"] = request => request.Refuse(ResCode.Error, "unknownAction"),
    };

    public async Task<IReadOnlyDictionary<string, object?>> Call(string name, IReadOnlyDictionary<string, object?> arguments)
    {
        var currentCaller = caller();
        // If a backup can't be deleted, the account stays, too: the backup would restore it.
        if (name == DeleteAccount && currentCaller.Uid is { } uid && Equals(arguments.GetValueOrDefault("uid"), uid))
            await deleteBackups(uid);
        var response = await store.Run(transaction => Execute(name, new Request(transaction, currentCaller, cipher(), arguments)));
        if (name == DeleteAccount && response.IsSuccess)
            await store.Compact();
        return new Map { ["code"] = (long)response.Code, ["msg"] = response.Msg, ["data"] = response.Data, ["time"] = response.Time };
    }

    private static ResData Execute(string name, Request request)
    {
        if (name == "a_auth-getCustomToken")
            return AccountFunctions.GetCustomToken(request);
        if (!Functions.TryGetValue(name, out var function))
            throw new BackendException(BackendFailure.NotFound, $"The backend has no function {name}.");
        if (request.Caller.Uid is null)
            return request.Refuse(ResCode.Unauthorized, "Nobody is signed in.");
        return request.GetText("uid") == request.Uid
            ? function(request)
            : request.Refuse(ResCode.UserNotMatched, "notYourAccount");
    }
}
