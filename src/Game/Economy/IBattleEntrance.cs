namespace Quorvane.Economy;

/// <summary>Starts battles for the screens that offer them.</summary>
public interface IBattleEntrance
{
    /// <summary>The screen is about to change: nothing new may start.</summary>
    bool IsChanging { get; }

    /// <summary>Starts a battle behind a screen transition; false if the screen is already about to change.</summary>
    bool Enter(BattleContents contents, int level);

    /// <summary>Starts at once, for screens with their own transition.</summary>
    void SetGame(BattleContents content, int level);
}

/// <summary>Links screens to the running game.</summary>
public static class BattleEntrance
{
    /// <summary>Null outside the game scene.</summary>
    public static IBattleEntrance? Current
    {
        get => Session.State<Holder<IBattleEntrance>>().Value;
        set => Session.State<Holder<IBattleEntrance>>().Value = value;
    }
}
