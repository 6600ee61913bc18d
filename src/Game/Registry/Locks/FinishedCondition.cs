namespace Quorvane.Registry;

/// <summary>Locked once there is nothing left to do, so there is no hint on how to unlock it.</summary>
public sealed class FinishedCondition(Func<bool> isFinished) : ILockCondition
{
    public bool IsLocked() => isFinished();

    public string GetDescription() => "";
}
