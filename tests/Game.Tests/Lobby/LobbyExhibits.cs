using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Lobby;

public sealed class TheLobby : IScreenExhibit
{
    public void Open(UIManager screens) => screens.GoPanel(PanelType.Panel_Main);
}

public sealed class LobbyWithEverythingOpen : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        SubscribeData.ContentsLocks.Value = null;
        Main.Instance.Get<HiddenBoxManager>().GetHiddenBox(0);
    }
}

public sealed class BuyEnergy : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupBuyEnergy>();
}

public sealed class IdleRewardsToTake : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        Main.Instance.Get<StageManager>().SetStageFastClearTime(TimeUtils.GetCurrentTime() - 5 * TimeUtils.OneHourMillisecond);
        screens.Pop<PopupIdleRewards>();
    }
}

public sealed class FastBattle : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupSweep>();
}

public sealed class ChapterRewards : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupChapterReward>();
}

/// <summary>Little is unlocked, and the next goal has its own card.</summary>
public sealed class LobbyOfABeginner : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var record = Main.Instance.Get<StageManager>().Record!;
        (record.Chapter, record.Wave, record.LatestChapterReward, record.TotalDamage) = (3, 12, 6, 999_900_000_000);
        screens.GoPanel(PanelType.Panel_Main);
    }
}

public sealed class LobbyAfterTheLastChapter : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var stages = Main.Instance.Get<StageManager>();
        var last = stages.Definitions.MainStageData.Count - 1;
        (stages.Record!.Chapter, stages.Record.Wave, stages.Record.ClearAllChapter) = (last, stages.Definitions.GetChapterWaveCount(last), true);
        stages.CheckBadge();
    }
}

public sealed class FirstUpgrade : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var (stages, upgrades) = (Main.Instance.Get<StageManager>(), Main.Instance.Get<UpgradeManager>());
        (stages.Record!.Chapter, stages.Record.Wave, stages.Record.LatestChapterReward, stages.Record.TotalDamage) = (0, 3, 0, 1240);
        stages.CheckBadge();
        upgrades.InitSaveData(new SaveData { PlayData = new PlayData() }, new StatData());
        Main.Instance.Get<SaveManager>().GetSaveData().PlayDataExt!.Tutorial!.Progress = 1;
    }
}

/// <summary>The first hint of all.</summary>
public class FirstReward : IScreenExhibit
{
    public virtual void Open(UIManager screens)
    {
        var stages = Main.Instance.Get<StageManager>();
        (stages.Record!.Chapter, stages.Record.Wave, stages.Record.LatestChapterReward, stages.Record.TotalDamage) = (1, 0, 0, 0);
        stages.CheckBadge();
        Main.Instance.Get<SaveManager>().GetSaveData().PlayDataExt!.Tutorial!.Progress = 0;
        screens.GoPanel(PanelType.Panel_Main);
    }
}

/// <summary>And the second, where it led.</summary>
public sealed class FirstRewardToTake : FirstReward
{
    public override void Open(UIManager screens)
    {
        base.Open(screens);
        screens.Pop(PopupType.Popup_ChapterReward);
    }
}

public sealed class SomethingNew : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupContentOpen>(static popup => popup.SetData(ViewLocale.DungeonMine));
}

public sealed class AdviceAfterADefeat : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_FailGuide);
}
