namespace Quorvane.LocalBackend;

/// <summary>What players may read and write directly; only the backend writes the rest.</summary>
internal static class Permissions
{
    /// <summary>Paths that only their owner, if any, can read; the rest is open to all.</summary>
    private static readonly (DataPath Path, AccessRule? OwnerRule)[] PrivatePaths =
    [
        ((DataPath)"Live" / "Users", new("Live/Users/{uid}/**")),
        ("BackupRecords", new("BackupRecords/BackupMeta/live/{uid}/**")),
        ((DataPath)"Logs" / "log", null),
    ];

    private static readonly AccessRule[] WriteRules =
    [
        new("Live/Users/{uid}/**"),
        new("Live/Server/Group/UserSimple/{character}"),
        new("Live/Server/Group/UserPvPData/{character}"),
        new("Live/Server/Group/Reward/Coupon/Publish/*", LowersOnlyRemain),
        new("Coop/live/Coop/Session/*/Events/*"),
        new("ServerParts/state/*/*/count"),
        new("Ranking/*/*/P{character}/**"),
        new("Arena/PvP/*/P{character}", IsRatingAllowed),
        new("Arena/PvP/*/P{character}/name"),
        new("Arena/PvP/*/P{character}/portrait"),
        new("RotationEvents/*/*/P{character}/**"),
        new("BackupRecords/BackupMeta/live/{uid}/**"),
        new("Logs/log/**"),
        new("Logs/clearlog/*/*/P{character}/**"),
    ];

    public static void CheckRead(Caller caller, DataPath path)
    {
        foreach (var (privatePath, ownerRule) in PrivatePaths)
        {
            var isOwn = caller.Uid is { } uid && ownerRule?.Covers(path, uid, _ => false) == true;
            if (path.Overlaps(privatePath) && !caller.IsOperator && !isOwn)
                throw Denied(privatePath);
        }
    }

    public static void CheckWrite(Transaction transaction, Caller caller, DataPath path, Map? before = null, Map? after = null)
    {
        if (caller.IsOperator)
            return;
        var mayWrite = caller.Uid is { } uid && WriteRules.Any(rule =>
            rule.Covers(path, uid, numberId => Characters.IsOwner(transaction, uid, numberId)) && rule.Allows(before, after));
        if (!mayWrite)
            throw Denied(path);
    }

    private static bool LowersOnlyRemain(Map? before, Map? after)
    {
        const string remain = "Remain";
        return before is not null && after is not null
            && Values.Compare(after.GetValueOrDefault(remain), before.GetValueOrDefault(remain)) < 0
            && Values.Serialize(before.Where(field => field.Key != remain)) == Values.Serialize(after.Where(field => field.Key != remain));
    }

    private static bool IsRatingAllowed(Map? before, Map? after) =>
        RatingOf(after) is { } rating && Math.Floor(rating) <= PvpMatchPointTable.MaxNextRating(RatingOf(before));

    private static double? RatingOf(Map? entry) => Values.ToNumber(entry?.GetValueOrDefault("score"));

    private static BackendException Denied(DataPath path) =>
        new(BackendFailure.Denied, $"The player has no access to this part of the backend: {path.Text.Split('/')[0]}.");
}
