namespace Quorvane.Bench;

/// <summary>Has heroes fight knights of equal power in the arena, each weapon against every other. None should be far ahead.</summary>
internal static class Weapons
{
    private static readonly EquipmentType[] Kinds = [EquipmentType.Sword, EquipmentType.Bow, EquipmentType.Shield, EquipmentType.Dagger];

    /// <param name="days">How old the accounts are.</param>
    /// <param name="accounts">Each has a fixed seed.</param>
    /// <param name="matches">Per account and pair of weapons.</param>
    public static void Compare(int days, int accounts, int matches)
    {
        var saves = Enumerable.Range(1, accounts).AsParallel().AsOrdered().Select(seed => DailyPlayer.CreateSave(seed, days)).ToArray();
        var pairs = from own in Kinds from other in Kinds from match in Enumerable.Range(0, accounts * matches) select (own, other, match);
        var results = pairs.AsParallel()
            .Select(pair => (Own: pair.own, Other: pair.other, HasWon: Fight(saves[pair.match % accounts], pair.match + 1, pair.own, pair.other))).ToList();
        foreach (var own in Kinds)
        {
            Console.WriteLine($"  {own,-7} wins against {string.Join("  ", Kinds.Select(other =>
                $"{other} {Share(results.Where(result => result.Own == own && result.Other == other), static result => result.HasWon),4:P0}"))}");
        }
        // Counts both sides, so that it doesn't matter who is the hero.
        foreach (var kind in Kinds)
        {
            Figures.Print($"weapons.{kind}".ToLowerInvariant(), 100 * Share(
                results.Where(result => result.Own != result.Other && (result.Own == kind || result.Other == kind)),
                result => result.HasWon == (result.Own == kind)), "% won against the others");
        }
    }

    private static double Share<T>(IEnumerable<T> matches, Func<T, bool> isCounted) => matches.Average(match => isCounted(match) ? 1.0 : 0);

    private static bool Fight(string save, int seed, EquipmentType ownWeapon, EquipmentType rivalWeapon)
    {
        var account = DataConvertManager.JsonToObject<SaveData>(save)!;
        WearGearWithSkills(account, ownWeapon, new RandomSource(seed));
        // Runes are made for one weapon, and knights have none.
        account.PlayData.Rune = null;
        using var game = new HeadlessGame(seed, account);
        return ArenaPlayer.Fight(game, FindRival(seed, rivalWeapon));
    }

    /// <summary>
    /// Replaces worn pieces with pieces from the bag that have skills, at the same level, as players do.
    /// <see cref="EquipmentManager.AutoEquip"/> doesn't look at skills.
    /// </summary>
    private static void WearGearWithSkills(SaveData account, EquipmentType weapon, RandomSource random)
    {
        var pieces = account.ItemData.Equip!.Equipments;
        foreach (var worn in pieces.Where(static piece => piece.IsEquipped))
        {
            var slot = worn.Key.GetSlotType();
            var keys = pieces.Select(static piece => piece.Key).Where(key => key.IsSuperior() && key.GetSlotType() == slot).ToList();
            if (slot == EquipmentSlotType.Weapon)
                keys = [.. EquipmentKeyHelper.GetEquipKeysByEquipmentType(weapon, isSuperior: keys.Count > 0)];
            if (keys.Count > 0)
                worn.Key = keys[random.Range(0, keys.Count)];
        }
    }

    private static RankData FindRival(int seed, EquipmentType weapon)
    {
        var number = -1_000_000L * seed;
        while (Knights.WeaponOf(number) != weapon)
            number--;
        return new RankData { numberId = number, name = Knights.NameOf(number), power = PowerScore.Of(StatCalculator.BattlePower.Value) };
    }
}
