using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Progression;

public abstract class RunePage(string tab) : IScreenExhibit
{
    public virtual void Open(UIManager screens)
    {
        Main.Instance.Get<SaveManager>().GetSaveData().PlayData!.Stage!.Chapter = 24;
        Main.Instance.Get<INavigationManager>().NavigateTo(ViewLocale.CharacterRune);
        screens.Root.Tree!.Press(tab);
    }
}

public sealed class RuneDig() : RunePage("tabSummon")
{
    public override void Open(UIManager screens)
    {
        var board = Main.Instance.Get<SaveManager>().GetSaveData().PlayData!.RuneExcavation!;
        board.SetSequence([.. new[] { 1, 0, 2, 1, 2, 0, 0, 0, 0 }.Select(static tile => (RuneExcavationTileType)tile)]);
        board.InitOpenedCells(9);
        (board.OpenedCount, board.Multiply) = (5, 5);
        for (var step = 0; step < 5; step++)
            board.SetOpenedCell(step, step * 2);
        base.Open(screens);
    }
}

public sealed class RuneDigToBegin() : RunePage("tabSummon");

public sealed class RunesOwned() : RunePage("tabOwned");

public sealed class RunesToCraft() : RunePage("tabCraft");

public sealed class RuneOfTitan : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupRuneInfo>(static popup => popup.SetData(Main.Instance.Get<RuneManager>().GetRune(RuneKey.Titan)!, false));
}

public sealed class RunesToChooseFrom : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupSelectItem>(static popup => popup.SetData(CurrencyType.RuneSelectBox_A));
}

public sealed class RunesWorn : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_RuneStatus);
}

public sealed class RuneChances : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_RuneChanceInfo);
}
