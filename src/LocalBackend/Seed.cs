namespace Quorvane.LocalBackend;

/// <summary>What a backend holds before the first player comes, and must never lack.</summary>
internal static class Seed
{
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
        Characters.Mend(transaction);
        ProgressBoards.Plant(transaction);
        KnightRuns.Plant(transaction);
        foreach (var name in new[] { "verGuest", "verGuestA" })
            Leaves.Write(transaction, Server / name, gameVersion);

        // No place is closed any more; a backend of an older version may still have some switched off.
        transaction.Write((DataPath)"Live" / "Server" / "Contents", new Map());
    }

    /// <summary>Looks for each value by itself: damage may have taken only some of them.</summary>
    private static void PlantOnce(Transaction transaction, DataPath node, object value)
    {
        if (value is Map children)
        {
            foreach (var (name, child) in children)
                PlantOnce(transaction, node / name, child!);
        }
        else if (Leaves.Read(transaction, node) is null)
        {
            Leaves.Write(transaction, node, value);
        }
    }
}
