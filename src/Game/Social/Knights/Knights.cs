namespace Quorvane.Social;

/// <summary>
/// The kingdom's fighters, whom the player meets in the arena. Their numbers are negative, and each number always has the same name, figure and weapon.
/// </summary>
public static class Knights
{
    private const int RatingStep = 28;
    private const int MasterStep = 4;

    /// <summary>The best knight's progress; a player who wins everything ranks above him.</summary>
    private const double BestShare = 0.98;

    private const int MasterThreshold = 75;

    private static readonly string[] Names =
    [
        "Oddric", "Fenmere", "Brunhild", "Hamish", "Wulfgar", "Mirabel", "Isolde", "Reginald", "Tansy", "Grimbald",
        "Halberta", "Rosamund", "Edwin", "Gunnhild", "Ysabeau", "Dunstan", "Agnes", "Baldric", "Tilda", "Fergus",
        "Gwen", "Hubert", "Ingrid", "Jocelyn", "Kenelm", "Leofric", "Maud", "Norbert", "Osgood", "Petra",
        "Quentin", "Ragnhild", "Sigbert", "Theodora", "Ulric", "Vivian", "Winifred", "Yorick", "Zenobia", "Egbert",
    ];

    private static readonly string[] Bynames =
    [
        "the Late", "Ironshoe", "the Snorer", "Turnip", "Moss", "the Tall", "the Short", "Quickwick", "Muddyboot", "Goosefoot",
        "the Early", "Nightjar", "Twobucket", "the Loud", "Thistle", "Puddle", "the Damp", "Crumb", "Halfhelm", "the Hungry",
        "Oakenpot", "the Third", "Saltbeard", "the Kind", "Kettle", "Longspoon", "the Bold", "Bramble", "the Rusty", "Pepperpot",
    ];

    private static readonly (string Figure, EquipmentType Weapon)[] Appearances =
    [
        ("HeavyKnight", EquipmentType.Sword), ("Archer", EquipmentType.Bow), ("Paladin", EquipmentType.Shield), ("Assasin", EquipmentType.Dagger),
        ("Footman", EquipmentType.Sword), ("SharpShooter", EquipmentType.Bow), ("Shielder", EquipmentType.Shield), ("Berserker", EquipmentType.Dagger),
        ("Executioner", EquipmentType.Sword), ("Bard", EquipmentType.Bow), ("Shieldbearer", EquipmentType.Shield),
    ];

    /// <summary>Together with the player they fit into a board's list, so his rank is exact.</summary>
    public const int Count = 90;

    /// <summary>The numbers of those on the boards, the weakest first.</summary>
    public static IEnumerable<long> Residents => Enumerable.Range(1, Count).Select(static position => (long)-position);

    /// <summary>His progress out of the given steps, which is also his score on the boards.</summary>
    public static int StepsOf(long numberId, int steps) => StepsOf((double)-numberId, steps);

    /// <summary>His arena rating at the end of a typical week. The masters are far ahead of the others.</summary>
    public static int RatingOf(long numberId)
    {
        var masters = Math.Max(0, -numberId - MasterThreshold);
        return (int)(PvpTierTable.InitialRating + RatingStep * -numberId + MasterStep * masters * masters);
    }

    /// <summary>The progress that matches a rating at the end of a typical week.</summary>
    public static int StepsAt(long rating, int steps)
    {
        double ratingGain = Math.Max(0, rating - PvpTierTable.InitialRating);
        var masterGain = Math.Max(0, ratingGain - RatingStep * MasterThreshold);
        // Inverts the masters' quadratic ratings.
        return StepsOf(masterGain == 0
            ? ratingGain / RatingStep
            : MasterThreshold + (Math.Sqrt(RatingStep * RatingStep + 4 * MasterStep * masterGain) - RatingStep) / (2 * MasterStep), steps);
    }

    public static bool IsKnight(long numberId) => numberId < 0;

    /// <summary>Whether he is on the boards; others visit the arena for a day, and can't be looked up later.</summary>
    public static bool IsResident(long numberId) => numberId is < 0 and >= -Count;

    public static string NameOf(long numberId)
    {
        var (nameIndex, round) = ((int)(-numberId % Names.Length), -numberId / Names.Length);
        // Steps of 7 cycle through all bynames, so neighbors don't share one.
        return $"{Names[nameIndex]} {Bynames[(int)((round + nameIndex * 7) % Bynames.Length)]}";
    }

    /// <summary>The number of the knight of that name, if there is one on the boards.</summary>
    public static long? Find(string name) =>
        Residents.Cast<long?>().FirstOrDefault(knight => NameOf(knight!.Value).Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>How he looks on the field.</summary>
    public static string FigureOf(long numberId) => "Monster_" + AppearanceOf(numberId).Figure;

    public static string PortraitOf(long numberId) => "Portrait_" + AppearanceOf(numberId).Figure;

    public static EquipmentType WeaponOf(long numberId) => AppearanceOf(numberId).Weapon;

    private static int StepsOf(double position, int steps) => Math.Max(1, (int)(steps * BestShare * Math.Min(1, position / Count)));

    /// <summary>Visitors of the same name also look the same: names repeat once all have been combined.</summary>
    private static (string Figure, EquipmentType Weapon) AppearanceOf(long numberId) =>
        Appearances[(int)(-numberId % (Names.Length * Bynames.Length) % Appearances.Length)];
}
