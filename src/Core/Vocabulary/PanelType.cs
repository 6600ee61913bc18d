namespace Quorvane.Core;

/// <summary>The full-screen panels; the first five are the main panels of the lobby.</summary>
public enum PanelType
{
    Panel_Main = 0,
    Panel_Shop = 1,
    Panel_Character = 2,
    Panel_Upgrade = 3,
    Panel_Dungeon = 4,
    Panel_Battle = 5,
    Panel_Battle_Pvp = 6,
    Panel_Battle_Coop = 7,
}
