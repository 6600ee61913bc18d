using Newtonsoft.Json;

namespace Quorvane.Backend;

/// <summary>Calls the backend's friend actions and finds other players.</summary>
public sealed class FriendDataManager(NetworkManager networkManager)
{
    private const long MaxNumericName = 9_999_999;

    public Task<FriendResult<FriendGetData>> FriendGet() => Call<FriendGetData>("friendGet", []);

    public Task<FriendResult<FriendRecommendData>> FriendRecommend() => Call<FriendRecommendData>("friendRecommend", []);

    public Task<FriendResult<FriendRequestResult>> FriendRequest(string? targetId) => string.IsNullOrEmpty(targetId)
        ? Task.FromResult(new FriendResult<FriendRequestResult>(ResCode.Error, FriendError.InvalidTarget, "invalidTarget", null))
        : Call<FriendRequestResult>("friendRequest", new() { ["targetId"] = targetId });

    public Task<FriendResult<FriendBatchResult>> FriendAccept(IEnumerable<string>? ids) => Call<FriendBatchResult>("friendAccept", IdsPayload(ids));

    public Task<FriendResult<FriendBatchResult>> FriendReject(IEnumerable<string>? ids) => Call<FriendBatchResult>("friendReject", IdsPayload(ids));

    public Task<FriendResult<FriendBatchResult>> FriendDelete(IEnumerable<string>? ids) => Call<FriendBatchResult>("friendDelete", IdsPayload(ids));

    public Task<FriendResult<FriendBatchResult>> GiftSend(GiftType type, GiftEntry? gift, IEnumerable<string>? ids)
    {
        var payload = IdsPayload(ids);
        if (gift is not null)
        {
            payload["giftType"] = type.ToString().ToLowerInvariant();
            payload["gift"] = new Dictionary<string, object?> { ["count"] = gift.Count, ["day"] = gift.Day };
        }
        return Call<FriendBatchResult>("giftSend", payload);
    }

    /// <summary>Finds a player by number id or by exact nickname.</summary>
    public Task<UserSimpleData?> Search(string? name) =>
        long.TryParse(name, out var numberId) && numberId > MaxNumericName
            ? networkManager.DocumentManager.GetUserSimpleData(numberId)
            : networkManager.DocumentManager.GetUserSimpleData(name);

    private static Dictionary<string, object?> IdsPayload(IEnumerable<string>? ids) => new() { ["ids"] = (ids ?? []).ToList() };

    private async Task<FriendResult<T>> Call<T>(string action, Dictionary<string, object?> payload) where T : class
    {
        if (PlayerRequest.Of(networkManager, action, payload) is not { } request)
        {
            Log.Error($"[Friend] {action} no auth (uid/numberId invalid)");
            return new FriendResult<T>(ResCode.Error, FriendError.NotYourAccount, PlayerRequest.NoAuth, null);
        }
        var result = Read<T>(action, await FunctionManager.CallFriendApi(request));
        Log.Info($"[Friend] {action} code={result.Code} error={result.Error}");
        return result;
    }

    private static FriendResult<T> Read<T>(string action, ResData response) where T : class
    {
        if (!response.IsSuccess)
            return new FriendResult<T>(response.Code, FriendErrorMapper.Parse(response.Msg), response.Msg, null);
        try
        {
            var data = DataConvertManager.DictionaryToObject<T>(response.Data);
            return new FriendResult<T>(ResCode.Success, FriendError.None, response.Msg, data);
        }
        catch (JsonException exception)
        {
            Log.Error($"[Friend] {action} parse error {exception.Message}");
            return new FriendResult<T>(ResCode.Error, FriendError.Unknown, response.Msg, null);
        }
    }
}
