namespace Quorvane.LocalBackend;

/// <summary>Who asks: a signed-in player, nobody (no uid), or the operators of the backend, who may do everything.</summary>
internal readonly record struct Caller(string? Uid, bool IsOperator = false)
{
    public static Caller Operator { get; } = new(null, true);
}
