namespace Quorvane.Lobby;

public static class BattleEntryGuard
{
    /// <summary>Whether a battle that costs energy may start; a shortage is shown.</summary>
    public static bool CanStartEnergyBattle(ItemManager? itemManager, BigInteger requiredEnergy, bool isStarting) =>
        itemManager is not null && !isStarting && itemManager.CheckAmount(CurrencyType.Energy, requiredEnergy, showNotice: true);
}
