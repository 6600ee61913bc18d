namespace Quorvane.Backend;

/// <summary>The form in which friend and co-op actions are asked for.</summary>
public static class PlayerRequest
{
    public const string NoAuth = "no auth";

    /// <summary>The request of the character in play, or none before one is selected.</summary>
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
