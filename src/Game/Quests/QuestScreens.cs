namespace Quorvane.Quests;

internal sealed class QuestScreens : ScreenList
{
    public override void AddTo(ScreenMap screens)
    {
        screens.Add(PopupType.Popup_Mail, static () => new PopupMail(Get<MailManager>()));
        screens.Add(PopupType.Popup_MailDetail, static () => new PopupMailDetail(Get<MailManager>()));
        screens.Add(PopupType.Popup_Quest, static () =>
            new PopupQuest(Get<DailyQuestManager>(), Get<RepeatQuestManager>(), Get<IContentLockManager>(), Get<INavigationManager>()));
        screens.Add(PopupType.Popup_7DayLogin, static () => new Popup7DayLogin(Get<CheckIn7EventManager>()));
        screens.Add(PopupType.Popup_7DayQuest, static () => new Popup7DayQuest(Get<Quest7DaysEventManager>(), Get<INavigationManager>()));
        screens.Add(PopupType.Popup_Content_Quest, static () => new PopupContentQuest());
    }
}
