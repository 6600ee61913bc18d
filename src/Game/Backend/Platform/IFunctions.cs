namespace Quorvane.Backend;

/// <summary>Functions that the backend runs for the signed-in player.</summary>
public interface IFunctions
{
    /// <summary>The answer holds "code", "msg", "data" and "time".</summary>
    Task<IReadOnlyDictionary<string, object?>> Call(string name, IReadOnlyDictionary<string, object?> arguments);
}
