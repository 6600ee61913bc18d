namespace Quorvane.Social;

/// <summary>A knight's equipment, which improves with his progress. It is derived from his number, so it is always the same and needn't be stored.</summary>
internal static class KnightBuild
{
    private const int MaxLevel = 70;

    private static readonly EquipmentKey[] Slots =
        [EquipmentKey.WeaponSlot, EquipmentKey.ArmorSlot, EquipmentKey.HelmetSlot, EquipmentKey.GlovesSlot, EquipmentKey.RingSlot, EquipmentKey.AmuletSlot];

    /// <param name="chapters">Chapters won, including a fraction.</param>
    public static UserStatSourceData Of(long knight, double chapters)
    {
        var random = new RandomSource(unchecked((int)knight));
        // Early knights don't have a piece for every slot.
        var equipment = Slots.Take(1 + (int)(chapters * 2)).Select(slot => CreateEquipment(slot, Knights.WeaponOf(knight), chapters, random)).ToList();
        return new UserStatSourceData { EquippedEquipments = equipment, EquippedSpiritStones = KnightStones.Of(chapters, random) };
    }

    private static EquipmentSave CreateEquipment(EquipmentKey slot, EquipmentType weapon, double chapters, RandomSource random)
    {
        var level = Math.Clamp((int)(MaxLevel * chapters / KnightPower.Chapters * random.Range(0.9f, 1.1f)), 1, MaxLevel);
        var tier = TierOf(level, random.NextFloat());
        var isSuperior = tier >= Tier.A && random.Chance(0.5f);
        var keys = slot == EquipmentKey.WeaponSlot
            ? EquipmentKeyHelper.GetEquipKeysByEquipmentType(weapon, isSuperior).ToArray()
            : EquipmentKeyHelper.GetEquipTypes(slot, isSuperior).ToArray();
        return new EquipmentSave
        {
            Key = keys[random.Range(0, keys.Length)],
            Tier = tier,
            Level = level,
            Ascension = Math.Min(EquipmentRules.GetMaxAscension(tier), (level - 1) / 10),
            IsEquipped = true,
        };
    }

    /// <summary>The tier that the level requires, or a better one on a low roll.</summary>
    private static Tier TierOf(int level, float roll) => level switch
    {
        > 60 => Tier.SS,
        > 50 => Tier.S,
        > 40 => Tier.A,
        > 30 => roll < 0.3f ? Tier.A : Tier.B,
        > 10 => roll < 0.2f ? Tier.A : roll < 0.5f ? Tier.B : Tier.C,
        _ => roll < 0.3f ? Tier.C : Tier.D,
    };
}
