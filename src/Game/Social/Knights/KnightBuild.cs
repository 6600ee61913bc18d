namespace Quorvane.Social;

/// <summary>
/// What a knight wears, and fights with: the further he has come, the better. The same knight comes with the same things each
/// time, so nobody has to remember them.
/// </summary>
internal static class KnightBuild
{
    private const int MaxLevel = 70;

    private static readonly EquipmentKey[] Slots =
        [EquipmentKey.WeaponSlot, EquipmentKey.ArmorSlot, EquipmentKey.HelmetSlot, EquipmentKey.GlovesSlot, EquipmentKey.RingSlot, EquipmentKey.AmuletSlot];

    /// <param name="chapters">Won, with the share of the next one.</param>
    public static UserStatSourceData Of(long knight, double chapters)
    {
        var random = new RandomSource(unchecked((int)knight));
        // Nobody finds a piece for each place in his first chapters.
        var pieces = Slots.Take(1 + (int)(chapters * 2)).Select(slot => Piece(slot, Knights.WeaponOf(knight), chapters, random)).ToList();
        return new UserStatSourceData { EquippedEquipments = pieces, EquippedSpiritStones = KnightStones.Of(chapters, random) };
    }

    private static EquipmentSave Piece(EquipmentKey slot, EquipmentType weapon, double chapters, RandomSource random)
    {
        var level = Math.Clamp((int)(MaxLevel * chapters / KnightPower.Chapters * random.Range(0.9f, 1.1f)), 1, MaxLevel);
        var tier = TierOf(level, random.NextFloat());
        var isSuperior = tier >= Tier.A && random.Chance(0.5f);
        var kinds = slot == EquipmentKey.WeaponSlot
            ? EquipmentKeyHelper.GetEquipKeysByEquipmentType(weapon, isSuperior).ToArray()
            : EquipmentKeyHelper.GetEquipTypes(slot, isSuperior).ToArray();
        return new EquipmentSave
        {
            Key = kinds[random.Range(0, kinds.Length)],
            Tier = tier,
            Level = level,
            Ascension = Math.Min(EquipmentRules.GetMaxAscension(tier), (level - 1) / 10),
        };
    }

    /// <summary>Who needs such a level has a piece that reaches it, and with luck a better one.</summary>
    private static Tier TierOf(int level, float luck) => level switch
    {
        > 60 => Tier.SS,
        > 50 => Tier.S,
        > 40 => Tier.A,
        > 30 => luck < 0.3f ? Tier.A : Tier.B,
        > 10 => luck < 0.2f ? Tier.A : luck < 0.5f ? Tier.B : Tier.C,
        _ => luck < 0.3f ? Tier.C : Tier.D,
    };
}
