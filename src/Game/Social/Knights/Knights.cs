namespace Quorvane.Social;

/// <summary>
/// The kingdom's fighters, whom the player meets in the arena. Their numbers are below 0, and who has a number has always the
/// same name, figure and weapon.
/// </summary>
public static class Knights
{
    private const int RatingStep = 28;
    private const int MasterStep = 4;

    /// <summary>How far the best of them has come: whoever wins everything stands above him.</summary>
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

    private static readonly (string Figure, EquipmentType Weapon)[] Looks =
    [
        ("HeavyKnight", EquipmentType.Sword), ("Archer", EquipmentType.Bow), ("Paladin", EquipmentType.Shield), ("Assasin", EquipmentType.Dagger),
        ("Footman", EquipmentType.Sword), ("SharpShooter", EquipmentType.Bow), ("Shielder", EquipmentType.Shield), ("Berserker", EquipmentType.Dagger),
        ("Executioner", EquipmentType.Sword), ("Bard", EquipmentType.Bow), ("Shieldbearer", EquipmentType.Shield),
    ];

    /// <summary>With the player they all fit into the list that a board shows, so that his rank is exact.</summary>
    public const int Count = 90;

    /// <summary>How far he has come on a way that has so many steps. He stands on the boards with that.</summary>
    public static int StepsOf(long numberId, int steps) => StepsOf((double)-numberId, steps);

    /// <summary>His rating in the arena at the end of a usual week. The masters leave the others far behind.</summary>
    public static int RatingOf(long numberId)
    {
        var masters = Math.Max(0, -numberId - MasterThreshold);
        return (int)(PvpTierTable.InitialRating + RatingStep * -numberId + MasterStep * masters * masters);
    }

    /// <summary>How far those have come who have such a rating at the end of a usual week.</summary>
    public static int StepsAt(long rating, int steps)
    {
        double climbed = Math.Max(0, rating - PvpTierTable.InitialRating);
        var beyond = Math.Max(0, climbed - RatingStep * MasterThreshold);
        // Where the masters' ratings have grown that far.
        return StepsOf(beyond == 0 ? climbed / RatingStep : MasterThreshold + (Math.Sqrt(RatingStep * RatingStep + 4 * MasterStep * beyond) - RatingStep) / (2 * MasterStep), steps);
    }

    public static bool IsKnight(long numberId) => numberId < 0;

    /// <summary>Whether he stands on the boards; the others come to the arena for a day, and nobody can find them again.</summary>
    public static bool IsResident(long numberId) => numberId is < 0 and >= -Count;

    public static string NameOf(long numberId)
    {
        var (name, turn) = ((int)(-numberId % Names.Length), -numberId / Names.Length);
        // A step of 7 leads through all bynames, so that neighbours don't share theirs.
        return $"{Names[name]} {Bynames[(int)((turn + name * 7) % Bynames.Length)]}";
    }

    /// <summary>The number of the knight of that name, if there is one on the boards.</summary>
    public static long? Find(string name) =>
        Enumerable.Range(1, Count).Select(static knight => (long?)-knight).FirstOrDefault(knight => NameOf(knight!.Value).Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>How he looks on the field.</summary>
    public static string FigureOf(long numberId) => "Monster_" + LookOf(numberId).Figure;

    /// <summary>Some figures are drawn twice as large, for bosses. In a match all are equal.</summary>
    public static float SizeOf(long numberId) => Enum.Parse<MonsterKey>(FigureOf(numberId)).IsDrawnAsBoss() ? 0.5f : 1;

    public static string PortraitOf(long numberId) => "Portrait_" + LookOf(numberId).Figure;

    public static EquipmentType WeaponOf(long numberId) => LookOf(numberId).Weapon;

    private static int StepsOf(double place, int steps) => Math.Max(1, (int)(steps * BestShare * Math.Min(1, place / Count)));

    private static (string Figure, EquipmentType Weapon) LookOf(long numberId) => Looks[(int)(-numberId % Looks.Length)];
}
