namespace Quorvane.Core;

public enum MineTileType
{
    Normal = 0,
    Rock = 1,
    Obsidian = 2,
    MagicStone = 3,
    GiftBox = 4,
    Portal = 5,
}
