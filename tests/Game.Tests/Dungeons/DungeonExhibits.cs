using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Dungeons;

public sealed class DungeonList : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Press("btnDungeon");
}

/// <summary>Only the first is unlocked.</summary>
public sealed class DungeonListOfABeginner : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        (Main.Instance.Get<StageManager>().Record!.Chapter, Main.Instance.Get<StageManager>().Record!.Wave) = (4, 2);
        screens.Press("btnDungeon");
    }
}

public sealed class DungeonInfo : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        Main.Instance.Get<StageManager>().SetHighestStage(BattleContents.Arsenal, 4, 0);
        screens.Pop<PopupDungeonInfo>(static popup => popup.SetUI(BattleContents.Arsenal));
    }
}

public sealed class DungeonWithoutTickets : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var items = Main.Instance.Get<ItemManager>();
        items.Use(CurrencyType.GoldTempleTicket, items.Get(CurrencyType.GoldTempleTicket), ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.None);
        screens.Pop<PopupDungeonInfo>(static popup => popup.SetUI(BattleContents.GoldTemple));
    }
}

public sealed class DungeonSweep : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        Main.Instance.Get<StageManager>().SetHighestStage(BattleContents.Catacomb, 5, 0);
        screens.Pop<PopupClearDungeonInfo>(static popup => popup.SetUI(BattleContents.Catacomb));
    }
}

public sealed class MineEntry : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupClearDungeonInfo>(static popup => popup.SetUI(BattleContents.Mine));
}

public sealed class GoldTempleFight : IScreenExhibit
{
    public void Open(UIManager screens) => DungeonFight.Open(BattleContents.GoldTemple, 25);
}

public sealed class ArsenalFight : IScreenExhibit
{
    public void Open(UIManager screens) => DungeonFight.Open(BattleContents.Arsenal, 6);
}

public sealed class CatacombFight : IScreenExhibit
{
    public void Open(UIManager screens) => DungeonFight.Open(BattleContents.Catacomb, 4);
}

public sealed class MineFight : IScreenExhibit
{
    public void Open(UIManager screens) => DungeonFight.Open(BattleContents.Mine, 10);
}

public sealed class TrainingIslandInfo : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        Main.Instance.Get<StageManager>().SetHighestStage(BattleContents.TrainingIsland, 16, 0);
        screens.Pop<PopupDungeonInfo>(static popup => popup.SetUI(BattleContents.TrainingIsland));
    }
}

public sealed class TrainingIslandFight : IScreenExhibit
{
    public void Open(UIManager screens) => DungeonFight.Open(BattleContents.TrainingIsland, 22, level: 0);
}

internal static class DungeonFight
{
    /// <summary>Fights for some seconds at a level the sample hero can't finish; choices are automatic.</summary>
    public static void Open(BattleContents dungeon, float seconds, int level = 12)
    {
        GameManager.Instance!.SetGame(dungeon, level);
        var (battle, world) = (BattleManager.Instance!, Session.Current.World);
        for (var left = seconds; left > 0; left -= 1f / 50)
        {
            battle.Player!.Stats.CurrentHp = battle.Player.Stats.GetStat(StatType.Hp);
            if (battle.Choices.Current is { } choice)
            {
                UIManager.Instance.CloseAllPopup();
                choice.Decide();
                choice.Close();
            }
            world.Step(1f / 50);
        }
    }
}
