namespace Quorvane.Lobby;

/// <summary>Leads the player to the places of the game.</summary>
public interface INavigationManager : IManager
{
    /// <summary>Opens a place; false when it is locked, which a notice explains, or can't be opened.</summary>
    bool NavigateTo(ViewLocale locale);
}
