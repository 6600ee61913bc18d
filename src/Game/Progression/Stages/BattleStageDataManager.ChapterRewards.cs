namespace Quorvane.Progression;

// The rewards for reaching certain waves of a chapter, created once from the stage data.
public sealed partial class BattleStageDataManager
{
    public IReadOnlyList<ChapterRewardData> ChapterRewards { get; }

    public ChapterRewardData? GetChapterRewardData(int key) => (uint)key < ChapterRewards.Count ? ChapterRewards[key] : null;

    public List<ChapterRewardData> GetChapterRewardDataList(int area) => [.. ChapterRewards.Where(reward => reward.Area == area)];

    private List<ChapterRewardData> CreateChapterRewardData()
    {
        var rewards = new List<ChapterRewardData>();
        for (var chapter = 0; chapter < MainStageData.Count; chapter++)
        {
            var stage = MainStageData[chapter];
            var (firstKey, area) = (rewards.Count, ChapterArea.IndexOf(chapter));
            if (chapter == 0)
            {
                rewards.Add(new(0, area, 0, stage.MaxWaveLevel, [new(CurrencyType.Gold, 800), new(CurrencyType.Gem, 100)]));
                continue;
            }
            var milestones = stage.BattleWaveType == BattleWaveType.NormalWave ? 2 : 1;
            for (var milestone = 1; milestone <= milestones; milestone++)
            {
                List<RewardData> items = [new(CurrencyType.Gold, ChapterGold(firstKey))];
                items.AddRange(milestone < milestones ? HalfwayRewards(chapter, firstKey) : FinalRewards(chapter));
                rewards.Add(new(rewards.Count, area, chapter, stage.MaxWaveLevel / milestones * milestone, items));
            }
        }
        return rewards;
    }

    private BigInteger ChapterGold(int key)
    {
        var extraGold = ((BigInteger)GetIdleRewardGoldPerHour(MainStageData.Count, 2, false) - 200) * key / (MainStageData.Count - 1);
        return 200 + 100 * (extraGold / 100) + 100;
    }

    private IEnumerable<RewardData> HalfwayRewards(int chapter, int key)
    {
        if (chapter != 1)
            yield return new(CurrencyType.UpgradeStone, 5 * chapter + 45);
        var shards = 10 * (GetIdleRewardEquipStonePerHour(MainStageData.Count, 2, false) * key / (MainStageData.Count - 1) / 10);
        if (shards > 0)
            yield return new(CurrencyType.EquipStone, shards);
        if (chapter is 2 or 3)
            yield return Equipment(chapter == 2 ? "Armor_Normal_0" : "Gloves_Normal_0");
    }

    private static IEnumerable<RewardData> FinalRewards(int chapter)
    {
        yield return new(CurrencyType.Gem, 100);
        yield return new(CurrencyType.EquipmentRecipe, 3);
        if (chapter == ChapterArea.All[ChapterArea.IndexOf(chapter)].LastChapter)
            yield return new(CurrencyType.EquipLegendaryKey, 10);
        else if (chapter >= 5)
            yield return new(CurrencyType.EquipGoldenKey, 1);
        else if (chapter >= 2)
            yield return new(CurrencyType.EquipCommonKey, 4);
        if (chapter == 2)
            yield return Equipment("Helmet_Normal_0");
    }

    private static RewardData Equipment(string key) => new(ItemType.Equipments, key, 1, Tier.D, 0);
}
