namespace Quorvane.Events;

internal static class MainEventFactory
{
    public static EventInstance[] CreateAll(EventServices services) =>
        [DiceBlackjackDef.Create(services), Chuseok2026Def.Create(services)];
}
