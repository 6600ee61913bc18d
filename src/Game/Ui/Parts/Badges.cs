namespace Quorvane.Ui;

/// <summary>For example <c>Badged(Badges.Has&lt;MailManager&gt;)</c>.</summary>
public static class Badges
{
    /// <summary>Whether the service has something new or free.</summary>
    public static bool Has<T>() where T : class, IBadgeHandler => Main.Instance.Get<T>().OnIsBadge.CurrentValue;
}
