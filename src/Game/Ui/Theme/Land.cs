namespace Quorvane.Ui;

/// <summary>The pictures of a landscape: its ground, the place of the first fight, and what stands about.</summary>
internal sealed record Land(string Ground, string Clearing, string[] Props)
{
    private static readonly Land Meadow = new("ground_meadow", "decal_clearing", ["prop_tree", "prop_bush", "prop_rock", "prop_fence"]);
    private static readonly Land Frost = new("ground_frost", "decal_frost", ["prop_frost_tree", "prop_frost_ice", "prop_frost_snowman"]);
    private static readonly Land Ember = new("ground_ember", "decal_ember", ["prop_ember_tree", "prop_ember_rock", "prop_ember_fence"]);
    private static readonly Land Ruins = new("ground_ruins", "decal_ruins", ["prop_ruins_column", "prop_ruins_statue", "prop_ruins_urn"]);
    private static readonly Land Catacomb = new("ground_catacomb", "decal_catacomb", ["prop_catacomb_grave", "prop_catacomb_coffin", "prop_catacomb_candles"]);
    private static readonly Land Court = new("ground_court", "decal_court", ["prop_court_banner", "prop_court_lamp", "prop_court_thorns"]);

    /// <summary>Ten chapters each; the last one also for all that follow.</summary>
    private static readonly Land[] Areas = [Meadow, Frost, Ember, Ruins, Catacomb, Court];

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
        contents <= BattleContents.ChallengeMainStage ? Areas[Math.Clamp(area, 0, Areas.Length - 1)] : Dungeons[contents];
}
