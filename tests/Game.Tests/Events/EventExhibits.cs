using Quorvane.Tests.Social;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Events;

public sealed class RushEvents : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        SampleEvents.Run();
        screens.Pop<PopupRushEventList>();
    }
}

/// <summary>The mine's rush event is on, but the player can't enter the mine yet.</summary>
public sealed class RushOutOfReach : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        SampleEvents.Run();
        SubscribeData.EventMap.Value!["RushMine"].Start = 1;
        Main.Instance.Get<StageManager>().Record!.Chapter = 5;
        SubscribeData.EventMap.OnNext(SubscribeData.EventMap.Value);
        screens.Pop<PopupRushEventList>();
    }
}

public abstract class RushExhibit(string tab) : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        SampleEvents.Run();
        Main.Instance.Get<QuestManager>().UpdateProgress(QuestType.RushEnergy, 1250);
        var rush = Main.Instance.Get<RushEventManager>().GetEventData(MainEventType.RushEnergy)!;
        rush.GetContent<EventStepQuestHandler>()!.ClaimReward(0);
        screens.Pop<PopupRushEvent>(popup => popup.SetEventData(rush));
        screens.Root.Tree!.Refresh();
        screens.Root.Tree.Press(tab);
    }
}

public sealed class RushSteps() : RushExhibit("tabQuest");

public sealed class RushRankRewards() : RushExhibit("tabRankReward");

public sealed class RushBoard() : RushExhibit("tabLeaderBoard");

public sealed class RushOffers() : RushExhibit("tabPackage");

public sealed class RushShop : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupRushShop>();
}

public abstract class FestivalExhibit(string tab) : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        SampleEvents.Run();
        SampleEvents.Give(EventCurrencyType.ChuseokPassPoint, 235);
        SampleEvents.Give(EventCurrencyType.ChuseokSongpyeon, 480);
        Main.Instance.Get<QuestManager>().UpdateProgress(QuestType.UseEnergy, 46);
        Main.Instance.Get<QuestManager>().UpdateProgress(QuestType.PlayMainGame, 2);
        screens.Pop(PopupType.Popup_Event);
        screens.Root.Tree!.Refresh();
        screens.Root.Tree.Press(tab);
    }
}

public sealed class FestivalQuests() : FestivalExhibit("tabQuest");

public sealed class FestivalPass() : FestivalExhibit("tabPass");

public sealed class FestivalOffers() : FestivalExhibit("tabPackage");

public sealed class FestivalShop() : FestivalExhibit("tabShop");

public sealed class FestivalField : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        SampleEvents.Run();
        var harvest = Main.Instance.Get<EventManager>().GetEventData(MainEventType.Chuseok2026)!.GetContent<Harvest2048Content>()!;
        SampleEvents.Give(EventCurrencyType.ChuseokHarvestCrop, 45);
        harvest.TryUnlock(1);
        harvest.TryUnlock(2);
        int[] values = [2, 4, 8, 0, 16, 32, 64, 0, 128, 256, 512];
        var cells = (List<int>)harvest.Board.Cells;
        for (int cell = 0, next = 0; cell < cells.Count && next < values.Length; cell++)
        {
            if (harvest.Board.IsUnlocked(cell))
                cells[cell] = values[next++];
        }
        harvest.TryMove(HarvestDirection.Left, out _, out _);
        screens.Pop(PopupType.Popup_Event);
    }
}

/// <summary>All of the day's charges are used, those for ads included.</summary>
public sealed class FieldWithoutCharges : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        SampleEvents.Run();
        var harvest = Main.Instance.Get<EventManager>().GetEventData(MainEventType.Chuseok2026)!.GetContent<Harvest2048Content>()!;
        while (harvest.GrantAdCharge())
            continue;
        Main.Instance.Get<ItemManager>().Use(harvest.Charge, harvest.Charges, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        screens.Pop(PopupType.Popup_Event);
    }
}

public sealed class BlackjackTable : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        SampleEvents.Run();
        Main.Instance.Get<EventManager>().GetEventData(MainEventType.MinigameDiceBlackjack)!.GetContent<DiceBlackjackContent>()!.Track.AddPoints(800);
        screens.Pop<PopupBlackjack>();
    }
}

/// <summary>A round left unfinished.</summary>
public sealed class BlackjackRound : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        SampleEvents.Run();
        var blackjack = Main.Instance.Get<EventManager>().GetEventData(MainEventType.MinigameDiceBlackjack)!.GetContent<DiceBlackjackContent>()!;
        blackjack.Game.Restore(new DiceBlackjackSaveData { RoundActive = true, RoundBet = 3, RoundPlayerTotal = 17, RollCount = 2 });
        screens.Pop<PopupBlackjack>();
    }
}

public sealed class BlackjackRewards : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        SampleEvents.Run();
        var track = Main.Instance.Get<EventManager>().GetEventData(MainEventType.MinigameDiceBlackjack)!.GetContent<DiceBlackjackContent>()!.Track;
        track.AddPoints(800);
        screens.Pop<PopupBlackjackRewardInfo>(popup => popup.SetRewardTrack(track));
    }
}

public sealed class BlackjackTickets : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        SampleEvents.Run();
        screens.Pop<PopupBlackjack>();
        screens.Root.Tree!.Refresh();
        screens.Root.Tree.Press("tickets");
    }
}

/// <summary>An event that the calendar doesn't have yet.</summary>
public sealed class HarvestOfItsOwn : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var harvest = SampleEvents.RunHarvest();
        SampleEvents.Give(EventCurrencyType.Harvest2048Crop, 45);
        var content = harvest.GetContent<Harvest2048Content>()!;
        for (var tile = 0; tile < 6; tile++)
            content.SpawnTile();
        screens.Pop(new PopupHarvest2048(harvest));
    }
}

public sealed class HarvestRanking : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupEventRanking>(static popup =>
        popup.SetBoard(SampleBoards.Create(RankType.Harvest2048, static rank => 9000 - 600 * rank, 4820)));
}
