namespace Quorvane.Core;

public enum ResetCycle
{
    None = 0,
    Daily = 1,
    Weekly = 2,
    Monthly = 3,
    WeekCount = 4,
    Repeat = 5,
}
