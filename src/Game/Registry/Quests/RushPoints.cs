namespace Quorvane.Registry;

/// <summary>Points per action in the rush event that counts it.</summary>
public static class RushPoints
{
    public const int PerEnergy = 3;
    public const int PerPickaxe = 2;

    public static int Of(BoxType box) => box switch
    {
        BoxType.Common => 10,
        BoxType.Hero => 30,
        _ => 50,
    };

    /// <summary>For a mine chest.</summary>
    public static int OfChest(Tier tier) => tier switch
    {
        Tier.D => 10,
        Tier.C => 20,
        Tier.B => 50,
        Tier.A => 100,
        _ => 300,
    };

    /// <summary>Explains the points.</summary>
    public static string Describe(QuestType questType) => questType switch
    {
        QuestType.RushSummonEquip => Lang.K.main_rushevent_points_box(Of(BoxType.Common), Of(BoxType.Hero), Of(BoxType.Legendary)),
        QuestType.RushMine => Lang.K.main_rushevent_points_mine(PerPickaxe, OfChest(Tier.D), OfChest(Tier.S)),
        _ => Lang.K.main_rushevent_points_energy(PerEnergy),
    };
}
