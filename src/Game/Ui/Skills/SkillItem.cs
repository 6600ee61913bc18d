namespace Quorvane.Ui;

/// <summary>A skill shown like an item, or a page for the skill codex that the player receives.</summary>
public sealed class SkillItem : ItemBase
{
    private readonly SkillData? _skillData;
    private readonly Character? _owner;
    private readonly UserSimpleStatData? _simpleStatData;

    public SkillItem(SkillData? skill, Character? owner, BigInteger level, ItemType type, UserSimpleStatData? simpleStatData = null)
    {
        (_skillData, _owner, Amount, Type, _simpleStatData) = (skill?.Clone(), owner, level, type, simpleStatData);
        Key = _skillData?.GetSkillKey() ?? "";
    }

    /// <summary>The skill's key among a fighter's skills.</summary>
    public string Key { get; }

    public ItemType Type { get; }
    public Tier Tier => (Tier)(_skillData?.Tier ?? 0);

    /// <summary>The skill's level, or the number of codex pages.</summary>
    public BigInteger Amount { get; }

    public BigInteger TotalAmount { get; set; }
    public float DropChance { get; set; } = 1;

    /// <summary>The skill's definition; null for an unknown skill.</summary>
    public SkillData? SkillData => _skillData;

    /// <summary>Whose numbers the description shows.</summary>
    public Character? Owner => _owner;

    /// <summary>The owner's current level, else the amount; at least 1.</summary>
    public int SkillLevel =>
        _owner is not null && _owner.Stats.SkillLevels.TryGetValue(Key, out var level)
            ? level
            : (int)BigInteger.Clamp(Amount, 1, int.MaxValue);

    public string GetKey() => Key;

    public string GetSubType() => Key;

    public string GetName()
    {
        if (Type != ItemType.SkillCodex)
            return _skillData?.GetSkillName() ?? Key;
        return SkillNameCache.Find(Key) is var skill and not SkillName.None
            ? $"{Lang.K.main_item_skillcodex_name} - {skill.GetSkillName()}"
            : Lang.K.main_item_skillcodex_name;
    }

    public string GetDescription()
    {
        if (Type == ItemType.SkillCodex)
            return Lang.K.main_item_skillcodex_desc;
        // Without an owner, the amount counts learned upgrades, which don't raise the skill's level.
        return _skillData?.GetSkillDescription(_owner is null ? 1 : SkillLevel, reader: _owner) ?? "";
    }

    public Sprite? GetImage()
    {
        if (_skillData is null)
            return ImageUtil.GetSpriteFromAtlas(AtlasType.main, "ItemIcon_Book_1_Purple");
        return _owner is null && _simpleStatData is not null
            ? _skillData.GetSkillImage(_simpleStatData)
            : _skillData.GetSkillImage(_owner);
    }

    public ItemBase Clone() => Clone(Amount);

    public ItemBase Clone(BigInteger amount) => new SkillItem(_skillData, _owner, amount, Type, _simpleStatData);

    /// <summary>Skills are never stored as items.</summary>
    public void LoadFromSerializationData(ItemSerializationData data) { }
}
