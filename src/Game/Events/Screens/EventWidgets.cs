namespace Quorvane.Events;

internal static class EventWidgets
{
    private const float BannerHeight = 232;

    public static Label RemainTime(Func<EventPeriod> period) =>
        Label("txtRemainTime", () => period().GetRemainSeconds(), EventPeriod.GetRemainText);

    /// <summary>The event's picture with a caption and the time left.</summary>
    public static Node Banner(Func<EventInstance> instance, Label caption) => Group(
        new Image().Filling().Bound(instance, static (picture, current) => picture.Sprite = current.GetBannerImage()),
        new Box(Palette.Scrim.WithAlpha(153), 24).Filling().ShownWhile(() => instance().IsUpcoming),
        Column(
            caption.Outlined().Left(),
            Label("txtPeriod", () => instance().Period, static period => period.GetPeriodText()).Sized(28).Outlined().Left(),
            RemainTime(() => instance().Period).Outlined().Left().ShownWhile(() => !instance().IsUpcoming),
            Row(
                Icon("ui_lock", 44),
                Label("txtLock", () => (instance(), instance().Period.GetSecondsToOpening()), static state => GetLockText(state.Item1))
                    .Outlined().Left().Sharing())
                .Spaced(12).ShownWhile(() => instance().IsUpcoming))
            .Spaced(8).Across(Align.Stretch).Wide(430).Pinned(0, 0.5f, 36)).Sized(InnerWidth, BannerHeight);

    /// <summary>When a closed event opens, or how to unlock it.</summary>
    public static string GetLockText(EventInstance instance) => instance.Period.IsWaitingToOpen
        ? Lang.K.main_item_rushevent_banner_open_after_short(TimeUtils.ConvertTimeString(seconds: instance.Period.GetSecondsToOpening()))
        : instance.Lock?.GetLockDescription() ?? "";
}
