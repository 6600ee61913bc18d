namespace Quorvane.Core;

public enum RuneSlot
{
    None = 0,
    Left = 1,
    Right = 2,
    Center = 3,
}
