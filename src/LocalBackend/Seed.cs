namespace Quorvane.LocalBackend;

/// <summary>What a new backend holds before the first player comes.</summary>
internal static class Seed
{
    /// <summary>Places that this version of the game doesn't have yet: none. Each start switches these off and all others on.</summary>
    internal static readonly ViewLocale[] Closed = [];

    private static readonly DataPath Server = (DataPath)"ServerState" / "state" / "live";

    public static void Plant(Transaction transaction, string gameVersion)
    {
        PlantOnce(transaction, Server, new Map
        {
            ["name"] = "Quorvane",
            ["server"] = "live",
            ["deploy"] = true,
            ["onAndroid"] = true,
            ["oniOS"] = true,
            ["verAndroid"] = "0.0.0",
            ["veriOS"] = "0.0.0",
            ["countChat"] = 0L,
        });
        PlantOnce(transaction, (DataPath)"ServerState" / "RankState" / "live", new Map { ["RuneDungeon"] = false });
        PlantOnce(transaction, (DataPath)"Arena" / "State" / "PvP", false);
        PlantOnce(transaction, (DataPath)"ServerParts" / "serverIndex", 1L);
        PlantOnce(transaction, (DataPath)"ServerParts" / "state" / "s0000" / "s01", new Map
        {
            ["off"] = false,
            ["index"] = 1L,
            ["count"] = 0L,
            ["time"] = transaction.Now,
        });
        ProgressBoards.Plant(transaction);
        KnightRuns.Plant(transaction);
        foreach (var name in new[] { "verGuest", "verGuestA" })
            Leaves.Write(transaction, Server / name, gameVersion);

        transaction.Write((DataPath)"Live" / "Server" / "Contents", new Map(Closed.ToDictionary(place => place.ToString(), object? (_) => false)));
    }

    private static void PlantOnce(Transaction transaction, DataPath node, object value)
    {
        if (Leaves.Read(transaction, node) is null)
            Leaves.Write(transaction, node, value);
    }
}
