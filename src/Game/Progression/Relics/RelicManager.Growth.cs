namespace Quorvane.Progression;

public sealed partial class RelicManager
{
    public static int GetLevelCap(RelicItem relic) => RelicBalance.GetLevelCap(relic.MaxLevel, relic.SaveData?.Tier ?? 0);

    public static bool IsLevelCapReached(RelicItem relic) => IsOwned(relic) && relic.SaveData!.Level >= GetLevelCap(relic);

    public static bool IsMaxTier(RelicItem relic) => IsOwned(relic) && relic.SaveData!.Tier >= relic.MaxTier;

    /// <summary>The experience for the next level; 0 if there is none.</summary>
    public static int GetRequiredExp(RelicItem relic) => IsOwned(relic) && !IsLevelCapReached(relic)
        ? RelicBalance.GetRequiredExp(relic.BaseExp, relic.ExpInc, relic.SaveData!.Level + 1)
        : 0;

    /// <summary>The stones still needed for the next level.</summary>
    public static int GetNeedNext(RelicItem relic) =>
        GetRequiredExp(relic) is > 0 and var exp ? Math.Max(1, StonesFor(exp - relic.SaveData!.Exp)) : 0;

    public static int GetStonesToLevelCap(RelicItem relic)
    {
        if (!IsOwned(relic))
            return 0;
        var record = relic.SaveData!;
        var missingExp = -(long)record.Exp;
        for (var level = record.Level; level < GetLevelCap(relic); level++)
            missingExp += RelicBalance.GetRequiredExp(relic.BaseExp, relic.ExpInc, level + 1);
        return StonesFor(missingExp);
    }

    public static int GetRareCost(RelicItem relic, int stoneCount) =>
        stoneCount > 0 && relic.SaveData?.Tier >= RelicBalance.RareExpStartTier ? stoneCount : 0;

    /// <summary>How many of the player's stones the relic can use.</summary>
    public int GetUsableStoneCount(RelicItem relic)
    {
        var count = BigInteger.Min(GetStonesToLevelCap(relic), itemManager.Get(CurrencyType.RelicStone));
        if (relic.SaveData?.Tier >= RelicBalance.RareExpStartTier)
            count = BigInteger.Min(count, itemManager.Get(CurrencyType.RareRelicStone));
        return (int)BigInteger.Max(0, count);
    }

    public bool CanLevelUpOnce(RelicItem relic) => GetNeedNext(relic) is > 0 and var need && GetUsableStoneCount(relic) >= need;

    /// <summary>Returns the stones spent.</summary>
    public int LevelUp(RelicItem relic, int stoneCount)
    {
        var count = Math.Min(stoneCount, GetUsableStoneCount(relic));
        if (count < 1)
            return 0;
        Spend(CurrencyType.RelicStone, count, ItemTrace.RelicLevelUp);
        if (GetRareCost(relic, count) is > 0 and var rareCost)
            Spend(CurrencyType.RareRelicStone, rareCost, ItemTrace.RelicLevelUp);
        ApplyExp(relic, count * (long)RelicBalance.ExpPerStone);
        statManager.ScheduleUpdate();
        CheckBadge();
        return count;
    }

    public int LevelUpMax(RelicItem relic) => LevelUp(relic, GetUsableStoneCount(relic));

    public RelicChallengeType GetAvailableChallenge(RelicItem relic) =>
        IsOwned(relic) ? !IsMaxTier(relic) && IsLevelCapReached(relic) ? RelicChallengeType.Promotion : RelicChallengeType.None
        : !relic.UnlockType.IsPurchase() && unlockChecker.IsMet(relic.UnlockType, relic.UnlockParam) ? RelicChallengeType.Acquire
        : RelicChallengeType.None;

    public bool CompleteChallenge(RelicItem relic)
    {
        switch (GetAvailableChallenge(relic))
        {
            case RelicChallengeType.Acquire:
                return itemManager.Add(relic.Clone(withSaveData: false),
                    ActionLogType.Reward, ActionLogDetailType.Acquire, ItemTrace.RelicChallengeReward, isMerge: true).Count > 0;
            case RelicChallengeType.Promotion:
                var record = relic.SaveData!;
                (record.Tier, record.Exp) = (record.Tier + 1, 0);
                if (record.SkillLevel > 0)
                    record.SkillLevel = RelicBalance.GetSkillLevel(record.Tier);
                itemManager.Add(CurrencyType.RareRelicStone, RelicBalance.PromotionRareReward,
                    ActionLogType.Reward, ActionLogDetailType.Acquire, ItemTrace.RelicChallengeReward);
                statManager.ScheduleUpdate();
                CheckBadge();
                return true;
            default:
                return false;
        }
    }

    public static bool IsSkillUnlocked(RelicItem relic) => IsOwned(relic) && relic.SaveData!.SkillLevel > 0;

    public bool CanUnlockSkill(RelicItem relic) => IsOwned(relic) && !IsSkillUnlocked(relic) && relic.UniqueSkill is not SkillName.None
        && relic.SaveData!.Tier >= RelicBalance.SkillUnlockMinTier && itemManager.CheckAmount(CurrencyType.RareRelicStone, RelicBalance.SkillUnlockRareCost);

    public bool UnlockSkill(RelicItem relic)
    {
        if (!CanUnlockSkill(relic))
            return false;
        Spend(CurrencyType.RareRelicStone, RelicBalance.SkillUnlockRareCost, ItemTrace.RelicSkillUnlock);
        relic.SaveData!.SkillLevel = RelicBalance.GetSkillLevel(relic.SaveData.Tier);
        statManager.ScheduleUpdate();
        CheckBadge();
        return true;
    }

    private static int StonesFor(long exp) => (int)Math.Min(int.MaxValue, Math.Max(0, (exp + RelicBalance.ExpPerStone - 1) / RelicBalance.ExpPerStone));

    private void Spend(CurrencyType stone, int count, ItemTrace trace) =>
        itemManager.Use(stone, count, ActionLogType.Upgrade, ActionLogDetailType.Use, trace);

    /// <summary>Excess experience at the level cap is lost.</summary>
    private static void ApplyExp(RelicItem relic, long exp)
    {
        var record = relic.SaveData!;
        exp += record.Exp;
        for (; !IsLevelCapReached(relic) && exp >= GetRequiredExp(relic); record.Level++)
            exp -= GetRequiredExp(relic);
        record.Exp = IsLevelCapReached(relic) ? 0 : (int)exp;
    }
}
