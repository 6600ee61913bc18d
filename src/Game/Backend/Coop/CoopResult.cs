using System.Globalization;

namespace Quorvane.Backend.Coop;

/// <summary>The answer to a co-op action.</summary>
public sealed record CoopResult(ResCode code, CoopError error, string? msg, CoopData? data = null)
{
    /// <summary>What happened, such as "invited", "matched" or "queued".</summary>
    public string Type => data?.type ?? "";

    /// <summary>The session.</summary>
    public string Sid => data?.sid ?? "";

    public bool IsSuccess => code == ResCode.Success;

    /// <summary>A further value of the answer, or the default when it is missing or of another kind.</summary>
    public T? P<T>(string key, T? fallback = default)
    {
        if (data?.p?.GetValueOrDefault(key) is not { } value)
            return fallback;
        if (value is T found)
            return found;
        try
        {
            return (T)Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture);
        }
        catch (Exception exception) when (exception is InvalidCastException or FormatException or OverflowException)
        {
            BLog.LogWarning($"[Coop] p[{key}] cast fail {value.GetType().Name} -> {typeof(T).Name}");
            return fallback;
        }
    }
}

public sealed class CoopData
{
    public string? type { get; set; }
    public string? sid { get; set; }
    public Dictionary<string, object?>? p { get; set; }
}
