/*
 * Makes the equipment and growth that a knight brings to a match, out of a clone of the player's
 * growth. Of works out one scale from the two ratings, then Forget clears what knights don't
 * carry, ScaleGrowth and Equip apply the scale to the rest, and Stones makes new spirit stones
 * from the knight's rating alone. One random source seeded with the knight's number runs through
 * all the steps, so equal inputs give an equal build only while the order and number of draws stay
 * as they are.
 */
namespace Quorvane.Contents;

/// <summary>
/// Arms a knight with the player's own growth, scaled to his rating. The same knight comes with the same things each time, so
/// nobody has to remember them.
/// </summary>
internal static class KnightBuild
{
    private const int PointsPerWave = 7;
    private const int WavesPerChapter = 20;
    private const int HighestStatue = 100;
    private const int HighestEquipment = 70;
    private const int LevelsPerAscension = 10;
    private const int ChapterOfSixStones = 15;

    private static readonly StatType[] StoneStats = [StatType.Attack, StatType.Hp, StatType.Defence, StatType.Penetration];

    public static UserStatSourceData Of(RankData knight, RankData player, UserStatSourceData growth)
    {
        // The lower 32 bits of the number are the seed; unchecked lets a larger number wrap
        // instead of throwing.
        var random = new RandomSource(unchecked((int)knight.numberId));
        // The divisor is the player's rating or, if larger, roughly the initial rating plus 7 for
        // each wave beyond the unlock, so a low rating with much progress doesn't inflate the
        // knight. With a knight at 1200, a divisor of 1000 and a first draw of 1.0, level 50
        // becomes 60.
        var scale = random.Range(0.9f, 1.1f) * knight.score / Math.Max(player.score, random.Range(0.98f, 1) * PvpManager.InitialRating + PointsPerWave * WavesBeyond(player));
        var build = growth.Clone();
        Forget(build);
        ScaleGrowth(build, Scaled);
        Equip(build, knight, random, Scaled);
        build.EquippedSpiritStones = Stones((int)knight.score, random);
        return build;

        // Levels below 1 stay as they are, and owned ones never drop under 1: level 1 at scale 0.5
        // is cut to 0 and raised to 1.
        int Scaled(int level) => level < 1 ? level : Math.Max(1, (int)(level * scale));
    }

    /// <summary>How far the player has come since the arena opened to him.</summary>
    private static int WavesBeyond(RankData player) =>
        player.waveRecord + WavesPerChapter * Math.Max(0, player.chapterRecord - StatCalculator.GetContentsUnlockLevel(BattleContents.PVP));

    /// <summary>
    /// Sets the mastery nodes to 0 in place, so it must be given the clone and not the player's own
    /// data.
    /// </summary>
    private static void Forget(UserStatSourceData build)
    {
        foreach (var node in (build.Mastery?.Weapon ?? []).Concat(build.Mastery?.Element ?? []))
            node.Level = 0;
        (build.Artifact, build.Rune) = (new ArtifactData(), new RuneSaveData());
    }

    private static void ScaleGrowth(UserStatSourceData build, Func<int, int> scaled)
    {
        if (build.Upgrade?.Levels is { } upgrades)
            build.Upgrade.Levels = upgrades.ConvertAll(level => scaled(level));
        foreach (var character in build.Characters?.CharacterData?.Values ?? Enumerable.Empty<CharacterData>())
            character.Level = scaled(character.Level);
        foreach (var statue in build.Statue?.Statues ?? [])
        {
            if (statue is not null)
                statue.Level = Math.Min(scaled(statue.Level), HighestStatue);
        }
        foreach (var collection in build.Codex?.Progress.Values ?? Enumerable.Empty<CodexProgress>())
            collection.Level = scaled(collection.Level);
    }

