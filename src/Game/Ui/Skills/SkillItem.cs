namespace Quorvane.Ui;

/// <summary>A skill shown like an item, or a page for the skill codex that the player receives.</summary>
public sealed class SkillItem : ItemBase
{
    private readonly UserSimpleStatData? _simpleStatData;

    public SkillItem(SkillData? skill, Character? owner, BigInteger level, ItemType type, UserSimpleStatData? simpleStatData = null)
    {
        (SkillData, Owner, Amount, Type, _simpleStatData) = (skill?.Clone(), owner, level, type, simpleStatData);
        Key = SkillData?.GetSkillKey() ?? "";
    }

    /// <summary>The skill's key among a fighter's skills.</summary>
    public string Key { get; }

    public ItemType Type { get; }
    public Tier Tier => (Tier)(SkillData?.Tier ?? 0);

    /// <summary>The skill's level, or the number of codex pages.</summary>
    public BigInteger Amount { get; }

    public BigInteger TotalAmount { get; set; }
    public float DropChance { get; set; } = 1;

    /// <summary>The skill's definition; null for an unknown skill.</summary>
    public SkillData? SkillData { get; }

    /// <summary>Whose numbers the description shows.</summary>
    public Character? Owner { get; }

    /// <summary>The owner's current level, else the amount; at least 1.</summary>
    public int SkillLevel =>
        Owner is not null && Owner.Stats.SkillLevels.TryGetValue(Key, out var level)
            ? level
            : (int)BigInteger.Clamp(Amount, 1, int.MaxValue);

    public string GetKey() => Key;

    public string GetSubType() => Key;

    public string GetName()
    {
        if (Type != ItemType.SkillCodex)
            return SkillData?.GetSkillName() ?? Key;
        return SkillNameCache.Find(Key) is var skill and not SkillName.None
            ? $"{Lang.K.main_item_skillcodex_name} - {skill.GetSkillName()}"
            : Lang.K.main_item_skillcodex_name;
    }

    public string GetDescription()
    {
        if (Type == ItemType.SkillCodex)
            return Lang.K.main_item_skillcodex_desc;
        // Without an owner, the amount counts learned upgrades, which don't raise the skill's level.
        return SkillData?.GetSkillDescription(Owner is null ? 1 : SkillLevel, reader: Owner) ?? "";
    }

    public Sprite? GetImage()
    {
        if (SkillData is null)
            return ImageUtil.GetSpriteFromAtlas(AtlasType.main, "ItemIcon_Book_1_Purple");
        return Owner is null && _simpleStatData is not null
            ? SkillData.GetSkillImage(_simpleStatData)
            : SkillData.GetSkillImage(Owner);
    }

    public ItemBase Clone() => Clone(Amount);

    public ItemBase Clone(BigInteger amount) => new SkillItem(SkillData, Owner, amount, Type, _simpleStatData);

    /// <summary>Skills are never stored as items.</summary>
    public void LoadFromSerializationData(ItemSerializationData data) { }
}
