using System.Globalization;

namespace Quorvane.LocalBackend;

/// <summary>A function call: its arguments, who is signed in, and the transaction it runs in.</summary>
internal sealed record Request(Transaction Transaction, Caller Caller, DocumentCipher Cipher, IReadOnlyDictionary<string, object?> Arguments)
{
    /// <summary>The signed-in account; checked for every function except the token function.</summary>
    public string Uid => Caller.Uid!;

    public string GetText(string name) => Arguments.GetValueOrDefault(name) as string ?? "";

    public long GetInteger(string name) => Values.Normalize(Arguments.GetValueOrDefault(name), null, 0) switch
    {
        long number => number,
        string text when long.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number) => number,
        _ => -1,
    };

    public ResData Done(object? data = null) => new(ResCode.Success, "", data, Transaction.Now);

    public ResData Refuse(ResCode code, string message) => new(code, message, null, Transaction.Now);
}
