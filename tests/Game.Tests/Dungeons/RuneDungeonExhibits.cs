using Quorvane.Tests.Social;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Dungeons;

/// <summary>In the middle of a week, with rivals on the board.</summary>
public sealed class RuneDungeonPanel : IScreenExhibit
{
    public void Open(UIManager screens) => Open(screens, 73_400_000);

    internal static void Unlock() => Main.Instance.Get<StageManager>().SetHighestStage(BattleContents.MainStage, 21, 0);

    internal static void Open(UIManager screens, long damage)
    {
        Unlock();
        if (damage > 0)
            Main.Instance.Get<RuneDungeonManager>().ReportBattleResult(damage, 7);
        screens.Press("btnDungeon", "btnDungeonRune");
    }
}

public sealed class RuneDungeonAtFirst : IScreenExhibit
{
    public void Open(UIManager screens) => RuneDungeonPanel.Open(screens, 0);
}

public sealed class RuneDungeonRanks : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var board = SampleBoards.Create(RankType.RuneDungeon,
            static rank => new BigNumber(2e12 * Math.Pow(0.5, rank)).ToLongScore(), new BigNumber(73_400_000).ToLongScore());
        screens.Pop<PopupContentRanking>(popup => popup.InitRank(board, RuneDungeonQuestTable.RankRewards));
    }
}

public sealed class RuneDungeonRankRewards : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        screens.Pop<PopupContentRanking>(static popup =>
            popup.InitRank(new Leaderboard(null, RankType.RuneDungeon, static () => 0), RuneDungeonQuestTable.RankRewards));
        screens.Root.Tree!.Press("tabRankReward");
    }
}

public sealed class RuneDungeonQuests : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var dungeon = Main.Instance.Get<RuneDungeonManager>();
        RuneDungeonPanel.Unlock();
        dungeon.ReportBattleResult(73_400_000, 7);
        screens.Pop<PopupContentQuest>(popup => popup.InitQuest(ViewLocale.DungeonRune, dungeon));
    }
}

public sealed class RuneShop : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupContentShop>(static popup => popup.GoTo(ViewLocale.DungeonRune));
}

public sealed class RuneFight : IScreenExhibit
{
    public void Open(UIManager screens) => DungeonFight.Open(BattleContents.Rune, 40, level: 0);
}

public sealed class RuneFightEnds : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        DungeonFight.Open(BattleContents.Rune, 10, level: 0);
        BattleManager.Instance!.BattleRemainTime = 4.5f;
    }
}
