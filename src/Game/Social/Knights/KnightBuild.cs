namespace Quorvane.Social;

/// <summary>
/// With what a knight fights: he has grown like the player, so that a match is one, but uses things of his own. The same knight
/// comes with the same ones each time.
/// </summary>
internal static class KnightBuild
{
    public static UserStatSourceData Of(long knight, UserStatSourceData growth)
    {
        var random = new RandomSource(unchecked((int)knight));
        var build = growth.Clone();
        if (!build.EquippedEquipments.Exists(static piece => IsWeapon(piece.Key)))
            build.EquippedEquipments.Add(new EquipmentSave { Key = EquipmentKey.Sword_Normal_0, IsEquipped = true });
        foreach (var piece in build.EquippedEquipments)
        {
            var kinds = IsWeapon(piece.Key)
                ? EquipmentKeyHelper.GetEquipKeysByEquipmentType(Knights.WeaponOf(knight), piece.Key.IsSuperior()).ToArray()
                : EquipmentKeyHelper.GetEquipTypes(piece.Key & EquipmentKey.SlotMask, piece.Key.IsSuperior()).ToArray();
            piece.Key = kinds[random.Range(0, kinds.Length)];
        }
        return build;
    }

    private static bool IsWeapon(EquipmentKey key) => key.GetSlotType() == EquipmentSlotType.Weapon;
}
