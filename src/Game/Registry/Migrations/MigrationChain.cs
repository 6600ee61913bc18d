namespace Quorvane.Registry;

/// <summary>Runs the migrations a save still needs, each from the version the previous one left.</summary>
internal static class MigrationChain
{
    public static void Run(SaveData saveData, IReadOnlyList<ISaveDataMigration> migrations,
        Func<VersionData, int> getVersion, Action<VersionData, int> setVersion)
    {
        if (saveData.PlayData.Version is not { } version)
            return;
        while (migrations.FirstOrDefault(migration => migration.Current == getVersion(version)) is { } migration)
        {
            migration.Migration(saveData);
            setVersion(version, migration.Next);
        }
    }
}
