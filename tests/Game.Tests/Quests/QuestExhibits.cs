using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Quests;

public sealed class Mailbox : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupMail>();
}

public sealed class EmptyMailbox : IScreenExhibit
{
    public void Open(UIManager screens) =>
        screens.Pop(new PopupMail(Injector.Create<MailManager>(new MailStub())));
}

public sealed class MailToTake : IScreenExhibit
{
    public void Open(UIManager screens) =>
        screens.Pop<PopupMailDetail>(static popup => popup.SetData(new ItemMail(Main.Instance.Get<MailManager>().FindMail("feast")!, false)));
}

public sealed class DailyQuests : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        SampleQuests.PlayADay();
        screens.Pop<PopupQuest>();
    }
}

public sealed class RepeatQuests : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        SampleQuests.PlayADay();
        screens.Pop<PopupQuest>();
        screens.Root.Tree!.Refresh();
        screens.Root.Tree.Press("tabRepeat");
    }
}

public sealed class SevenDayCheckIn : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        SampleQuests.PlayUntilDay(3);
        Main.Instance.Get<CheckIn7EventManager>().ObtainRewards(1);
        SampleQuests.PlayUntilDay(5);
        screens.Pop<Popup7DayLogin>();
    }
}

public sealed class SevenDayQuests : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        SampleQuests.PlayUntilDay(4);
        SampleQuests.PlayADay();
        Main.Instance.Get<Quest7DaysEventManager>().ObtainDayQuests(2);
        screens.Pop<Popup7DayQuest>();
    }
}

public sealed class QuestsOfAContent : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupContentQuest>(static popup => popup.InitQuest(ViewLocale.DungeonRune, new SampleContent()));
}
