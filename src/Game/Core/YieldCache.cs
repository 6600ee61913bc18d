namespace Quorvane.Core;

/// <summary>What routines wait for most. A wait is a plain value, so there is nothing to keep.</summary>
public static class YieldCache
{
    public static Wait WaitForEndOfFrame => Wait.EndOfFrame;

    public static Wait WaitForFixedUpdate => Wait.FixedStep;

    public static Wait WaitForSeconds(float seconds) => Wait.Seconds(seconds);
}
