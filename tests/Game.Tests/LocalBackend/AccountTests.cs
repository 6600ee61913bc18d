using System.Text.Json;
using Quorvane.LocalBackend;

namespace Quorvane.Tests.LocalBackend;

public sealed class AccountTests
{
    [Fact]
    public void A_guest_returns_with_the_encrypted_token_only()
    {
        using var test = new TestBackend();
        var other = test.SignInAsGuest();
        var uid = test.SignInAsGuest();
        test.Backend.Authentication.SignOut();

        ResData Ask(string idToken) => test.Call("a_auth-getCustomToken", new() { ["uid"] = uid, ["idToken"] = idToken, ["server"] = "live" });
        string TokenOf(string account) => JsonSerializer.Serialize(new { data = test.Backend.Cipher.Encrypt(account, test.Now), time = test.Now });

        foreach (var forged in new[] { "", uid, "{}", TokenOf(other), JsonSerializer.Serialize(new { data = uid, time = test.Now }) })
            Assert.Equal(ResCode.Unauthorized, Ask(forged).Code);

        var token = (string)Ask(TokenOf(uid)).Data!;
        Assert.Equal(uid, test.Wait(test.Backend.Authentication.SignInWithToken(token)).Uid);
        Assert.Equal(BackendFailure.Denied, test.Failure(() => test.Backend.Authentication.SignInWithToken(token)));

        // A linked account needs its password from then on.
        test.Wait(test.Backend.Authentication.LinkPassword("guest@example.org", "correct horse"));
        Assert.Equal(ResCode.Unauthorized, Ask(TokenOf(uid)).Code);
    }

    [Fact]
    public void A_sign_in_lasts_until_the_sign_out()
    {
        using var test = new TestBackend();
        var uid = test.SignInAsGuest();
        test.Restart();
        Assert.Equal(uid, test.Backend.Authentication.CurrentUser?.Uid);

        test.Backend.Authentication.SignOut();
        test.Restart();
        Assert.Null(test.Backend.Authentication.CurrentUser);
    }

    [Fact]
    public void A_password_is_checked_and_never_stored()
    {
        using var test = new TestBackend();
        const string email = "a/b'--@example.org";
        const string password = "correct horse";
        var authentication = test.Backend.Authentication;
        test.SignInAsGuest();
        var user = test.Wait(authentication.LinkPassword(email, password));

        Assert.Equal(BackendFailure.Denied, test.Failure(() => authentication.SignInWithPassword(email, "wrong horse")));
        Assert.Equal(BackendFailure.Denied, test.Failure(() => authentication.SignInWithPassword("x" + email, password)));
        test.SignInAsGuest();
        Assert.Equal(BackendFailure.Denied, test.Failure(() => authentication.LinkPassword(email, "another one")));
        Assert.Equal(user, test.Wait(authentication.SignInWithPassword(" A/B'--@Example.org ", password)));

        test.Restart(() => Assert.All(
            Directory.GetFiles(test.Folder),
            file => Assert.DoesNotContain(password, File.ReadAllText(file, System.Text.Encoding.Latin1))));
    }

    /// <summary>An input method may type them on one machine and not on the next.</summary>
    [Fact]
    public void Wide_letters_count_as_ordinary_ones()
    {
        using var test = new TestBackend();
        test.SignInAsGuest();
        var user = test.Wait(test.Backend.Authentication.LinkPassword("ｋｅｎ＠example.org", "ｈｏｒｓｅ　１！"));
        Assert.Equal(user, test.Wait(test.Backend.Authentication.SignInWithPassword("ken@example.org", "horse 1!")));

        // As an older version stored it.
        test.Execute($"UPDATE node SET value = json_set(value, '$.password', '{Passwords.Hash("ｈｏｒｓｅ")}') WHERE path = 'Accounts/{user.Uid}'");
        Assert.Equal(user, test.Wait(test.Backend.Authentication.SignInWithPassword("ken@example.org", "ｈｏｒｓｅ")));
    }
}
