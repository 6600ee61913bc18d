namespace Quorvane.Economy;

/// <summary>What a chapter of the main stage earns by itself in a span of hours.</summary>
public interface IIdleIncome
{
    int GetIdleRewardGoldPerHour(int chapter, float hour, bool isClearBattle);
    int GetIdleRewardEquipStonePerHour(int chapter, float hour, bool isClearBattle);
    int GetIdleRewardUpgradeStonePerHour(int chapter, float hour, bool isClearBattle);
}
