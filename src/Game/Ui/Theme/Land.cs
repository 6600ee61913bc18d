namespace Quorvane.Ui;

/// <summary>The pictures of a landscape: its ground, the clearing of the first fight, and its props.</summary>
internal sealed record Land(string Ground, string Clearing, string[] Props)
{
    public static readonly Land Meadow = new("ground_meadow", "decal_clearing", ["prop_tree", "prop_bush", "prop_rock", "prop_fence"]);
    public static readonly Land Frost = new("ground_frost", "decal_frost", ["prop_frost_tree", "prop_frost_ice", "prop_frost_snowman"]);
    public static readonly Land Ember = new("ground_ember", "decal_ember", ["prop_ember_tree", "prop_ember_rock", "prop_ember_fence"]);
    public static readonly Land Ruins = new("ground_ruins", "decal_ruins", ["prop_ruins_column", "prop_ruins_statue", "prop_ruins_urn"]);
    public static readonly Land Catacomb = new("ground_catacomb", "decal_catacomb", ["prop_catacomb_grave", "prop_catacomb_coffin", "prop_catacomb_candles"]);
    public static readonly Land Court = new("ground_court", "decal_court", ["prop_court_banner", "prop_court_lamp", "prop_court_thorns"]);
    public static readonly Land Coast = new("ground_coast", "decal_coast", ["prop_coast_anchor", "prop_coast_boat", "prop_coast_shell"]);
    public static readonly Land Glass = new("ground_glass", "decal_glass", ["prop_glass_cactus", "prop_glass_shards", "prop_glass_bones"]);
    public static readonly Land Roots = new("ground_roots", "decal_roots", ["prop_roots_arch", "prop_roots_mushroom", "prop_roots_stump"]);
    public static readonly Land Copper = new("ground_copper", "decal_copper", ["prop_copper_gear", "prop_copper_boiler", "prop_copper_pipes"]);
    public static readonly Land Drowned = new("ground_drowned", "decal_drowned", ["prop_drowned_coral", "prop_drowned_clam", "prop_drowned_bell"]);
    public static readonly Land Peaks = new("ground_peaks", "decal_peaks", ["prop_peaks_mirror", "prop_peaks_crystal", "prop_peaks_cairn"]);
    public static readonly Land Orchard = new("ground_orchard", "decal_orchard", ["prop_orchard_tree", "prop_orchard_basket", "prop_orchard_hive"]);
    public static readonly Land Clouds = new("ground_clouds", "decal_clouds", ["prop_clouds_column", "prop_clouds_puff", "prop_clouds_lamp"]);
    public static readonly Land Home = new("ground_home", "decal_home", ["prop_home_sign", "prop_home_stone", "prop_home_wheel"]);

    private static readonly Dictionary<BattleContents, Land> Dungeons = new()
    {
        [BattleContents.Catacomb] = Catacomb,
        [BattleContents.Mine] = Ember,
        [BattleContents.GoldTemple] = Ruins,
        [BattleContents.Arsenal] = Court,
        [BattleContents.TrainingIsland] = Meadow,
        [BattleContents.Rune] = Court,
        [BattleContents.PVP] = Ruins,
        [BattleContents.CoOp] = Frost,
    };

    public static Land Of(BattleContents contents, int area) =>
        contents <= BattleContents.ChallengeMainStage ? ChapterArea.All[area].Land : Dungeons[contents];
}