    private static void Equip(UserStatSourceData build, RankData knight, RandomSource random, Func<int, int> scaled)
    {
        // The loop below only changes pieces that are there, so a player without a weapon needs
        // one added for the knight to be armed.
        if (!build.EquippedEquipments.Exists(IsWeapon))
            build.EquippedEquipments.Add(new EquipmentSave { Key = EquipmentKey.Sword_Normal_0, IsEquipped = true });
        foreach (var piece in build.EquippedEquipments)
        {
            // Read before the key is replaced, since both the choice of kinds and the least tier
            // depend on it.
            var isSuperior = piece.Key.IsSuperior();
            EquipmentKey[] kinds = IsWeapon(piece)
                ? [.. EquipmentKeyHelper.GetEquipKeysByEquipmentType(Knights.WeaponOf(knight.numberId), isSuperior)]
                : [.. EquipmentKeyHelper.GetEquipTypes(piece.Key & EquipmentKey.SlotMask, isSuperior)];
            piece.Key = kinds[random.Range(0, kinds.Length)];
            // The cap of 70 comes first, then a drawn floor of 10 or more, which also lifts pieces
            // that the player has barely raised.
            var level = Math.Max(Math.Min(scaled(piece.Level), HighestEquipment), random.Range(10, 21));
            piece.Tier = TierOf(level, isSuperior ? Tier.A : IsWeapon(piece) ? Tier.B : Tier.C, random);
            // Each ascension opens ten levels, and the tier limits the ascensions. Level 37 asks
            // for ascension 3; if the tier allows only 2, the level falls to 30.
            piece.Ascension = Math.Min(EquipmentRules.GetMaxAscension(piece.Tier), (level - 1) / LevelsPerAscension);
            piece.Level = Math.Min(level, (piece.Ascension + 1) * LevelsPerAscension);
            piece.Grade = 0;
        }
    }

    private static bool IsWeapon(EquipmentSave piece) => piece.Key.GetSlotType() == EquipmentSlotType.Weapon;

    /// <summary>High levels need high tiers; with luck a low one is better.</summary>
    private static Tier TierOf(int level, Tier least, RandomSource random)
    {
        var tier = level switch { > 60 => Tier.SS, > 50 => Tier.S, > 40 => Tier.A, > 30 => Tier.B, _ => Tier.C };
        // Drawn even when the tier won't use it, so that later draws don't shift.
        var luck = random.NextFloat();
        return (tier > least ? tier : least) switch
        {
            Tier.B when luck < 0.3f => Tier.A,
            Tier.C when luck < 0.2f => Tier.A,
            Tier.C when luck < 0.5f => Tier.B,
            var sure => sure,
        };
    }

    private static List<SpiritStoneSave> Stones(int score, RandomSource random)
    {
        // One workshop level per 200 points: 2600 gives 13, and so stone levels from 42 to 65.
        var workshop = Math.Clamp(score / 200, 1, 50);
        // Turns rating back into progress: each 140 points above the initial rating count as one
        // chapter past the unlock.
        var chapter = StatCalculator.GetContentsUnlockLevel(BattleContents.PVP) + Math.Max(0, score - PvpManager.InitialRating) / (PointsPerWave * WavesPerChapter);
        return [.. Enumerable.Range(0, chapter >= ChapterOfSixStones ? 6 : 5).Select(element => new SpiritStoneSave(element + 1)
        {
            Tier = StoneTier(workshop, random.NextFloat()),
            Level = random.Range(Math.Max(1, (int)(3.5f * (workshop - 1))), Math.Max(5, 5 * workshop) + 1),
            SkillAttribute = (SkillAttribute)element,
            Equipped = true,
            IsInventory = true,
            Stats = [.. StoneStats.Select(stat => new SpiritStoneStatSave { Type = stat, Value = random.Range(10, 101) })],
        })];
    }

    /// <summary>
    /// The limits add up: from workshop 20, 5% are SS, 20% S, 40% A and 35% B.
    /// </summary>
    private static Tier StoneTier(int workshop, float draw) => workshop switch
    {
        >= 20 => draw < 0.05f ? Tier.SS : draw < 0.25f ? Tier.S : draw < 0.65f ? Tier.A : Tier.B,
        >= 13 => draw < 0.1f ? Tier.S : draw < 0.6f ? Tier.A : Tier.B,
        >= 9 => draw < 0.4f ? Tier.A : draw < 0.8f ? Tier.B : Tier.C,
        >= 6 => draw < 0.15f ? Tier.A : draw < 0.65f ? Tier.B : Tier.C,
        5 => draw < 0.1f ? Tier.B : draw < 0.8f ? Tier.C : Tier.D,
        _ => Tier.D,
    };
}
