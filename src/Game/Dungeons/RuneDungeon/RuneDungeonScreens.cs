namespace Quorvane.Dungeons;

internal sealed class RuneDungeonScreens : ScreenList
{
    public override void AddTo(ScreenMap screens) => screens.Add(PopupType.Popup_Content_Ranking, static () => new PopupContentRanking());
}
