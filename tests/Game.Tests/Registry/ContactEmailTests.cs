namespace Quorvane.Tests.Registry;

public class ContactEmailTests
{
    [Fact]
    public void The_mail_says_who_writes_from_where()
    {
        using var session = new Session(new World());
        FunctionManager.SetSubUser(new SubUserInfo { userIndex = 2, numberId = 100_000_007 });

        var link = ContactEmail.CreateLink().OriginalString;

        Assert.StartsWith("mailto:", link);
        Assert.DoesNotContain(" ", link);
        Assert.Contains("\r\nUserKey : 2\r\nUserNumberId : 100000007\r\n", Uri.UnescapeDataString(link));
    }
}
