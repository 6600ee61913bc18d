namespace Quorvane.Progression;

// Idle rewards of a chapter over time.
public sealed partial class BattleStageDataManager
{
    public const float RandomRewardBoxDropChancePerHour = 0.04f;

    /// <summary>Speed factor for players who removed advertisements.</summary>
    public const float RemoveAdBonus = 1.3f;

    private const long MinIdleTime = 60_000;
    private const float RelicStonesPerHour = 2;

    /// <summary>Lets services add items to idle rewards, given the list so far, the milliseconds and whether it is a preview.</summary>
    public List<Action<List<ItemBase>, long, bool>> IdleBonuses { get; } = [];

    /// <param name="isClearBattle">Adds the bonuses on idle rewards: true for those and for fast battles, false for battles that were won.</param>
    public int GetIdleRewardGoldPerHour(int chapter, float hour, bool isClearBattle) =>
        (int)((chapter * (chapter + 10) * 1.2f + 200) * hour * IdleFactor(isClearBattle)
            * (isClearBattle ? 1 + StatCalculator.GetStat(StatType.GoldGain_Idle).ToFloat() : 1));

    public int GetIdleRewardEquipStonePerHour(int chapter, float hour, bool isClearBattle) => chapter < ContentLevels.ShardChapter
        ? 0
        : (int)((Math.Max(1, chapter - ContentLevels.ShardChapter + 1) * 3 + 30) * hour * IdleFactor(isClearBattle));

    public int GetIdleRewardUpgradeStonePerHour(int chapter, float hour, bool isClearBattle) =>
        (int)((chapter / 10f + 2) * hour * IdleFactor(isClearBattle));

    /// <summary>How many hours a span counts as. Each full hour rolls once for random items.</summary>
    public static float GetIdleHours(long time, bool hasRemoveAd) => (float)time / TimeUtils.OneHourMillisecond * (hasRemoveAd ? RemoveAdBonus : 1);

    /// <summary>The rewards of a time span. A preview lists every random item once, with its chance.</summary>
    public List<ItemBase> GetIdleRewardData(int chapter, long time, bool isIdleReward, bool hasRemoveAd, bool isShowUI)
    {
        var items = new List<ItemBase>();
        if (time < MinIdleTime)
            return items;
        var hours = GetIdleHours(time, hasRemoveAd);
        AddSteady(CurrencyType.Gold, GetIdleRewardGoldPerHour(chapter, hours, isIdleReward));
        if (IsUnlocked(ViewLocale.CharacterWorkshop))
            AddSteady(CurrencyType.EquipStone, GetIdleRewardEquipStonePerHour(chapter, hours, isIdleReward));
        if (IsUnlocked(ViewLocale.Character))
        {
            AddSteady(CurrencyType.UpgradeStone, GetIdleRewardUpgradeStonePerHour(chapter, hours, isIdleReward));
            AddRolled(0.2f, count => new CurrencyItem(CurrencyType.EquipmentRecipe, count));
        }
        if (IsUnlocked(ViewLocale.CharacterRelic))
            AddSteady(CurrencyType.RelicStone, (int)(RelicStonesPerHour * hours));
        if (IsUnlocked(ViewLocale.UpgradeArtifact))
            AddRolled(0.2f, count => new ArtifactBoxItem(ArtifactBoxTier.Unknown, count));
        AddRolled(0.15f, count => new CurrencyItem(CurrencyType.EquipCommonKey, count));
        AddRolled(0.1f, count => new CurrencyItem(CurrencyType.Gem, count * (hasRemoveAd ? 13 : 10)));
        AddRolled(RandomRewardBoxDropChancePerHour, count => new CurrencyItem(CurrencyType.RandomRewardBox, count));
        foreach (var addBonus in IdleBonuses)
            addBonus(items, time, isShowUI);
        return items;

        void AddSteady(CurrencyType currency, int amount)
        {
            if (amount >= 1)
                items.Add(new CurrencyItem(currency, amount));
        }

        void AddRolled(float chance, Func<int, ItemBase> createItem)
        {
            var count = 0;
            for (var i = 0; i < (int)hours; i++)
                count += Gambler.Gamble(chance) ? 1 : 0;
            if (count < 1 && !isShowUI)
                return;
            var item = createItem(isShowUI ? 1 : count);
            item.DropChance = chance;
            items.Add(item);
        }
    }

    private float IdleFactor(bool isClearBattle) => isClearBattle ? 1 + _abilities.ValueOf(AbilityType.IdleReward) : 1;

    private bool IsUnlocked(ViewLocale content) => _locks?.IsLocked(content) is not true;
}
