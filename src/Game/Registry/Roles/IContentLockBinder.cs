namespace Quorvane.Registry;

/// <summary>Needs to know which contents are still locked.</summary>
public interface IContentLockBinder
{
    void SetContentLockManager(IContentLockManager contentLockManager);
}
