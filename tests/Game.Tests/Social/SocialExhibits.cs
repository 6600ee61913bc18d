using Quorvane.Social;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Social;

public sealed class PortraitParts : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_SettingPortrait);
}

public sealed class PortraitFrames : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        screens.Pop(PopupType.Popup_SettingPortrait);
        screens.Root.Tree!.Press("tabFrame");
    }
}

public sealed class ProfileOfAKnight : IScreenExhibit
{
    public void Open(UIManager screens) => UserInfoPopupPresenter.Show(new RankData { numberId = -41, name = Knights.NameOf(-41), score = 1900 });
}

public sealed class OwnProfile : IScreenExhibit
{
    public void Open(UIManager screens) => UserInfoPopupPresenter.Show(Main.Instance.Get<SaveManager>()!.GetUserSimpleData()!);
}

public sealed class EmptyRanking : IScreenExhibit
{
    public void Open(UIManager screens) => PopupRanking.Show(RankType.Stage);
}

/// <summary>The player among the knights of the stage board.</summary>
public sealed class StageRanking : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var top = new PvpRankingCache(static _ => Task.FromResult<List<RankData>>([]));
        top.Keep([.. Enumerable.Range(1, Knights.Count).Select(static knight => new RankData { numberId = -knight, name = Knights.NameOf(-knight), score = 7 * knight }).Reverse()]);
        var board = new Leaderboard(RankType.Stage, top, static () => new RankData { numberId = 7, name = "Bramblefoot", score = 354 });
        board.Load();
        screens.Root.Add(new RankingBoard(() => board, 900).OnPanel().Sized(940, 1400).Centred().Ordered(Layers.Bars + 1));
    }
}
