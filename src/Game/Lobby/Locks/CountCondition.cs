namespace Quorvane.Lobby;

/// <summary>Locked until a count reaches its goal.</summary>
public sealed class CountCondition(Func<int> count, int goal, Func<object?, string> describe) : ILockCondition
{
    public bool IsLocked() => count() < goal;

    public string GetDescription() => describe(goal);
}
