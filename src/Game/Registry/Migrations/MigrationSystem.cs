namespace Quorvane.Registry;

/// <summary>Migrations that need only the save itself; they run as soon as it is adopted.</summary>
public sealed class MigrationSystem
{
    private static readonly ISaveDataMigration[] Migrations =
    [
        new Migration002(0), new Migration002(1), new Migration003(), new Migration004(), new Migration005(),
    ];

    public void RunMigration(SaveData saveData) => MigrationChain.Run(saveData, Migrations,
        version => version.MigrationVersion, (version, number) => version.MigrationVersion = number);
}
