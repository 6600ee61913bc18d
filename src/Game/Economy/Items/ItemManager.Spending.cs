namespace Quorvane.Economy;

/// <summary>Spending more currency than the player has returns false and changes nothing.</summary>
public sealed partial class ItemManager
{
    public bool Use(CurrencyType type, BigInteger amount, ActionLogType logType, ActionLogDetailType detailType, ItemTrace trace)
    {
        if (!CheckAmount(type, amount))
            return false;
        FinishUse(Currencies?.Use(type, amount), logType, detailType, trace);
        if (IsSavedAtOnce(type))
            Save();
        CountForQuests(type, amount);
        return true;
    }

    public bool Use(EventCurrencyType type, BigInteger amount, ActionLogType logType, ActionLogDetailType detailType, ItemTrace trace)
    {
        if (!CheckAmount(type, amount))
            return false;
        FinishUse(EventCurrencies?.Use(type, amount), logType, detailType, trace);
        Save();
        return true;
    }

    public bool Use(StatueType type, BigInteger amount, ActionLogType logType, ActionLogDetailType detailType, ItemTrace trace) =>
        FinishUse(Statues?.Use(type, amount), logType, detailType, trace);

    public bool Use(ItemBase item, ActionLogType logType, ActionLogDetailType detailType, ItemTrace trace) =>
        Use([item], logType, detailType, trace);

    /// <summary>Spends nothing if any currency is short. Callers make sure that the player has the other items.</summary>
    public bool Use(IEnumerable<ItemBase> items, ActionLogType logType, ActionLogDetailType detailType, ItemTrace trace)
    {
        var spent = items.ToList();
        if (!CanPay(spent))
            return false;
        var otherItems = new List<ItemBase>();
        foreach (var item in spent)
        {
            switch (item)
            {
                case CurrencyItem currency:
                    Use(currency.SubType, currency.Amount, logType, detailType, trace);
                    break;
                case StatueItem statue:
                    Use(statue.SubType, statue.Amount, logType, detailType, trace);
                    break;
                default:
                    FindHandler(item.Type)?.Use(item);
                    _totals.RecordUse(item, trace);
                    otherItems.Add(item);
                    break;
            }
        }
        if (otherItems.Count > 0)
            WriteActionLog(otherItems, logType, detailType, trace);
        return true;
    }

    private bool CanPay(List<ItemBase> items) =>
        items.OfType<CurrencyItem>().GroupBy(item => item.SubType).All(group => CheckAmount(group.Key, Sum(group)))
        && items.OfType<EventCurrencyItem>().GroupBy(item => item.SubType).All(group => CheckAmount(group.Key, Sum(group)));

    private static BigInteger Sum(IEnumerable<ItemBase> items) => items.Aggregate(BigInteger.Zero, (sum, item) => sum + item.Amount);

    private bool FinishUse(ItemBase? change, ActionLogType logType, ActionLogDetailType detailType, ItemTrace trace)
    {
        if (change is null)
            return false;
        _totals.RecordUse(change, trace);
        WriteActionLog([change], logType, detailType, trace);
        change.Dispose();
        saves.LateSaveData();
        return true;
    }

    private static bool IsSavedAtOnce(CurrencyType type) => type is CurrencyType.Energy or CurrencyType.Gem
        or CurrencyType.EquipCommonKey or CurrencyType.EquipGoldenKey or CurrencyType.EquipLegendaryKey or CurrencyType.RunePickaxe
        || Dungeon.All.Any(dungeon => dungeon.Ticket == type);

    /// <summary>Saves on the next loop turn, once the caller has granted the purchase: no save has the payment without the goods.</summary>
    private void Save() => MainThread.Run(() => _ = saves.Save());

    private void CountForQuests(CurrencyType type, BigInteger amount)
    {
        switch (type)
        {
            case CurrencyType.Energy:
                quests.UpdateProgress(QuestType.UseEnergy, amount);
                quests.UpdateProgress(QuestType.RushEnergy, amount * RushPoints.PerEnergy);
                break;
            case CurrencyType.PvpTicket:
                quests.UpdateProgress(QuestType.PlayPvp, amount);
                break;
            case CurrencyType.RunePickaxe:
                quests.UpdateProgress(QuestType.SummonRune, amount);
                break;
            default:
                if (Dungeon.All.FirstOrDefault(dungeon => dungeon.IsClearable && dungeon.Ticket == type) is { } enteredDungeon)
                    quests.UpdateProgress(QuestType.DungeonFast, (int)enteredDungeon.Contents, amount);
                break;
        }
    }
}
