namespace Quorvane.Economy;

/// <summary>A kind of statue; its level and experience live in the save record bound to it.</summary>
public sealed class StatueItem : ItemBaseCountable
{
    public StatueItem()
    {
    }

    public StatueItem(StatueType subType, StatType stat, Tier tier, float baseStat) : this(subType, stat, tier, baseStat, 0)
    {
    }

    public StatueItem(StatueType subType, StatType stat, Tier tier, float baseStat, BigInteger amount) =>
        (SubType, Stat, Tier, BaseStat, Amount) = (subType, stat, tier, baseStat, amount);

    public StatueType SubType { get; private set; }

    /// <summary>The stat that the statue raises, by <see cref="GetStatValue(int)"/>.</summary>
    public StatType Stat { get; private set; }

    public float BaseStat { get; private set; }
    public Tier Tier { get; set; }
    public StatueSave? Save { get; private set; }
    public BigInteger Amount { get; private set; }
    public BigInteger TotalAmount { get; set; }
    public float DropChance { get; set; }

    public string Key => SubType.ToString();
    public ItemType Type => ItemType.Statue;
    public bool HasStatue => Save is { Level: >= 1 } or { Exp.Sign: > 0 };
    public bool IsLocked => Save is null or { Level: 0 };

    /// <summary>Attack and health grow faster than the level, all other stats linearly.</summary>
    private bool GrowsFaster => SubType is StatueType.AttackPowerIncrease or StatueType.HealthIncrease;

    public string GetKey() => Key;

    public string GetSubType() => Key;

    public string GetName() => SubType.GetStatueName();

    /// <summary>Its effect, whether the player owns it or not.</summary>
    public string GetDescription()
    {
        var (stat, value) = (Stat.GetStatName(), StatCategory.FormatValue(Stat, GetStatValue(1)));
        return GrowsFaster ? Lang.K.main_statue_growing(stat, value) : Lang.K.main_statue_each_level(stat, value);
    }

    public Sprite? GetImage() => SubType.GetImage();

    public void SetDisplayTier(Tier tier) => Tier = tier;

    public void SetSaveData(StatueSave? save) => Save = save;

    public float GetStatValue() => Save is null ? 0f : GetStatValue(Save.Level);

    public float GetStatValue(int level) => GrowsFaster
        ? MathF.Round(MathF.Pow(level, 1.5f) * BaseStat)
        : BaseStat * level;

    public int GetMaxLevel() => GetMaxLevel(Tier);

    public int GetMaxLevel(Tier tier) => tier switch
    {
        Tier.D => 100,
        Tier.C => 25,
        Tier.B => 15,
        _ => 10,
    };

    public bool IsMaxLevel() => Save?.Level >= GetMaxLevel();

    public int GetRequiredExp() => GetRequiredExp(Save?.Level ?? 0);

    public int GetRequiredExp(int level) => Math.Max(1, (int)Math.Round(Math.Sqrt(2.0 * level), MidpointRounding.AwayFromZero));

    public bool CanLevelUp() => !IsMaxLevel() && Save?.Exp >= GetRequiredExp();

    /// <summary>Raises only the level; the caller spends the experience.</summary>
    public void LevelUp() => Save?.Level += 1;

    public void SetAmount(BigInteger amount) => Amount = amount;

    public ItemBase Clone() => Clone(Amount);

    public ItemBase Clone(BigInteger amount) => new StatueItem(SubType, Stat, Tier, BaseStat, amount) { TotalAmount = TotalAmount };

    public void LoadFromSerializationData(ItemSerializationData data) =>
        (SubType, Amount) = (data.ReadSubType<StatueType>(), data.ReadAmount());
}
