namespace Quorvane.Events;

/// <summary>What the screens of all events have in common.</summary>
internal static class EventWidgets
{
    private const float BannerHeight = 232;

    public static Label RemainTime(Func<EventWindow> window) =>
        Label("txtRemainTime", () => window().GetRemainSeconds(), EventWindow.GetRemainText);

    /// <summary>The event's picture with a few words and the time that is left.</summary>
    public static Node Banner(Func<EventInstance> instance, Label words) => Group(
        new Image().Filling().Bound(instance, static (picture, now) => picture.Sprite = now.GetBannerImage()),
        Column(
            words.Outlined().Left(),
            Label("txtPeriod", () => instance().Window, static window => window.GetPeriodText()).Sized(28).Outlined().Left(),
            RemainTime(() => instance().Window).Outlined().Left().ShownWhile(() => !instance().Window.IsWaitingToOpen))
            .Spaced(8).Across(Side.Stretch).Wide(430).Pinned(0, 0.5f, 36)).Sized(Inner, BannerHeight);
}
