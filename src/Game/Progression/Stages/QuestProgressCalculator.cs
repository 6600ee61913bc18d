namespace Quorvane.Progression;

/// <summary>Reads a quest type's progress from the current game state.</summary>
public sealed class QuestProgressCalculator(QuestType handleType, Func<IQuestData, BigInteger> progress, BigInteger? maxProgress = null)
    : IQuestProgressCalculator
{
    public QuestType HandleType { get; } = handleType;

    public BigInteger? MaxProgress { get; } = maxProgress;

    /// <summary>All quest types that read a current value instead of counting events.</summary>
    public static void RegisterAll(StageManager stages, UpgradeManager upgrades, SaveManager saves)
    {
        var save = saves.GetSaveData();
        QuestDataExtension.ClearQuestProgressCalculator();
        Register(QuestType.None, quest => quest.GetSaveData()?.Progress ?? 0);
        Register(QuestType.HighestStage, _ => stages.GetHighestStageToInt());
        Register(QuestType.GetChapterReward, _ => stages.Record?.LatestChapterReward ?? 0);
        Register(QuestType.ClearChapter, _ => stages.GetChaptersWon(), stages.Definitions.MainStageData.Count);
        foreach (var dungeon in Dungeon.All)
        {
            if (dungeon.LevelQuest is { } quest)
                Register(quest, _ => stages.GetLevelsWon(dungeon.Contents), stages.Definitions.GetContentMaxLevel(dungeon.Contents));
        }
        Register(QuestType.WorkshopLevel, _ => save.ItemData.SpiritStone?.Level ?? 0, WorkshopManager.MaxLevel);
        Register(QuestType.UpgradeStatus, quest => GetStatLevel(upgrades, quest.SubType));
        Register(QuestType.UpgradeLevel, _ => upgrades.UpgradeTierInfo.CurrentValue?.GetTotalMinorTier(UpgradeManager.UpgradeTierLimits) ?? 0,
            UpgradeManager.UpgradeTierLimits.Values.Sum());
        Register(QuestType.EquippedEquipStone, _ => save.ItemData.SpiritStone?.Stones.Values.Count(stone => stone.Equipped) ?? 0);
        Register(QuestType.PlayTime, _ => saves.GetPlayTime());
        Register(QuestType.StatueLevel, _ => save.PlayData.Statue?.Statues?.Sum(statue => statue?.Level ?? 0) ?? 0, StatueManager.MaxTotalLevel);
        Register(QuestType.ChangeNickname, _ => save.PlayDataExt.Setting?.settings?.NickChange ?? 0);
    }

    public BigInteger CalculateProgress(IQuestData quest) => progress(quest);

    private static void Register(QuestType type, Func<IQuestData, BigInteger> progress, BigInteger? maxProgress = null) =>
        QuestDataExtension.AddQuestProgressCalculator(new QuestProgressCalculator(type, progress, maxProgress));

    /// <summary>One stat's level, or the total for -1.</summary>
    private static BigInteger GetStatLevel(UpgradeManager upgrades, int stat) => stat switch
    {
        -1 => upgrades.GetTotalStatLevel(),
        _ when (uint)stat < (uint)UpgradeManager.UpgradeStatTypes.Count => upgrades.GetStatLevel(UpgradeManager.UpgradeStatTypes[stat]),
        _ => 0,
    };
}
