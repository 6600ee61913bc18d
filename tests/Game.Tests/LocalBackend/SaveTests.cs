namespace Quorvane.Tests.LocalBackend;

public sealed class SaveTests
{
    [Fact]
    public void The_save_before_the_newest_is_kept()
    {
        using var test = new TestBackend();
        var uid = test.SignInAsGuest();
        Assert.Equal((ResCode.Success, ""), Load(test, uid));
        foreach (var content in new[] { "first", "second", "third" })
            Assert.Equal(ResCode.Success, Save(test, uid, "1.0.0", content));
        test.Restart();
        Assert.Contains("third", Load(test, uid).Save);
        Assert.Contains("second", Load(test, uid, "Previous").Save);
    }

    [Fact]
    public void A_save_is_refused_when_it_would_lose_something()
    {
        using var test = new TestBackend();
        var uid = test.SignInAsGuest();
        Assert.Equal(ResCode.Success, Save(test, uid, "1.10.0", "newest"));
        Assert.Equal(ResCode.Version, Save(test, uid, "1.9.0", "older game"));
        Assert.Equal(ResCode.MissingData, test.Call("live_user-set", new() { ["uid"] = uid, ["userKey"] = "u0", ["time"] = 1 }).Code);
        Assert.Equal(ResCode.Error, test.Call("live_user-set", new() { ["uid"] = uid, ["userKey"] = "u0", ["time"] = 1, ["data"] = "AAAA" }).Code);

        var other = test.SignInAsGuest();
        Assert.Equal(ResCode.UserNotMatched, Save(test, uid, "2.0.0", "stolen"));
        Assert.Equal((ResCode.UserNotMatched, ""), Load(test, uid));
        Assert.Equal((ResCode.Success, ""), Load(test, other));
        test.Backend.Authentication.SignOut();
        Assert.Equal(ResCode.Unauthorized, Save(test, uid, "2.0.0", "stolen"));
    }

    private static ResCode Save(TestBackend test, string uid, string version, string content)
    {
        var text = $$$"""{"PlayData":{"Version":{"AppVersion":"{{{version}}}"}},"Content":"{{{content}}}"}""";
        var data = test.Backend.Cipher.Encrypt(text, test.Now);
        return test.Call("live_user-set", new() { ["uid"] = uid, ["userKey"] = "u0", ["server"] = "live", ["data"] = data, ["time"] = test.Now }).Code;
    }

    private static (ResCode Code, string Save) Load(TestBackend test, string uid, string copy = "Latest")
    {
        var answer = test.Call("live_user-get", new() { ["uid"] = uid, ["userKey"] = "u0", ["copy"] = copy });
        return (answer.Code, answer.Data is string { Length: > 0 } data ? test.Backend.Cipher.Decrypt(data, answer.Time) : "");
    }
}
