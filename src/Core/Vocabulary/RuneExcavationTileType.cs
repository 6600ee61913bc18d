namespace Quorvane.Core;

public enum RuneExcavationTileType
{
    Key = 0,
    AmountX2 = 1,
    TierUp = 2,
}
