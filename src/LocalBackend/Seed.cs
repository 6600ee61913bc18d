namespace Quorvane.LocalBackend;

/// <summary>What a backend must always have, even before the first player.</summary>
internal static class Seed
{
    private static readonly DataPath ServerPart = (DataPath)"ServerParts" / "state" / "s0000" / "s01";

    public static void Populate(Transaction transaction, string gameVersion)
    {
        WriteServerState(transaction, gameVersion);
        Characters.Repair(transaction);
        ProgressBoards.Populate(transaction);
        KnightRuns.Populate(transaction);
        // No content is switched off by default any more, but an older version may have left some off.
        transaction.Write((DataPath)"Live" / "Server" / "Contents", new Map());
    }

    /// <summary>Rewritten each time, because a single damaged value would lock everyone out.</summary>
    private static void WriteServerState(Transaction transaction, string gameVersion)
    {
        Leaves.Write(transaction, (DataPath)"ServerState" / "state" / "live", new Map
        {
            ["name"] = "Quorvane",
            ["server"] = "live",
            ["deploy"] = true,
            ["onAndroid"] = true,
            ["oniOS"] = true,
            ["verAndroid"] = "0.0.0",
            ["veriOS"] = "0.0.0",
            ["verGuest"] = gameVersion,
            ["verGuestA"] = gameVersion,
            ["countChat"] = 0L,
        });
        Leaves.Write(transaction, (DataPath)"ServerState" / "RankState" / "live", new Map { ["RuneDungeon"] = false });
        Leaves.Write(transaction, (DataPath)"Arena" / "State" / "PvP", false);
        Leaves.Write(transaction, (DataPath)"ServerParts" / "serverIndex", 1L);
        Leaves.Write(transaction, ServerPart, new Map
        {
            ["off"] = false,
            ["index"] = 1L,
            ["count"] = transaction.Read(ServerPart / "count") as long? ?? 0L,
            ["time"] = transaction.Read(ServerPart / "time") as long? ?? transaction.Now,
        });
    }
}
