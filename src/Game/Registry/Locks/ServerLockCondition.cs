namespace Quorvane.Registry;

/// <summary>Locked while the server has switched the content off.</summary>
public sealed class ServerLockCondition(ViewLocale content) : ILockCondition
{
    private readonly string _name = content.ToString();

    public bool IsLocked() => SubscribeData.ContentsLocks.Value is { } switches && switches.TryGetValue(_name, out var isOn) && !isOn;

    public string GetDescription() => Lang.K.lockType_ServerLock;
}
