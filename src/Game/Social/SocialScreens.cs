namespace Quorvane.Social;

internal sealed class SocialScreens : ScreenList
{
    public override void AddTo(ScreenMap screens)
    {
        screens.Add(PopupType.Popup_SettingPortrait, static () => new PopupSettingPortrait(Get<PortraitManager>(), Main.Instance.Find<NetworkManager>()));
        screens.Add(PopupType.Popup_UserInfo, static () => new PopupUserInfo(Get<FriendManager>()));
        screens.Add(PopupType.Popup_Friends, static () => new PopupFriends(Get<FriendManager>()));
        screens.Add(PopupType.Popup_Ranking, static () =>
            new PopupRanking(Get<HonorManager>(), Get<StageManager>(), Get<ChallengeModeManager>(), Main.Instance.Find<NetworkManager>()));
        screens.Add(PopupType.Popup_AchievedRank, static () => new PopupAchievedRank(Get<HonorManager>()));
    }
}
