namespace Quorvane.Economy;

/// <summary>A main stage chapter's idle income over a number of hours.</summary>
public interface IIdleIncome
{
    int GetIdleRewardGoldPerHour(int chapter, float hour, bool isClearBattle);
    int GetIdleRewardEquipStonePerHour(int chapter, float hour, bool isClearBattle);
    int GetIdleRewardUpgradeStonePerHour(int chapter, float hour, bool isClearBattle);
}
