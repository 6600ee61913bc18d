using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Progression;

public sealed class CodexOfEquipment : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_Codex);
}

public sealed class CodexOfSkills : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        screens.Pop(PopupType.Popup_Codex);
        screens.Root.Tree!.Press("tabSkill");
    }
}

public sealed class CodexOfMonsters : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        screens.Pop(PopupType.Popup_Codex);
        screens.Root.Tree!.Press("tabMonster");
    }
}
