namespace Quorvane.Lobby;

public static class BattleEntryGuard
{
    /// <summary>Whether a battle may start; shows a notice if energy is short.</summary>
    public static bool CanStartEnergyBattle(ItemManager? itemManager, BigInteger requiredEnergy, bool isStarting) =>
        itemManager is not null && !isStarting && itemManager.CheckAmount(CurrencyType.Energy, requiredEnergy, showNotice: true);
}
