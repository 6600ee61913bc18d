namespace Quorvane.Social;

/// <summary>Texts for last seen, time left and errors.</summary>
public static class FriendUIText
{
    /// <summary>Labels watch this, so that their texts are rebuilt once a minute at most.</summary>
    public static long CurrentMinute => TimeUtils.GetCurrentTime() / TimeUtils.OneMinuteMillisecond;

    public static string LastConnect(long unixMs) => unixMs <= 0 ? "" : (TimeUtils.GetCurrentTime() - unixMs) switch
    {
        < TimeUtils.OneMinuteMillisecond => Lang.K.main_item_friend_txt_connect_just,
        < TimeUtils.OneHourMillisecond and var elapsed => Lang.K.main_item_friend_txt_connect_minute(elapsed / TimeUtils.OneMinuteMillisecond),
        < TimeUtils.OneDayMillisecond and var elapsed => Lang.K.main_item_friend_txt_connect_hour(elapsed / TimeUtils.OneHourMillisecond),
        var elapsed => Lang.K.main_item_friend_txt_connect_day(elapsed / TimeUtils.OneDayMillisecond),
    };

    /// <summary>Days until a request expires, rounded up.</summary>
    public static string RequestRemain(long requestedAtMs)
    {
        if (requestedAtMs <= 0)
            return "";
        var remaining = requestedAtMs + (FriendManager.RequestExpiryDays + 1) * TimeUtils.OneDayMillisecond - 1 - TimeUtils.GetCurrentTime();
        return Lang.K.main_popup_friend_txt_request_remainday(Math.Max(1, remaining / TimeUtils.OneDayMillisecond));
    }

    public static string ErrorMessage(FriendError error) => error switch
    {
        FriendError.InvalidTarget => Lang.K.main_popup_friend_toast_invalid_target,
        FriendError.AlreadyFriend => Lang.K.main_popup_friend_toast_already_friend,
        FriendError.FriendListFull => Lang.K.main_popup_friend_toast_friend_list_full,
        FriendError.TargetFriendListFull => Lang.K.main_popup_friend_toast_target_friend_list_full,
        FriendError.NoFriendToSend => Lang.K.main_popup_friend_toast_send_limit,
        _ => Lang.K.main_popup_friend_toast_error,
    };

    public static void ToastError(FriendError error) => UIManager.Instance.PopToastMessage(ErrorMessage(error));
}
