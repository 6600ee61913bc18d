namespace Quorvane.Backend;

/// <summary>The answer to a friend action.</summary>
public sealed record FriendResult<T>(ResCode Code, FriendError Error, string? Msg, T? Data) where T : class
{
    public bool IsSuccess => Code == ResCode.Success;
}

public enum FriendError
{
    None = 0,
    Unknown = 1,
    NotYourAccount = 2,
    MappingNotFound = 3,
    InvalidTarget = 4,
    AlreadyFriend = 5,
    FriendListFull = 6,
    TargetFriendListFull = 7,
    NotFriend = 8,
    NoRequest = 9,
    NoFriendToSend = 10,
    UnknownAction = 11,
}

public static class FriendErrorMapper
{
    private static readonly Dictionary<string, FriendError> Errors = Enum.GetValues<FriendError>()
        .Where(error => error > FriendError.Unknown)
        .ToDictionary(error => char.ToLowerInvariant(error.ToString()[0]) + error.ToString()[1..]);

    public static FriendError Parse(string? text) =>
        string.IsNullOrEmpty(text) ? FriendError.None : Errors.GetValueOrDefault(text, FriendError.Unknown);
}
