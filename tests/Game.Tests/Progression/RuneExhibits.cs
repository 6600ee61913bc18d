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

public sealed class RuneDigBegun() : RunePage("tabSummon")
{
    public override void Open(UIManager screens)
    {
        Main.Instance.Get<RuneExcavationManager>().StartExcavation(5);
        base.Open(screens);
    }
}

public sealed class RunesOwned() : RunePage("tabOwned");

/// <summary>The rune is chosen, its slot isn't.</summary>
public sealed class RuneToPlace() : RunePage("tabOwned")
{
    public override void Open(UIManager screens)
    {
        base.Open(screens);
        screens.Root.Tree!.Refresh();
        screens.Root.Tree.Find<Scroll>("grid").All().OfType<UIButton>()
            .First(static cell => cell.All().OfType<Image>().All(static image => image is not { Sprite: "ui_check", IsShown: true })).Press();
        screens.Press("PopupRuneInfo/btnEquip");
    }
}

public sealed class RunesToCraft() : RunePage("tabCraft");

public sealed class RuneOfTitan : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupRuneInfo>(static popup => popup.SetData(Main.Instance.Get<RuneManager>().GetRune(RuneKey.Titan)!));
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
