namespace Quorvane.Registry;

/// <summary>Lets the player write to the support team.</summary>
public static class ContactEmail
{
    private const string Rule = "-----------------------------";

    /// <summary>Where players may write to, a setting of the program; empty where nobody answers.</summary>
    public static string Address => AppContext.GetData("Quorvane.SupportAddress") as string ?? "";

    /// <summary>A text that also asks the player to write, where somebody answers.</summary>
    public static string Invite(string text, string invitation) => Address.Length > 0 ? $"{text}\n{invitation}" : text;

    /// <summary>Opens a mail that already says who writes and with what.</summary>
    public static void Contact() => Device.LinkOpener?.Invoke(Link());

    public static Uri Link()
    {
        var subject = Lang.GetStringFromKey("main_contact_title");
        var body = Lang.GetStringFromKey("main_contact_body") + Information();
        return new Uri($"mailto:{Address}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(body)}");
    }

    private static string Information() => string.Join("\r\n",
        "", Rule,
        "# Information",
        $"UID : {FunctionManager.GetUserId()}",
        $"UserKey : {FunctionManager.GetUserIndex()}",
        $"UserNumberId : {FunctionManager.GetUserNumberId()}",
        $"Version: {VersionUtils.GetDisplayVersion()}",
        $"Platform: {Device.Platform}",
        $"OS: {Device.System}",
        $"Device: {Device.Model}",
        FormattableString.Invariant($"Time: {Session.Current.World.Clock.GetLocalNow():yyyy-MM-dd HH:mm:ss zzz}"),
        Rule);
}
