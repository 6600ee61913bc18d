namespace Quorvane.Social;

/// <summary>Opens the profiles of players and knights.</summary>
public static class UserInfoPopupPresenter
{
    public static void Show(UserSimpleData data) => UIManager.Instance.Pop<PopupUserInfo>(popup => popup.SetData(data));

    public static async void Show(long userId)
    {
        if (Knights.IsKnight(userId))
        {
            Show(KnightProfile.Of(userId, Main.Instance.Get<StageManager>()));
            return;
        }
        var data = await UIManager.Instance.Load(() => Find(userId));
        if (data is null)
            UIManager.Instance.PopToastMessage(Lang.K.main_popup_userinfo_toast_load_failure);
        else
            Show(data);
    }

    /// <summary>The player's own data is newer here than on the backend.</summary>
    private static async Task<UserSimpleData?> Find(long userId)
    {
        if (Main.Instance.Find<NetworkManager>() is not { } network || userId == network.GetUserNumberId())
            return Main.Instance.Get<SaveManager>().GetUserSimpleData();
        try
        {
            return await network.DocumentManager.GetUserSimpleData(userId);
        }
        catch (BackendException exception)
        {
            Log.Error($"[UserInfo] Player {userId} can't be read: {exception.Message}");
            return null;
        }
    }
}
