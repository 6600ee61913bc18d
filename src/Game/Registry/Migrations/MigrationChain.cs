namespace Quorvane.Registry;

/// <summary>Runs the migrations a save still needs, each from the version the previous one left.</summary>
internal static class MigrationChain
{
    public static void Run(SaveData saveData, IReadOnlyList<ISaveDataMigration> steps, Func<VersionData, int> get, Action<VersionData, int> set)
    {
        if (saveData.PlayData.Version is not { } version)
            return;
        while (steps.FirstOrDefault(step => step.Current == get(version)) is { } next)
        {
            next.Migration(saveData);
            set(version, next.Next);
        }
    }
}
