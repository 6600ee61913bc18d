namespace Quorvane.Startup;

/// <summary>Save migrations that need the game's services; they run once all services are bound.</summary>
public sealed class AfterMigrationSystem
{
    private static readonly ISaveDataMigration[] Migrations =
    [
        new AfterMigration002(0), new AfterMigration002(1), new AfterMigration002(2), new AfterMigration003(), new AfterMigration004(), new AfterMigration005(),
        new AfterMigration006(), new AfterMigration007(), new AfterMigration008(), new AfterMigration009(), new AfterMigration010(),
    ];

    public void RunMigration(SaveData saveData) => MigrationChain.Run(saveData, Migrations,
        static version => version.AfterMigrationVersion, static (version, number) => version.AfterMigrationVersion = number);
}
