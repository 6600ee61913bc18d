namespace Quorvane.Events;

/// <summary>The main events of the game.</summary>
internal static class MainEventFactory
{
    public static EventInstance[] CreateAll(EventServices services) =>
        [DiceBlackjackDef.Create(services), Chuseok2026Def.Create(services)];
}
