namespace Quorvane.Progression;

/// <summary>The definition of every stage of every battle content, and what stages reward.</summary>
public sealed partial class BattleStageDataManager : IManager, IIdleIncome, IContentLockBinder
{
    private const int BattleEnergy = 5;
    private const int WavesBeyondTable = 20;
    private const int ChaptersWithoutDungeonLevel = 10;

    /// <summary>The hero's level cap in battle, before stats raise it.</summary>
    private const int BaseMaxLevel = 30;

    private readonly AbilityManager _abilities;
    private IContentLockManager? _locks;

    public BattleStageDataManager(AbilityManager abilities) : this(abilities, DataLoader.DataLoad<BattleStageData>("Data/ChapterData"))
    {
    }

    internal BattleStageDataManager(AbilityManager abilities, List<BattleStageData> chapters)
    {
        (_abilities, MainStageData) = (abilities, chapters);
        CreateStageData(BattleContents.MainStage, chapters, 600, CurrencyType.Energy, BattleEnergy, CreateWave);
        foreach (var dungeon in DungeonStages.All)
            CreateStageData(dungeon.Contents, dungeon.Build(DungeonLevelCount(chapters.Count)), dungeon.Time, dungeon.Currency, dungeon.Price,
                (_, _, wave) => new BattleWaveData { Level = wave, Mode = dungeon.Mode });
        ChapterRewards = CreateChapterRewardData();
    }

    /// <summary>The chapters in order.</summary>
    public IReadOnlyList<BattleStageData> MainStageData { get; }

    /// <summary>How strong their monsters are.</summary>
    public ChapterStrengths Strengths { get; } = new(DataLoader.DataLoad<ChapterStrength>("Data/ChapterStrength"));

    /// <summary>By content and level.</summary>
    public Dictionary<BattleContents, BattleStageData[]> StageDatas { get; } = [];

    public void SetContentLockManager(IContentLockManager contentLockManager) => _locks = contentLockManager;

    public int GetBattleEnergy() => BattleEnergy;

    public int GetContentMaxLevel(BattleContents content) => StageDatas.GetValueOrDefault(content)?.Length ?? 0;

    /// <summary>A copy that the battle may change.</summary>
    public BattleStageData GetStageData(BattleContents content, int chapter) => StageDatas[content][chapter].Clone();

    public int GetChapterWaveCount(int chapter) =>
        (uint)chapter < MainStageData.Count ? MainStageData[chapter].MaxWaveLevel : WavesBeyondTable;

    /// <summary>The boss, or a monster drawn from those that appear by that wave.</summary>
    public MonsterKey GetMonsterKey(BattleContents content, int level, int subLevel, CharacterType type)
    {
        var stage = StageDatas[content == BattleContents.IdleStage ? BattleContents.MainStage : content][level];
        if (type == CharacterType.Monster_Boss)
            return stage.BossKey;
        return stage.StageMonsterData is { Length: > 0 } monsters
            ? monsters[Gambler.GetRandomIndex(AppearWeights(monsters, Math.Min(subLevel, stage.MaxWaveLevel - 1)))].MonsterName
            : MonsterKey.None;
    }

    /// <summary>For dungeons with an end.</summary>
    private static int DungeonLevelCount(int chapterCount) => Math.Max(0, chapterCount - ChaptersWithoutDungeonLevel);

    public static int GetPlayerMaxLevel(int expandLevel) => BaseMaxLevel + expandLevel;

    /// <summary>The experience to finish a hero level in battle; constant from level 20 on.</summary>
    public static BigNumber GetNeedPlayerExp(int level)
    {
        // At the cap the hero keeps one point, which fills his bar.
        if (level == BaseMaxLevel)
            return 1;
        var cappedLevel = Math.Min(level, 20);
        return Math.Max((int)(MathF.Pow(1.05f, cappedLevel) * (3 * cappedLevel + 3)), Math.Min(level + 3, 10));
    }

    /// <summary>The kills needed to clear a main stage wave.</summary>
    public static BigNumber GetWaveTotalMonsterCount(int chapterLevel, int waveLevel) =>
        GetNeedPlayerExp(waveLevel) * Math.Max(Math.Min(0.3f + 0.01f * chapterLevel, 0.6f), 1 - Math.Max(0, 0.04f * (waveLevel - 2)));

    private void CreateStageData(BattleContents contents, List<BattleStageData> stages, float battleTime, CurrencyType currency, int price,
        Func<BattleStageData, int, int, BattleWaveData> createWave)
    {
        StageDatas[contents] = [.. stages];
        for (var level = 0; level < stages.Count; level++)
        {
            var stage = stages[level];
            (stage.BattleTime, stage.BattleCurrency, stage.BattlePrice) = (battleTime, currency, price);
            stage.MaxWaveLevel = WavesOf(stage.BattleWaveType);
            stage.WaveDatas = [.. Enumerable.Range(0, stage.MaxWaveLevel).Select(wave => createWave(stage, level, wave))];
        }
    }

    public static int WavesOf(BattleWaveType type) => type switch
    {
        BattleWaveType.NormalWave => 20,
        BattleWaveType.ShortWave or BattleWaveType.EliteWave => 10,
        _ => 1,
    };

    private static BattleWaveData CreateWave(BattleStageData stage, int chapter, int wave)
    {
        var count = GetWaveTotalMonsterCount(chapter, wave);
        if (wave < stage.MaxWaveLevel - 1)
            return new BattleWaveData { Level = wave, Goal = count.ToInt() };
        return stage.BossKey == MonsterKey.None
            ? new BattleWaveData { Level = wave, Mode = BattleMode.Rush, Goal = (count * 1.625f).ToInt() }
            : new BattleWaveData { Level = wave, Mode = BattleMode.Boss, Goal = 1 };
    }

    private static float[] AppearWeights(StageMonsterData[] monsters, int wave) =>
        Array.ConvertAll(monsters, monster => monster.WeightIn(wave));
}
