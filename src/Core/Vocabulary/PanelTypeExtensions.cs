namespace Quorvane.Core;

public static class PanelTypeExtensions
{
    public static bool IsMainPanel(this PanelType panel) => panel is >= PanelType.Panel_Main and <= PanelType.Panel_Dungeon;
}
