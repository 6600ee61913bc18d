namespace Quorvane.Registry;

/// <summary>Locked once there is nothing left to do; what is over needs no word on how to open it.</summary>
public sealed class FinishedCondition(Func<bool> isFinished) : ILockCondition
{
    public bool IsLocked() => isFinished();

    public string GetDescription() => "";
}
