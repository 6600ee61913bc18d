namespace Quorvane.Backend;

/// <summary>Logs what the player does. A logging error never reaches the caller.</summary>
public static partial class EventTracker
{
    private static Holder<WorkshopActionLogBatch> Batch => Session.State<Holder<WorkshopActionLogBatch>>();

    /// <summary>Keeps a record of items gained or used until the next backup.</summary>
    public static void ActionLog(ItemActionLog log)
    {
        if (Batch.Value is { } batch && log.Source is ItemTrace.WorkshopCraft or ItemTrace.EquipStoneSell)
            batch.Add(log);
        else
            WriteActionLogPayload(log);
    }

    /// <summary>Records an action that changes no item.</summary>
    public static void ActionLog(ActionLogType type, string text) =>
        ActionLog(new ItemActionLog { Times = TimeUtils.GetCurrentKoreaDateString(), Type = type, Source = ItemTrace.None, Text = text });

    /// <summary>Merges the logs of an automatic workshop run into one; dispose it when the run ends.</summary>
    public static WorkshopActionLogBatch BeginWorkshopActionLogBatch()
    {
        if (Batch.Value is not null)
            throw new InvalidOperationException("A workshop action-log batch is already active.");
        return Batch.Value = new WorkshopActionLogBatch(() => Batch.Value = null);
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
            Log.Error($"[Event] ActionLog error {exception}");
        }
    }
}
