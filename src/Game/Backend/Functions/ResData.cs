using Newtonsoft.Json;

namespace Quorvane.Backend;

/// <summary>The answer of a backend function, or what went wrong with the call.</summary>
public readonly record struct ResData(ResCode Code, string? Msg, object? Data = null, long Time = 0)
{
    [JsonIgnore]
    public bool IsSuccess => Code == ResCode.Success;

    /// <summary>Only the backend sets the time.</summary>
    [JsonIgnore]
    public bool IsFromBackend => Time > 0;

    public static ResData Failure(string message) => new(ResCode.Error, message);
}

public enum ResCode
{
    Success = 0,
    Error = 1,
    NotFound = 2,
    Unauthorized = 3,
    UserNotMatched = 4,
    MissingData = 5,

    /// <summary>The stored save was written by a newer version of the game.</summary>
    Version = 6,
}
