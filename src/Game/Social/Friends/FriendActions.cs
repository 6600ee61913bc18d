namespace Quorvane.Social;

/// <summary>Friend actions that several screens share. Each reports its outcome.</summary>
internal static class FriendActions
{
    public static async Task Request(FriendManager friends, string id)
    {
        var answer = await friends.RequestAsync(id);
        if (answer.IsSuccess)
            UIManager.Instance.PopToastMessage(answer.Data?.Mutual is true ? Lang.K.main_popup_friend_toast_now_friend : Lang.K.main_popup_friend_toast_request_complete);
        else
            FriendUIText.ToastError(answer.Error);
    }

    public static async Task Delete(FriendManager friends, string id)
    {
        var answer = await friends.DeleteAsync([id]);
        if (answer.IsSuccess)
            UIManager.Instance.PopToastMessage(Lang.K.main_popup_friend_toast_deleted);
        else
            FriendUIText.ToastError(answer.Error);
    }
}
