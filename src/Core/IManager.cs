namespace Quorvane.Core;

/// <summary>A service of the game, found through <c>Main</c>.</summary>
public interface IManager : IDisposable
{
    void IDisposable.Dispose()
    {
    }
}

/// <summary>A service that outlives the game scenes.</summary>
public interface IGlobalManager : IManager;

/// <summary>Collects the services of one role.</summary>
public interface IManagerRegistry<in T> where T : IManager
{
    void Register(T manager);
}
