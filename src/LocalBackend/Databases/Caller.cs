namespace Quorvane.LocalBackend;

/// <summary>Who calls: a signed-in player, nobody (no uid), or the backend's operators, who may do everything.</summary>
internal readonly record struct Caller(string? Uid, bool IsOperator = false)
{
    public static Caller Operator { get; } = new(null, true);
}
