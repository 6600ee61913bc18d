namespace Quorvane.Backend;

/// <summary>Builds the requests for friend and co-op actions.</summary>
public static class PlayerRequest
{
    public const string NoAuth = "no auth";

    /// <summary>A request by the current character; null before one is selected.</summary>
    public static Dictionary<string, object?>? Of(NetworkManager networkManager, string action, Dictionary<string, object?>? payload)
    {
        var uid = networkManager.GetUserId();
        var numberId = networkManager.GetUserNumberId();
        if (string.IsNullOrEmpty(uid) || numberId < 1)
            return null;
        return new()
        {
            ["uid"] = uid,
            ["numberId"] = numberId.ToString(),
            ["action"] = action,
            ["payload"] = payload ?? [],
        };
    }
}
