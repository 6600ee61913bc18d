namespace Quorvane.Economy;

/// <summary>Wraps a spirit stone's record. While equipped, it gives the hero its options and its skill.</summary>
public sealed class SpiritStoneItem(SpiritStoneSave saveData, SortedDictionary<StatType, BigNumber> optionStats) : ItemBase
{
    public SpiritStoneSave SaveData { get; } = saveData;

    /// <summary>What the stone adds to each stat.</summary>
    public IReadOnlyDictionary<StatType, BigNumber> OptionStats { get; } = optionStats;

    public BigInteger TotalAmount { get; set; }
    public float DropChance { get; set; }

    public string Key => SaveData.Id.ToString(System.Globalization.CultureInfo.InvariantCulture);
    public ItemType Type => ItemType.EquipStone;
    public Tier Tier => SaveData.Tier;
    public BigInteger Amount => 1;
    public int Level => SaveData.Level;
    public SkillAttribute EquipSlotType => SaveData.SkillAttribute;
    public SpiritStoneUniqueStatSave? UniqueStat => SaveData.UniqueStat;

    public bool IsEquipped
    {
        get => SaveData.Equipped;
        set => SaveData.Equipped = value;
    }

    /// <summary>False until the player decides to keep a new stone.</summary>
    public bool IsInventory
    {
        get => SaveData.IsInventory;
        set => SaveData.IsInventory = value;
    }

    /// <summary>How strong the stone makes its skill.</summary>
    public float UniqueValue => UniqueStat?.GetStat(Level, Tier) ?? 0;

    /// <summary>The level of the skill that the stone grants.</summary>
    public int UniqueLevel => UniqueLevelOf(Tier);

    public static int UniqueLevelOf(Tier tier) => tier is Tier.SSS ? 2 : 1;

    public string GetKey() => Tier <= Tier.C ? Tier.ToString() : $"{EquipSlotType}_{Tier}";

    public string GetSubType() => EquipSlotType.ToString();

    public string GetName() => Lang.GetStringFromKey(
        $"main_equipstone_{EquipSlotType.ToString().ToLowerInvariant()}",
        Lang.GetStringFromKey($"main_equipstone_tier_{Tier.ToString().ToLowerInvariant()}"));

    public string GetDescription()
    {
        var lines = OptionStats.Select(option => $"{option.Key.GetStatName()} +{StatCategory.FormatValue(option.Key, option.Value)}");
        if (UniqueStat is { } unique)
            lines = lines.Append(Lang.K.main_labelled(Lang.K.main_unique_option, $"[{unique.Skill.GetSkillName()}]"));
        return string.Join('\n', lines);
    }

    public Sprite? GetImage()
    {
        var name = $"main_atlas_equipstone_{EquipSlotType.ToString().ToLowerInvariant()}_";
        return ImageUtil.TryGetSprite(AtlasType.main, name + (int)Tier)
            ?? ImageUtil.GetSpriteFromAtlas(AtlasType.main, name + Math.Min((int)Tier, (int)Tier.SS));
    }

    public ItemBase Clone() => Clone(1);

    /// <summary>Each stone is unique, so a copy is for display only.</summary>
    public ItemBase Clone(BigInteger amount) => new SpiritStoneItem(SaveData, optionStats);

    public void LoadFromSerializationData(ItemSerializationData data)
    {
    }
}
