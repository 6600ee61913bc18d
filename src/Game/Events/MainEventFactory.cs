namespace Quorvane.Events;

/// <summary>The main events of the game.</summary>
internal static class MainEventFactory
{
    public static EventInstance[] CreateAll(ItemManager items, TimerManager timers) => [Chuseok2026Def.Create(items)];
}
