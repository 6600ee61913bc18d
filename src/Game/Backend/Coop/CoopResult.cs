using System.Globalization;

namespace Quorvane.Backend.Coop;

/// <summary>The answer to a co-op action.</summary>
public sealed record CoopResult(ResCode Code, CoopError Error, string? Msg, CoopData? Data = null)
{
    /// <summary>What happened, such as "invited", "matched" or "queued".</summary>
    public string Type => Data?.Type ?? "";

    /// <summary>The session.</summary>
    public string Sid => Data?.Sid ?? "";

    public bool IsSuccess => Code == ResCode.Success;

    /// <summary>Another value of the answer; the fallback if it is missing or of the wrong type.</summary>
    public T? P<T>(string key, T? fallback = default)
    {
        if (Data?.P?.GetValueOrDefault(key) is not { } value)
            return fallback;
        if (value is T typed)
            return typed;
        try
        {
            return (T)Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture);
        }
        catch (Exception exception) when (exception is InvalidCastException or FormatException or OverflowException)
        {
            Log.Error($"[Coop] p[{key}] cast fail {value.GetType().Name} -> {typeof(T).Name}");
            return fallback;
        }
    }
}

public sealed class CoopData
{
    public string? Type { get; set; }
    public string? Sid { get; set; }
    public Dictionary<string, object?>? P { get; set; }
}
