namespace Quorvane.Registry;

/// <summary>Lets the player write to the support team.</summary>
public static class ContactEmail
{
    private const string Separator = "-----------------------------";

    /// <summary>The support address, a build setting; empty if there is no support.</summary>
    public static string Address => AppContext.GetData("Quorvane.SupportAddress") as string ?? "";

    /// <summary>Appends the invitation to write if there is a support address.</summary>
    public static string AppendInvitation(string text, string invitation) => Address.Length > 0 ? $"{text}\n{invitation}" : text;

    /// <summary>Opens a mail prefilled with account and system details.</summary>
    public static void Contact() => Machine.LinkOpener?.Invoke(CreateLink());

    public static Uri CreateLink()
    {
        var subject = Lang.GetStringFromKey("main_contact_title");
        var body = Lang.GetStringFromKey("main_contact_body") + FormatDetails();
        return new Uri($"mailto:{Address}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(body)}");
    }

    private static string FormatDetails() => string.Join("\r\n",
        "", Separator,
        "# Information",
        $"UID : {FunctionManager.GetUserId()}",
        $"UserKey : {FunctionManager.GetUserIndex()}",
        $"UserNumberId : {FunctionManager.GetUserNumberId()}",
        $"Version: {VersionUtils.GetDisplayVersion()}",
        $"Platform: {Machine.Platform}",
        $"OS: {Machine.System}",
        $"Device: {Machine.Model}",
        FormattableString.Invariant($"Time: {Session.Current.World.Clock.GetLocalNow():yyyy-MM-dd HH:mm:ss zzz}"),
        Separator);
}
