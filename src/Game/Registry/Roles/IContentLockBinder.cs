namespace Quorvane.Registry;

/// <summary>Needs to know which content is still locked.</summary>
public interface IContentLockBinder
{
    void SetContentLockManager(IContentLockManager contentLockManager);
}
