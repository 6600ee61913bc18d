namespace Quorvane.Core;

public static class RuneSlotHelper
{
    public static bool IsValid(this RuneSlot slot) => slot is >= RuneSlot.Left and <= RuneSlot.Center;

    public static int ToIndex(this RuneSlot slot) => slot.IsValid() ? slot - RuneSlot.Left : -1;
}
