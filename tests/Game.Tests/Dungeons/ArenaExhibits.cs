using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Dungeons;

/// <summary>An arena match after that many seconds, with both heroes steered by the game.</summary>
public abstract class ArenaMatch(float seconds) : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var arena = Main.Instance.Get<PvpManager>();
        arena.Record.MyRating = 1695;
        Main.Instance.Get<PortraitManager>().GrantPvpTierPortraits(PvpTierTable.GetTier(arena.Record.MyRating));
        var rival = new RankData { numberId = -13, name = Knights.NameOf(-13), score = 1730 };
        arena.SetOpponent(rival, arena.GetSnapshot(rival).GetAwaiter().GetResult()!);
        GameManager.Instance!.SetGame(BattleContents.PVP, 0);
        var battle = (PvpBattleManager)BattleManager.Instance!;
        battle.Player!.Object.Add(new PvpPlayerAI(battle.Player, battle.EnemyPlayer!));
        for (var left = seconds; left > 0 && battle.Result is null; left -= 1f / 50)
            Session.Current.World.Step(1f / 50);
    }
}

public sealed class ArenaRivals() : ArenaMatch(0.1f);

public sealed class ArenaCountdown() : ArenaMatch(2.5f);

public sealed class ArenaFight() : ArenaMatch(8);

public sealed class ArenaResult() : ArenaMatch(200);

/// <summary>The arena with a board, on which the player stands in the middle.</summary>
public sealed class ArenaPanel : IScreenExhibit
{
    public void Open(UIManager screens) => Open(screens, 1720);

    internal static void Open(UIManager screens, int rating)
    {
        var arena = Main.Instance.Get<PvpManager>();
        arena.Record.MyRating = rating;
        arena.RankingCache.SetRankings([.. Enumerable.Range(1, 100)
            .Select(static rank => new RankData { numberId = -rank, name = Knights.NameOf(-rank), score = 3480 - 22 * rank })]);
        SubscribeData.PvpCanBattle.Value = true;
        screens.Press("btnDungeon", "btnDungeonPVP");
    }
}

public sealed class ArenaWithoutTickets : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var items = Main.Instance.Get<ItemManager>();
        items.Use(CurrencyType.PvpTicket, items.Get(CurrencyType.PvpTicket), ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.None);
        ArenaPanel.Open(screens, 3010);
    }
}

public sealed class ArenaOpponents : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        ArenaPanel.Open(screens, 1720);
        screens.Pop(PopupType.Popup_Pvp_Select);
    }
}

public sealed class ArenaRecord : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        for (var match = 1; match < 9; match++)
            Main.Instance.Get<PvpManager>().Record.MatchLogs!.Add(new PvpMatchRecord
            {
                opponentId = -match,
                name = Knights.NameOf(-match),
                isWin = match % 3 > 0,
                rate = match % 3 > 0 ? 8 : -10,
                time = 1_790_000_000_000 + match * 7_000_000,
            });
        screens.Pop(PopupType.Popup_Pvp_Record);
    }
}

public sealed class ArenaFirstRecord : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_Pvp_Record);
}

public sealed class ArenaRewards : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupPvpRewardList>(static popup => popup.Set(1720, 37));
}

public sealed class ArenaShop : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_Content_Shop);
}
