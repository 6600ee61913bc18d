using Newtonsoft.Json;

namespace Quorvane.Backend;

/// <summary>Calls that may fail: a failure, or an answer that can't be read, is only logged.</summary>
internal static class BackendCall
{
    /// <summary>The answer; null after a failure.</summary>
    public static async Task<T?> Read<T>(string failure, Func<Task<T?>> call)
    {
        try
        {
            return await call();
        }
        catch (Exception exception) when (exception is BackendException or JsonException)
        {
            Log.Error($"{failure}: {exception.Message}");
            return default;
        }
    }

    /// <summary>Whether it succeeded.</summary>
    public static Task<bool> Write(string failure, Func<Task> call) => Read(failure, async () =>
    {
        await call();
        return true;
    });
}
