namespace Quorvane.Registry;

/// <summary>One condition that locks content. Evaluated on every call.</summary>
public interface ILockCondition
{
    bool IsLocked();

    /// <summary>Says how to unlock it.</summary>
    string GetDescription();
}
