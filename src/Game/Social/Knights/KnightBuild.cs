namespace Quorvane.Social;

/// <summary>
/// Arms a knight: he has grown like the player, but fights with things of his own, and as well as his rating says. The same
/// knight comes with the same things each time, so nobody has to remember them.
/// </summary>
internal static class KnightBuild
{
    private const int PointsPerWave = 7;
    private const int WavesPerChapter = 20;

    /// <summary>Who has the rating that is expected of the player is a little weaker than he.</summary>
    private const float EqualRating = 0.7f;

    /// <summary>Below and above it a match would be no fight.</summary>
    private const float Weakest = 0.4f;
    private const float Strongest = 2;

    public static UserStatSourceData Of(RankData knight, UserStatSourceData growth)
    {
        var random = new RandomSource(unchecked((int)knight.numberId));
        var build = growth.Clone();
        if (!build.EquippedEquipments.Exists(static piece => IsWeapon(piece.Key)))
            build.EquippedEquipments.Add(new EquipmentSave { Key = EquipmentKey.Sword_Normal_0, IsEquipped = true });
        foreach (var piece in build.EquippedEquipments)
        {
            var kinds = IsWeapon(piece.Key)
                ? EquipmentKeyHelper.GetEquipKeysByEquipmentType(Knights.WeaponOf(knight.numberId), piece.Key.IsSuperior()).ToArray()
                : EquipmentKeyHelper.GetEquipTypes(piece.Key & EquipmentKey.SlotMask, piece.Key.IsSuperior()).ToArray();
            piece.Key = kinds[random.Range(0, kinds.Length)];
        }
        return build;
    }

    /// <summary>How strong he is beside the player, whose rating should rise with the chapters that he has won.</summary>
    public static float StrengthOf(RankData knight, StageSaveData? stage)
    {
        var chapters = Math.Max(0, (stage?.Chapter ?? 0) - ContentLevels.GetContentsUnlockLevel(BattleContents.PVP));
        var expected = PvpManager.InitialRating + PointsPerWave * (WavesPerChapter * chapters + (stage?.Wave ?? 0));
        return Math.Clamp(EqualRating * knight.score / expected, Weakest, Strongest);
    }

    /// <summary>How far somebody of his rating has usually come.</summary>
    public static int StageOf(RankData knight, StageManager stages)
    {
        var waves = (int)Math.Max(0, knight.score - PvpManager.InitialRating) / PointsPerWave;
        return Math.Min(stages.LastStage, stages.GetStageToInt(ContentLevels.GetContentsUnlockLevel(BattleContents.PVP), waves));
    }

    private static bool IsWeapon(EquipmentKey key) => key.GetSlotType() == EquipmentSlotType.Weapon;
}
