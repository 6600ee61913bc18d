namespace Quorvane.Economy;

/// <summary>What each growth content adds to a player's stats. Pooled: dispose after reading.</summary>
public sealed class ContentStat : IDisposable
{
    private Action<ContentStat>? _releaseToPool;
    private bool _isReleased;

    public ContentStat() => StatDictionaries =
    [
        Workshop, CharacterUpgrade, Equipments, Character, Statue, Mastery, Artifact,
        ArtifactCollection, CodexEquipment, CodexSkill, Rune, Relic,
    ];

    public Dictionary<StatType, BigNumber> Workshop { get; } = [];
    public Dictionary<StatType, BigNumber> CharacterUpgrade { get; } = [];
    public Dictionary<StatType, BigNumber> Equipments { get; } = [];
    public Dictionary<StatType, BigNumber> Character { get; } = [];
    public Dictionary<StatType, BigNumber> Statue { get; } = [];
    public Dictionary<StatType, BigNumber> Mastery { get; } = [];
    public Dictionary<StatType, BigNumber> Artifact { get; } = [];
    public Dictionary<StatType, BigNumber> ArtifactCollection { get; } = [];
    public Dictionary<StatType, BigNumber> CodexEquipment { get; } = [];
    public Dictionary<StatType, BigNumber> CodexSkill { get; } = [];
    public Dictionary<StatType, BigNumber> Rune { get; } = [];
    public List<SkillModifier> RuneSkillModifier { get; } = [];
    public Dictionary<StatType, BigNumber> Relic { get; } = [];

    /// <summary>Skills granted by the mastery trees.</summary>
    public Dictionary<SkillName, BigNumber> MasterySkill { get; } = [];

    public List<SkillModifier> MasterySkillModifier { get; } = [];

    /// <summary>Points spent in the mastery tree of each element.</summary>
    public Dictionary<SkillAttribute, int> MasteryPoints { get; } = [];

    /// <summary>Skills unlocked by the tiers of worn equipment, and the relic's skill.</summary>
    public List<LoadoutSkill> EquipmentSkills { get; } = [];

    public List<SkillName> RuneSkills { get; } = [];

    /// <summary>Summed up into the final stats.</summary>
    public IReadOnlyList<Dictionary<StatType, BigNumber>> StatDictionaries { get; }

    public void SetPool(Action<ContentStat> releaseToPool)
    {
        _releaseToPool = releaseToPool;
        _isReleased = false;
    }

    public void Dispose()
    {
        if (_isReleased)
            return;
        foreach (var stats in StatDictionaries)
            stats.Clear();
        RuneSkillModifier.Clear();
        MasterySkill.Clear();
        MasterySkillModifier.Clear();
        MasteryPoints.Clear();
        EquipmentSkills.Clear();
        RuneSkills.Clear();
        if (_releaseToPool is null)
            return;
        _isReleased = true;
        _releaseToPool(this);
    }
}
