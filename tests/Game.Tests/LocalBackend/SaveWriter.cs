using Engine;
using Quorvane.Backend;
using Quorvane.LocalBackend;

namespace Quorvane.Tests.LocalBackend;

/// <summary>A program that tells which save it found, then writes one after another until it is killed.</summary>
internal static class SaveWriter
{
    public static void Main(string[] arguments)
    {
        var loop = MainLoop.Install();
        loop.RunUntil(Run(new EmbeddedBackend(arguments[0], TimeProvider.System, "1.0.0")));
    }

    private static async Task Run(EmbeddedBackend backend)
    {
        var status = await backend.Open();
        if (status != BackendStatus.Available)
            throw new InvalidOperationException(status.ToString());
        var user = backend.Authentication.CurrentUser ?? await backend.Authentication.SignInAnonymously();
        var character = new Dictionary<string, object?> { ["uid"] = user.Uid, ["userKey"] = "u0" };

        var number = Read(backend, await backend.Functions.Call("live_user-get", character));
        Console.WriteLine(number);
        while (true)
        {
            var time = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();
            character["data"] = backend.Cipher.Encrypt(Text(++number), time);
            character["time"] = time;
            var answer = await backend.Functions.Call("live_user-set", character);
            if ((long)answer["code"]! != 0)
                throw new InvalidOperationException((string?)answer["msg"]);
            Console.WriteLine(number);
        }
    }

    private static int Read(EmbeddedBackend backend, IReadOnlyDictionary<string, object?> answer)
    {
        if ((long)answer["code"]! == 0 && (string)answer["data"]! == "")
            return 0;
        var save = backend.Cipher.Decrypt((string)answer["data"]!, (long)answer["time"]!);
        var number = int.Parse(save[(save.LastIndexOf(':') + 1)..^1]);
        return save == Text(number) ? number : throw new InvalidDataException("The save is not whole.");
    }

    private static string Text(int number) =>
        $$$"""{"PlayData":{"Version":{"AppVersion":"1.0.0"}},"Filler":"{{{new string((char)('a' + number % 26), 200_000)}}}","Number":{{{number}}}}""";
}
