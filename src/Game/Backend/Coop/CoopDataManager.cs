using Newtonsoft.Json;

namespace Quorvane.Backend.Coop;

/// <summary>Matches two players and relays their events during a session.</summary>
public sealed partial class CoopDataManager(NetworkManager networkManager)
{
    private const int MaxTries = 3;
    private const int RetryBaseMs = 500;
    private const int RetryStepMs = 300;

    public Task<CoopResult> Invite(string? targetId, CoopModes mode) =>
        CallIfValid("coopInvite", targetId, new() { ["targetId"] = targetId, ["mode"] = mode.ToString() });

    public Task<CoopResult> Accept(string? inviterId) => CallIfValid("coopAccept", inviterId, new() { ["targetId"] = inviterId });

    public Task<CoopResult> Match(CoopModes mode) => Call("coopMatch", new() { ["mode"] = mode.ToString() });

    public Task<CoopResult> CancelInvite(string? targetId) => CallIfValid("coopCancel", targetId, new() { ["targetId"] = targetId });

    public Task<CoopResult> CancelQueue(CoopModes mode) => Call("coopCancel", new() { ["mode"] = mode.ToString() });

    public Task<CoopResult> Finish(string? sessionId, IReadOnlyDictionary<string, long>? reward) =>
        CallIfValid("coopFinish", reward is null ? null : sessionId, new()
        {
            ["sessionId"] = sessionId,
            ["reward"] = reward?.ToDictionary(entry => entry.Key, entry => (object?)entry.Value),
        });

    /// <summary>Calls only if the required argument is there.</summary>
    private Task<CoopResult> CallIfValid(string action, string? required, Dictionary<string, object?> payload)
    {
        if (!string.IsNullOrEmpty(required))
            return Call(action, payload);
        Log.Error($"[Coop] {action} invalid payload");
        return Task.FromResult(new CoopResult(ResCode.Error, CoopError.InvalidTarget, "invalidTarget"));
    }

    private async Task<CoopResult> Call(string action, Dictionary<string, object?> payload)
    {
        if (PlayerRequest.Of(networkManager, action, payload) is not { } request)
        {
            Log.Error($"[Coop] {action} no auth (uid/numberId invalid)");
            return new CoopResult(ResCode.Error, CoopError.NotYourAccount, PlayerRequest.NoAuth);
        }
        var response = await FunctionManager.CallCoopApi(request);
        for (var tries = 1; response.Msg == CoopErrorMapper.RetryMsg && tries < MaxTries; tries++)
        {
            await Pause(tries);
            response = await FunctionManager.CallCoopApi(request);
        }
        var result = Read(action, response);
        Log.Info($"[Coop] {action} code={result.Code} error={result.Error} type={result.Type} sid={result.Sid}");
        return result;
    }

    private static CoopResult Read(string action, ResData response)
    {
        var error = CoopErrorMapper.Resolve(response.Msg, response.IsSuccess);
        try
        {
            var data = DataConvertManager.DictionaryToObject<CoopData>(response.Data);
            return new CoopResult(response.Code, error, response.Msg, data);
        }
        catch (JsonException exception)
        {
            Log.Error($"[Coop] {action} parse error {exception.Message}");
            return new CoopResult(ResCode.Error, CoopError.Unknown, response.Msg);
        }
    }

    private static Task Pause(int tries) =>
        Task.Delay(TimeSpan.FromMilliseconds(RetryBaseMs + RetryStepMs * (tries - 1)), Session.Current.World.Clock);
}
