namespace Quorvane.Economy;

/// <summary>One piece of equipment, or a stack of the generic merge ingredients of one slot and tier.</summary>
public sealed class EquipmentItem(EquipmentData metaData, EquipmentSave saveData) : ItemBaseCountable
{
    public EquipmentData MetaData => metaData;

    /// <summary>For an owned piece this is the save's own record, so changes are saved.</summary>
    public EquipmentSave SaveData => saveData;

    /// <summary>Refunded by a reset; not counted as a new find.</summary>
    public bool IsReturned { get; init; }

    public long Id => saveData.Id;
    public ItemType Type => ItemType.Equipments;
    public Tier Tier => saveData.Tier;
    public int Grade => saveData.Grade;
    public int Level => saveData.Level;
    public int Ascension => saveData.Ascension;
    public EquipmentKey EquipmentKey => metaData.Key;
    public EquipmentType EquipmentType => metaData.EquipmentType;
    public EquipmentSlotType SubSlotType => metaData.Key.GetSlotType();
    public bool IsSuperior => metaData.Key.IsSuperior();
    public bool IsPromotion => metaData.Key.IsPromotion();
    public bool IsEquipped => saveData.IsEquipped;
    public bool IsLocked => saveData.IsLocked;
    public BigInteger Amount => saveData.Amount;
    public BigInteger TotalAmount { get; set; }
    public float DropChance { get; set; } = 1;

    public string Key => metaData.Key.ToString();

    public bool IsMaxLevel => Level >= MaxLevel;
    public int MaxLevel => EquipmentRules.GetMaxLevel(Ascension);
    public bool IsMaxAscension => Ascension >= EquipmentRules.GetMaxAscension(Tier);
    public bool CanAscension => !IsMaxAscension && IsMaxLevel;
    public bool IsFinishedUpgrade => IsMaxAscension && IsMaxLevel;
    public bool IsMaxTier => EquipmentRules.IsMaxTier(Tier, Grade);

    /// <summary>Whether the next merge raises the tier and not just the grade.</summary>
    public bool IsTierPromotion => EquipmentRules.IsTierPromotion(Tier, Grade);

    /// <summary>Upgrade stones for the next level.</summary>
    public int LevelUpPrice => EquipmentRules.GetLevelUpPriceForUpgradeStone(Level);

    /// <summary>Recipes for the next ascension.</summary>
    public int AscensionPrice => EquipmentRules.GetAscensionPriceForEquipmentRecipe(Ascension);

    public int TierUpIngredientCount => EquipmentRules.GetTierUpIngredientCount(Tier, Grade);

    public string GetKey() => $"{Tier}_{Grade}_{Key}";

    public string GetSubType() => Key;

    public string GetName() => IsPromotion
        ? Lang.GetStringFromKey($"{Type}_{Key}", Tier.GetName())
        : Lang.GetStringFromKey($"{Type}_{Key}");

    public string GetDescription() => IsPromotion
        ? Lang.GetStringFromKey($"{Type}_desc_{Key}", Tier.GetName())
        : Lang.GetStringFromKey($"{Type}_desc_{Key}");

    public Sprite? GetImage() => IsPromotion ? SubSlotType.GetImage() : ImageUtil.GetSpriteFromAtlas(AtlasType.main, Key);

    public EquipmentStatContext GetCurrentStatContext(int resonanceLevel = 0, float typeMult = 0) =>
        new(Level, Ascension, Tier, Grade, resonanceLevel, typeMult);

    public Dictionary<StatType, BigNumber> CalculateStats(int resonanceLevel = 0, float typeMult = 0) =>
        EquipmentStats.Calculate(metaData, GetCurrentStatContext(resonanceLevel, typeMult));

    /// <summary>Levels up as far as the ascension allows; returns the levels gained.</summary>
    public int LevelUp(int count = 1)
    {
        var levels = Math.Clamp(count, 0, Math.Max(0, MaxLevel - Level));
        SetLevel(Level + levels);
        return levels;
    }

    /// <summary>Sets any level, whatever the ascension.</summary>
    public void SetLevel(int level) => saveData.Level = level;

    public void AscensionUp()
    {
        if (CanAscension)
            saveData.Ascension++;
    }

    public void InitLevel() => (saveData.Level, saveData.Ascension) = (1, 0);

    public void TierUp()
    {
        if (Tier is Tier.None)
            return;
        (saveData.Tier, saveData.Grade) = IsTierPromotion ? (Tier + 1, 0) : (Tier, Grade + 1);
    }

    /// <summary>Copies the other piece's progress.</summary>
    public void CopyFrom(EquipmentItem other) =>
        (saveData.Ascension, saveData.Level, saveData.Tier, saveData.Grade) = (other.Ascension, other.Level, other.Tier, other.Grade);

    public void SetAmount(BigInteger amount) => saveData.Amount = (int)amount;

    /// <summary>A copy that isn't owned.</summary>
    public ItemBase Clone() => new EquipmentItem(metaData, new EquipmentSave(saveData)) { IsReturned = IsReturned, TotalAmount = TotalAmount };

    public ItemBase Clone(BigInteger amount)
    {
        var copy = (EquipmentItem)Clone();
        copy.SetAmount(amount);
        return copy;
    }

    public void LoadFromSerializationData(ItemSerializationData data)
    {
    }
}
