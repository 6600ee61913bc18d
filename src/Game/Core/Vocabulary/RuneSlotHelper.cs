namespace Quorvane.Core;

public static class RuneSlotHelper
{
    public const int ValidLength = 3;

    public static bool IsValid(this RuneSlot slot) => slot is >= RuneSlot.Left and <= RuneSlot.Center;

    public static int ToIndex(this RuneSlot slot) => slot.IsValid() ? slot - RuneSlot.Left : -1;

    public static RuneSlot FromIndex(int index) => index is >= 0 and < ValidLength ? RuneSlot.Left + index : RuneSlot.None;
}
