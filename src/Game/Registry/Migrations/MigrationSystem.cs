namespace Quorvane.Registry;

/// <summary>Changes that concern the document alone; they run as soon as a save is adopted.</summary>
public sealed class MigrationSystem
{
    private static readonly ISaveDataMigration[] Steps =
    [
        new Migration002(0), new Migration002(1), new Migration003(), new Migration004(), new Migration005(),
    ];

    public void RunMigration(SaveData saveData) => MigrationChain.Run(saveData, Steps,
        version => version.MigrationVersion, (version, number) => version.MigrationVersion = number);
}
