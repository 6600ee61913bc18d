namespace Quorvane.Economy;

public sealed partial class ItemManager
{
    public void Add(CurrencyType type, BigInteger amount, ActionLogType logType, ActionLogDetailType detailType, ItemTrace trace,
        bool isNotice = false) => FinishAdd(Currencies?.Add(type, amount), logType, detailType, trace, isNotice);

    public void Add(EventCurrencyType type, BigInteger amount, ActionLogType logType, ActionLogDetailType detailType, ItemTrace trace,
        bool isNotice = false) => FinishAdd(EventCurrencies?.Add(type, amount), logType, detailType, trace, isNotice);

    public void Add(StatueType type, BigInteger amount, ActionLogType logType, ActionLogDetailType detailType, ItemTrace trace,
        bool isNotice = false) => FinishAdd(Statues?.Add(type, amount), logType, detailType, trace, isNotice);

    public List<ItemBase> Add(ItemBase item, ActionLogType logType, ActionLogDetailType detailType, ItemTrace trace, bool isMerge = false) =>
        Add([item], logType, detailType, trace, isMerge);

    /// <summary>Grants all items, or none if one fails. Returns what to show, with equal kinds merged on request.</summary>
    public List<ItemBase> Add(IEnumerable<ItemBase> items, ActionLogType logType, ActionLogDetailType detailType, ItemTrace trace,
        bool isMerge = false) => Grant(items, item => FindHandler(item.Type), (handler, item) => handler.Add(item), logType, detailType, trace, isMerge);

    public List<ItemBase> Add(RewardData reward, ActionLogType logType, ActionLogDetailType detailType, ItemTrace trace, bool isMerge = false) =>
        Add([reward], logType, detailType, trace, isMerge);

    /// <inheritdoc cref="Add(IEnumerable{ItemBase}, ActionLogType, ActionLogDetailType, ItemTrace, bool)"/>
    public List<ItemBase> Add(IEnumerable<RewardData> rewards, ActionLogType logType, ActionLogDetailType detailType, ItemTrace trace,
        bool isMerge = false) =>
        Grant(rewards, reward => FindHandler(reward.ItemType), (handler, reward) => handler.Add(reward), logType, detailType, trace, isMerge);

    /// <summary>An item that shows a reward without granting it.</summary>
    public ItemBase? ConvertToDisplayItem(RewardData reward) => FindHandler(reward.ItemType)?.ConvertToDisplayItem(reward);

    /// <summary>The items as a list to show, with one entry for each kind. May dispose them, so pass clones of any that are still needed.</summary>
    public List<ItemBase> Merge(IEnumerable<ItemBase> items)
    {
        var merged = new List<ItemBase>();
        MakeTotalItemBase(merged, items, isMerge: true);
        return merged;
    }

    public void MakeTotalItemBase(List<ItemBase>? target, IEnumerable<ItemBase>? items, bool isMerge)
    {
        foreach (var item in items ?? [])
            MakeTotalItemBase(target, item, isMerge);
    }

    /// <summary>
    /// Adds an item to a display list. When merging, equal kinds share one entry whose total counts them, and the items merged into it are disposed.
    /// </summary>
    public void MakeTotalItemBase(List<ItemBase>? target, ItemBase? item, bool isMerge)
    {
        if (target is null || item is null)
            return;
        if (!isMerge || item is not ItemBaseCountable || !IsMergeable(item))
        {
            item.TotalAmount = 1;
            target.Add(item);
        }
        else if (target.Find(entry => entry.Type == item.Type && entry.GetKey() == item.GetKey()) is ItemBaseCountable existing)
        {
            existing.Add(item.Amount);
            existing.TotalAmount++;
            item.Dispose();
        }
        else
        {
            var entry = item.Clone();
            entry.TotalAmount = 1;
            target.Add(entry);
        }
    }

    /// <summary>Equipment pieces stay separate, except merge ingredients.</summary>
    private static bool IsMergeable(ItemBase item) => item is not EquipmentItem { IsPromotion: false };

    private List<ItemBase> Grant<T>(IEnumerable<T> inputs, Func<T, IItemHandler?> findHandler, Func<IItemHandler, T, List<ItemBase>> store,
        ActionLogType logType, ActionLogDetailType detailType, ItemTrace trace, bool isMerge)
    {
        var stored = new List<(IItemHandler Handler, ItemBase Item)>();
        try
        {
            foreach (var input in inputs)
            {
                if (findHandler(input) is { } handler)
                    stored.AddRange(store(handler, input).Select(item => (handler, item)));
            }
        }
        catch
        {
            for (var index = stored.Count - 1; index >= 0; index--)
                stored[index].Handler.UndoAdd(stored[index].Item);
            throw;
        }

        var displayItems = new List<ItemBase>();
        foreach (var (_, item) in stored)
        {
            // Merging may dispose the item, so log its amount first.
            _totals.RecordGain(item, trace);
            MakeTotalItemBase(displayItems, item, isMerge);
        }
        WriteActionLog(displayItems, logType, detailType, trace);
        // A power cut mustn't lose rewards the player has already seen.
        saves.LateSaveData();
        return displayItems;
    }

    private void FinishAdd(ItemBase? change, ActionLogType logType, ActionLogDetailType detailType, ItemTrace trace, bool isNotice)
    {
        if (change is null)
            return;
        if (isNotice)
            Notices.Current?.Toast(Lang.K.main_get_message(change.GetName(), change.Amount.GetUnitString()));
        _totals.RecordGain(change, trace);
        WriteActionLog([change], logType, detailType, trace);
        change.Dispose();
        saves.LateSaveData();
    }

    private static void WriteActionLog(IEnumerable<ItemBase> items, ActionLogType logType, ActionLogDetailType detailType, ItemTrace trace) =>
        EventTracker.ActionLog(new ItemActionLog
        {
            Times = TimeUtils.GetCurrentKoreaDateString(),
            Type = logType,
            Source = trace,
            Details = [.. items.Select(item => new ItemActionLogDetail
            {
                Type = detailType,
                name = $"{item.GetName()}#{item.GetKey()}",
                Quantity = item.Amount,
            })],
        });
}
