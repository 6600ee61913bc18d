namespace Quorvane.Ui;

/// <summary>Takes the player to places in the game.</summary>
public interface INavigationManager : IManager
{
    /// <summary>Whether a screen may link there: not in a battle, not to what the server has closed, and not to battles once all are won.</summary>
    bool CanOffer(ViewLocale locale);

    /// <summary>Opens a place; false when it is locked, which a notice explains, or can't be opened.</summary>
    bool NavigateTo(ViewLocale locale);
}
