namespace Quorvane.Lobby;

/// <summary>Knows which contents the player has opened.</summary>
public interface IContentLockManager : IManager;
