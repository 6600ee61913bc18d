namespace Quorvane.Backend.Coop;

public enum CoopModes
{
    None = 0,
    Normal = 1,
}

public enum CoopError
{
    None = 0,
    Unknown = 1,
    NotYourAccount = 2,
    MappingNotFound = 3,
    InvalidTarget = 4,
    UnknownAction = 5,
    InviteInvalid = 6,
    TargetInviteBusy = 7,
    TargetInSession = 8,
    SettleVerifyFailed = 9,
    Retry = 10,
}

public static class CoopErrorMapper
{
    public const string RetryMsg = "retry";

    private static readonly Dictionary<string, CoopError> Errors = Enum.GetValues<CoopError>()
        .Where(error => error > CoopError.Unknown)
        .ToDictionary(error => char.ToLowerInvariant(error.ToString()[0]) + error.ToString()[1..]);

    public static CoopError Parse(string? text) =>
        string.IsNullOrEmpty(text) ? CoopError.None : Errors.GetValueOrDefault(text, CoopError.Unknown);

    /// <summary>A finished session can be settled and still be found suspicious.</summary>
    public static CoopError Resolve(string? text, bool isSuccess)
    {
        var error = Parse(text);
        return isSuccess && error != CoopError.SettleVerifyFailed ? CoopError.None : error;
    }
}

/// <summary>The ids of events: they sort by receiver, then by number.</summary>
public static class CoopKeys
{
    private const char PrefixEnd = '\uF8FF';

    public static string SeqId(long seq) => seq.ToString("D6");

    public static string EventId(string numberId, long seq) => $"{numberId}_{SeqId(seq)}";

    /// <summary>Sorts after every event of that player.</summary>
    public static string EventIdPrefixEnd(string numberId) => $"{numberId}_{PrefixEnd}";
}
