using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Shop;

public sealed class EquipmentBoxes : IScreenExhibit
{
    public void Open(UIManager screens) => screens.GoPanel(PanelType.Panel_Shop);
}

public sealed class ChancesOfLegendaryBox : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<Popup_SummonChanceInfo>(static popup => popup.SetData(BoxType.Legendary));
}

/// <summary>On its way out of the box.</summary>
public sealed class SummonedEquipment : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        screens.GoPanel(PanelType.Panel_Shop);
        screens.Root.Tree!.Refresh();
        screens.Root.Tree.Press("btnLegendaryTen");
    }
}

public sealed class SummonedAtOnce : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        Preferences.SetInt("summon_skip_Equip_key", 1);
        new SummonedEquipment().Open(screens);
    }
}
