namespace Quorvane.Events;

/// <summary>The main events of the game.</summary>
internal static class MainEventFactory
{
    public static EventInstance[] CreateAll(ItemManager items, TimerManager timers) =>
        [DiceBlackjackDef.Create(items, timers), Chuseok2026Def.Create(items, timers)];
}
