/*
 * Registers the content ranking popup, made when its factory runs.
 */
namespace Quorvane.Contents;

internal sealed class RuneDungeonScreens : IScreenList
{
    public void AddTo(ScreenMap screens) => screens.Add(PopupType.Popup_Content_Ranking, static () => new PopupContentRanking());
}
