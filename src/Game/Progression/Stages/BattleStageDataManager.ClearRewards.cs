namespace Quorvane.Progression;

// Rewards at the end of a battle.
public sealed partial class BattleStageDataManager
{
    private const int MinShards = 10;
    private const int StonesPerWave = 3;
    private const int GemsPerBoss = 10;

    /// <summary>Rewards from a content's own service, by level, sub-level and whether the battle was won.</summary>
    public Dictionary<BattleContents, Func<int, int, bool, IEnumerable<RewardData>>> ContentRewards { get; } = [];

    /// <summary>Only the main stage and the co-op battle reward lost battles, by how far the player came.</summary>
    public List<RewardData> GetContentClearRewardData(
        BattleContents contents, int level, int subLevel, bool isClear, bool isShowUI, bool isChallengeMode) =>
        ApplyGoldBonus(BaseRewards(contents, level, subLevel, isClear, isShowUI, isChallengeMode));

    /// <summary>Applies the hero's bonus to gold from battles.</summary>
    public static List<RewardData> ApplyGoldBonus(List<RewardData> rewards)
    {
        foreach (var gold in rewards.Where(static reward => reward is { ItemType: ItemType.Currency, SubType: nameof(CurrencyType.Gold) }))
            gold.Amount *= 1 + StatCalculator.GetStat(StatType.GoldGain_Battle);
        return rewards;
    }

    private List<RewardData> BaseRewards(BattleContents contents, int level, int subLevel, bool isClear, bool isShowUI, bool isChallengeMode)
    {
        if (contents == BattleContents.MainStage)
            return MainStageRewards(level, subLevel, isClear, isChallengeMode);
        if (contents == BattleContents.CoOp)
            return CoopRewards(Math.Max(level, subLevel) + (isClear ? 1 : 0));
        if (ContentRewards.TryGetValue(contents, out var getRewards))
            return [.. getRewards(level, subLevel, isClear)];
        return isClear ? DungeonRewards(contents, level, isShowUI) : [];
    }

    private List<RewardData> MainStageRewards(int level, int subLevel, bool isClear, bool isChallengeMode)
    {
        var rewards = new List<RewardData>();
        if (isClear && !isChallengeMode)
            rewards.Add(new(CurrencyType.Gem, 100));
        var hours = 0.5f + 0.5f * (isClear ? 1 : Math.Min((subLevel + 1f) / WavesToSurvive(level, isChallengeMode), 1));
        var chapter = isChallengeMode ? ContentLevels.OfChallenge(level) : level;
        foreach (var item in GetIdleRewardData(chapter, (long)(hours * TimeUtils.OneHourMillisecond), false, false, false))
        {
            var amount = item.Amount;
            if (item is CurrencyItem { SubType: CurrencyType.EquipStone } && chapter >= ContentLevels.ShardChapter)
                amount = BigInteger.Max(amount, MinShards);
            if (amount > 0)
                rewards.Add(new(item.Type, item.GetSubType(), amount, item.Tier, 0));
        }
        return rewards;
    }

    /// <summary>A boss challenge has no waves, so the hero's level measures progress there.</summary>
    private int WavesToSurvive(int level, bool isChallengeMode) => isChallengeMode && MainStageData[level].BattleWaveType == BattleWaveType.BossWave
        ? WavesOf(BattleWaveType.NormalWave)
        : GetChapterWaveCount(level);

    /// <summary>Pays for each wave survived.</summary>
    private List<RewardData> CoopRewards(int waves)
    {
        var rewards = new List<RewardData>();
        AddDungeonReward(rewards, CurrencyType.ArtifactUpgradeStone, StonesPerWave * waves);
        AddDungeonReward(rewards, CurrencyType.Gem, GemsPerBoss * (waves / CoopWaves.PerBoss));
        return rewards;
    }

    private void AddDungeonReward(List<RewardData> rewards, CurrencyType currency, float amount)
    {
        if ((int)((1 + _abilities.ValueOf(AbilityType.DungeonReward)) * amount) is var wholeAmount and > 0)
            rewards.Add(new(currency, wholeAmount));
    }

    private List<RewardData> DungeonRewards(BattleContents contents, int level, bool isShowUI)
    {
        var chapter = Math.Max(ContentLevels.GetContentsUnlockLevel(contents), ContentLevels.GetConvertContentsLevel(contents, level));
        var rewardLevel = DungeonGrowth.GetRewardLevel(level);
        var hours = Math.Min(rewardLevel + 6, 12);
        var rewards = new List<RewardData>();
        switch (contents)
        {
            case BattleContents.Catacomb:
                Add(CurrencyType.Gem, Math.Min(rewardLevel + 20, 100));
                Add(CurrencyType.EquipStone, GetIdleRewardEquipStonePerHour(chapter, hours, false));
                break;
            case BattleContents.GoldTemple:
                Add(CurrencyType.Gem, Math.Min(rewardLevel + 20, 100));
                Add(CurrencyType.Gold, GetIdleRewardGoldPerHour(chapter, hours, false));
                Add(CurrencyType.Energy, Math.Min(rewardLevel / 3, 5) + 5);
                break;
            case BattleContents.Arsenal:
                Add(CurrencyType.UpgradeStone, GetIdleRewardUpgradeStonePerHour(chapter, Math.Min(0.5f * rewardLevel + 4, 8), false) + 5 * rewardLevel);
                Add(CurrencyType.EquipmentRecipe, Math.Min(rewardLevel / 5f + 1, 3));
                rewards.Add(new(CurrencyType.EquipCommonKey, 1));
                AddByChance(CurrencyType.EquipGoldenKey, 0.2f);
                AddByChance(CurrencyType.EquipLegendaryKey, 0.05f);
                break;
            case BattleContents.Mine:
                Add(CurrencyType.Gem, 100);
                Add(CurrencyType.MinePickaxe, 20);
                Add(CurrencyType.StatueStone, 10 * rewardLevel + 10);
                break;
            case BattleContents.TrainingIsland:
                Add(CurrencyType.ExpPotion, level + 1);
                if (level >= 5)
                    Add(CurrencyType.TierUpPotion, level / 10 + 1);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(contents), contents, "This content has no victory rewards.");
        }
        return rewards;

        void Add(CurrencyType currency, float amount) => AddDungeonReward(rewards, currency, amount);

        void AddByChance(CurrencyType currency, float chance)
        {
            if (Gambler.Gamble(chance) || isShowUI)
                rewards.Add(new(currency, 1) { DropChance = chance });
        }
    }
}
