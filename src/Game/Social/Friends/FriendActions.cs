namespace Quorvane.Social;

/// <summary>Friend actions that several screens share. Each reports its outcome.</summary>
internal static class FriendActions
{
    public static async Task Request(FriendManager friends, string id)
    {
        var result = await friends.RequestAsync(id);
        if (result.IsSuccess)
            UIManager.Instance.PopToastMessage(result.Data?.Mutual is true
                ? Lang.K.main_popup_friend_toast_now_friend
                : Lang.K.main_popup_friend_toast_request_complete);
        else
            FriendUIText.ToastError(result.Error);
    }

    public static async Task Delete(FriendManager friends, string id)
    {
        var result = await friends.DeleteAsync([id]);
        if (result.IsSuccess)
            UIManager.Instance.PopToastMessage(Lang.K.main_popup_friend_toast_deleted);
        else
            FriendUIText.ToastError(result.Error);
    }
}
