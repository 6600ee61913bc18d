namespace Quorvane.Registry;

/// <summary>One thing that keeps the player from a content. It is asked anew each time.</summary>
public interface ILockCondition
{
    bool IsLocked();

    /// <summary>Tells the player how to open it.</summary>
    string GetDescription();
}
