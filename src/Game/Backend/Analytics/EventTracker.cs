using System.Globalization;

namespace Quorvane.Backend;

/// <summary>Reports what the player does. No report ever fails its caller.</summary>
public static partial class EventTracker
{
    private const string ValueParameter = "value";

    public static int TestGroup
    {
        get => Own.TestGroup;
        set => Own.TestGroup = value;
    }

    private static Holder Own => Session.State<Holder>();

    /// <summary>Sends an event; who plays what, and which version, is added to its own parameters.</summary>
    public static void EventTrack(string key, IEnumerable<KeyValuePair<string, object?>> props, bool isMilestone)
    {
        if (Telemetry.Current is not { } telemetry)
            return;
        try
        {
            var parameters = props.Concat(CommonParameters())
                .Select((entry, index) => KeyValuePair.Create(index == 0 ? ValueParameter : NameOf(entry.Key), TextOf(entry.Value)))
                .ToList();
            telemetry.Event(NameOf(key), parameters, isMilestone);
        }
        catch (Exception exception)
        {
            BLog.LogError($"[Event] {key} error {exception}");
        }
    }

    /// <summary>Keeps a record of items got or used until the next backup takes it.</summary>
    public static void ActionLog(ItemActionLog log)
    {
        if (Own.Batch is { } batch && log.Source is ItemTrace.WorkshopCraft or ItemTrace.EquipStoneSell)
            batch.Add(log);
        else
            WriteActionLogPayload(log);
    }

    /// <summary>Gathers the logs of an automatic workshop run into one; dispose it when the run ends.</summary>
    public static WorkshopActionLogBatch BeginWorkshopActionLogBatch()
    {
        if (Own.Batch is not null)
            throw new InvalidOperationException("A workshop action-log batch is already active.");
        return Own.Batch = new WorkshopActionLogBatch(() => Own.Batch = null);
    }

    public static void WriteActionLogPayload(object entry)
    {
        try
        {
            var payload = Fields.Of(entry)!;
            payload["userKey"] = FunctionManager.GetUserKey();
            LocalDataManager.AddActionLog(payload);
        }
        catch (Exception exception)
        {
            BLog.LogError($"[Event] ActionLog error {exception}");
        }
    }

    private static IEnumerable<KeyValuePair<string, object?>> CommonParameters() =>
    [
        new("uid", FunctionManager.GetUserId()),
        new("userKey", FunctionManager.GetUserKey()),
        new("time", TimeUtils.GetCurrentTime()),
        new("serverIndex", FunctionManager.GetServerIndex()),
        new("version", VersionUtils.GetDisplayVersion()),
        new("testGroup", TestGroup),
        new("user_number", FunctionManager.GetUserNumberId()),
    ];

    private static string NameOf(string name) => name.Replace(' ', '_').Replace("$", "").ToLowerInvariant();

    private static string TextOf(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";

    private sealed class Holder
    {
        public int TestGroup { get; set; }
        public WorkshopActionLogBatch? Batch { get; set; }
    }
}
