namespace Quorvane.Events;

/// <summary>What the screens of all events have in common.</summary>
internal static class EventWidgets
{
    public const float Inner = 824;

    private const float BannerHeight = 232;

    public static Label RemainTime(Func<EventWindow> window) =>
        Label("txtRemainTime", () => window().GetRemainSeconds(), EventWindow.GetRemainText);

    /// <summary>The event's picture with a few words and the time that is left.</summary>
    public static Node Banner(Func<EventInstance> instance, Label words) => Group(
        new Image().Filling().Bound(instance, static (picture, now) => picture.Sprite = now.GetBannerImage()),
        Column(
            words.Outlined().Left(),
            Label("txtPeriod", () => (instance().Window, Lang.OnLanguageChange.CurrentValue), static now => now.Window.GetPeriodText()).Sized(28).Outlined().Left(),
            RemainTime(() => instance().Window).Outlined().Left().ShownWhile(() => !instance().Window.IsWaitingToOpen))
            .Spaced(8).Across(Side.Stretch).Wide(430).Pinned(0, 0.5f, 36)).Sized(Inner, BannerHeight);

    /// <summary>Rewards side by side.</summary>
    public static Flow Rewards(Func<IReadOnlyList<ItemBase>> rewards, float size) =>
        Row().Spaced(14).Along(Side.Start).Each(rewards, reward => ItemCell(reward, size));
}
