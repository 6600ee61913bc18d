namespace Quorvane.Economy;

/// <summary>Begins battles for the screens that offer them.</summary>
public interface IBattleEntrance
{
    /// <summary>What is shown is about to go: nothing else can begin there any more.</summary>
    bool IsChanging { get; }

    /// <summary>Begins a battle behind a closed cover; false while the screen is changing already.</summary>
    bool Enter(BattleContents contents, int level);

    /// <summary>The same at once, for a screen that leads over by itself.</summary>
    void SetGame(BattleContents content, int level);
}

/// <summary>Leads screens to the running game.</summary>
public static class BattleEntrance
{
    /// <summary>None outside the game scene.</summary>
    public static IBattleEntrance? Current
    {
        get => Session.State<Holder<IBattleEntrance>>().Value;
        set => Session.State<Holder<IBattleEntrance>>().Value = value;
    }
}
